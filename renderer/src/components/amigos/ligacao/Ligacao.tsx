import type { MouseEvent } from 'react'
import type { LigacaoRecebida } from '../../../lib/amigos/estado.ts'
import { useConversas } from '../../../lib/amigos/useConversas.ts'
import { usePrivado } from '../../../lib/amigos/usePrivado.ts'
import { escreverNaSala } from '../../../lib/pagina/escrever.ts'
import { nomeDe, usePerfil } from '../../../lib/presenca/usePerfil.ts'
import { Foto } from '../../base/pessoa/Foto.tsx'
import { IconPhone, IconPhoneOff, IconX } from '../../icons/index.ts'
import { BotaoDeLigacao } from '../pecas.tsx'
import './Ligacao.css'

function Recebida({ ligacao }: { ligacao: LigacaoRecebida }) {
  const { de, grupo } = ligacao
  const { atender, recusar } = useConversas()
  const nome = nomeDe(usePerfil(de), { name: ligacao.nome })

  function aoAtender({ detail }: MouseEvent) {
    atender(ligacao)
    // Pressed by a key, it had the focus, and takes it along.
    if (!detail) escreverNaSala()
  }

  return (
    <div className="ligacao-recebida" role="alert">
      <Foto conta={de} nome={nome} size={42} />
      <p>
        <b>{nome}</b>
        <small>{grupo ? `está ligando em ${grupo}` : 'está te ligando…'}</small>
      </p>
      <BotaoDeLigacao tom="atender" title="Atender" aria-label={`Atender ${nome}`} onClick={aoAtender}>
        <IconPhone size={19} />
      </BotaoDeLigacao>
      <BotaoDeLigacao tom="desligar" title="Recusar" aria-label={`Recusar ${nome}`} onClick={() => recusar(ligacao)}>
        <IconPhoneOff size={19} />
      </BotaoDeLigacao>
    </div>
  )
}

/** The calls that ring and the notices of the private side, over whatever screen. */
export function Ligacao() {
  const ligacoes = usePrivado((p) => p.ligacoes)
  const recados = usePrivado((p) => p.recados)
  // It stays when empty: a live region is only heard if it was there before its news.
  return (
    <div className="ligacao" aria-live="polite" data-deixa-escrever>
      {ligacoes.map((ligacao) => (
        <Recebida key={ligacao.conversa} ligacao={ligacao} />
      ))}
      {recados.map(({ id, texto, tom }) => (
        <p key={id} className="ligacao-recado" data-tom={tom}>
          {texto}
          <IconX size={12} />
        </p>
      ))}
    </div>
  )
}
