import { useEffect, useRef } from 'react'
import { useApi } from '../../../lib/estado/escopo.ts'
import { vinculoMudou } from '../../../lib/jogos/vinculos.ts'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { ConexaoFortnite } from './ConexaoFortnite.tsx'
import { ConexaoLeague } from './ConexaoLeague.tsx'
import { ConexaoPubg } from './ConexaoPubg.tsx'
import { ConexaoSteam, FaceitConnection, GamersClubConnection } from './PelaSteam.tsx'
import { ConexaoAoVivo, SpotifyConnection } from './PeloNavegador.tsx'
import { ValorantConnection } from './ValorantConnection.tsx'
import './Conexoes.css'

function ConexoesJogos() {
  const { carregando, dado, recarregar } = useCarga(useApi().jogosMinhas)
  const contas = dado && JSON.stringify(dado)
  const antes = useRef(contas)

  // While an account is being authorised in the browser, the cards ask every few seconds, mostly for nothing new.
  useEffect(() => {
    if (!contas) return
    if (antes.current && antes.current !== contas) vinculoMudou()
    antes.current = contas
  }, [contas])

  if (carregando) return null
  return (
    <>
      <ConexaoPubg conta={dado?.pubg} ligado={Boolean(dado?.ligados?.pubg)} onMudou={recarregar} />
      <ConexaoFortnite conta={dado?.fortnite} ligado={Boolean(dado?.ligados?.epic)} onMudou={recarregar} />
    </>
  )
}

/** The user's accounts elsewhere. Every link lives on the service: nothing here is written to the configuration. */
export default function Conexoes() {
  return (
    <div className="conexao-grade">
      <SpotifyConnection />
      <ConexaoAoVivo plataforma="twitch" />
      <ConexaoAoVivo plataforma="youtube" />
      <ConexaoSteam />
      <ConexaoLeague />
      <ValorantConnection />
      <FaceitConnection />
      <GamersClubConnection />
      <ConexoesJogos />
    </div>
  )
}
