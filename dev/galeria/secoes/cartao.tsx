/*
 * Shows the profile card and the pieces that go with it: tier emblems, plan badges, selos and the
 * Roblox button, then a full and an empty person side by side as previews. All of it sits under
 * one EscopoContext, so the components read the same scope. A button opens the `UserCard` of the
 * full person with an activity panel, and `aberto` holds whether it is there.
 */
import { useState } from 'react'
import type { SeloDePerfil } from '#comum/tipos/pessoa.ts'
import { Botao } from '../../../renderer/src/components/base/controles/Botao.tsx'
import { ConteudoDoCartao, RaizDoCartao } from '../../../renderer/src/components/perfil/cartao/ConteudoDoCartao.tsx'
import { UserCard } from '../../../renderer/src/components/perfil/cartao/UserCard.tsx'
import { RobloxEntrar } from '../../../renderer/src/components/perfil/jogos/RobloxEntrar.tsx'
import { EmblemaLol } from '../../../renderer/src/components/perfil/selos/Emblemas.tsx'
import { SeloPlano } from '../../../renderer/src/components/perfil/selos/SeloPlano.tsx'
import { Selos } from '../../../renderer/src/components/perfil/selos/Selos.tsx'
import { createApi } from '../../../renderer/src/lib/api/index.ts'
import { criarEscopo, EscopoContext } from '../../../renderer/src/lib/estado/escopo.ts'
import { COR_DO_TIER } from '../../../renderer/src/lib/jogos/elo.ts'
import type { Membro } from '../../../renderer/src/lib/presenca/membros.ts'

export const titulo = 'Cartão de perfil'

/**
 * Made once as the module loads, so renders share one scope instead of building a new one each
 * time. Its API points at the page's own origin.
 */
const escopo = criarEscopo(createApi({ tokenUrl: location.origin, name: 'bia' }))

/**
 * Each `tipo` carries fields of its own, so the list holds five different shapes. The row of large
 * selos and the full card both draw from it.
 */
const SELOS: SeloDePerfil[] = [
  { tipo: 'conquista', id: 'murel_4', nome: 'Gárgula', raridade: 'lendario' },
  { tipo: 'rating', valor: 21_050 },
  { tipo: 'faceit', nivel: 10, elo: 2140 },
  { tipo: 'gc', nivel: 17 },
  { tipo: 'lol', tier: 'EMERALD', divisao: 'II', pontos: 40 },
]
const ROBLOX = { placeId: '1', jobId: 'a', nome: 'Torre do Inferno' }

/**
 * Sets only the offline basics and leaves out the rest, to show how the card holds up without a
 * bio, selos, tags or activity.
 */
const VAZIA: Membro = { name: 'lia', exibicao: 'Lia', me: false, online: false, voice: null, sharing: false }

/**
 * Fills many of the optional fields at once. Its `name` is the one that the API above was created
 * with, in keeping with `me: true`. `squad.ate` is reckoned when the module loads, 3,600,000 ms or
 * one hour ahead, so on a page left open for longer that moment has passed.
 */
const CHEIA: Membro = {
  name: 'bia',
  exibicao: 'Bia',
  steamName: 'biazinha',
  steamId: '76561198000000000',
  me: true,
  online: true,
  verified: true,
  plano: 'murel-pro',
  cor: '#c2557f',
  bio: 'Suporte de coração.',
  selos: SELOS,
  tags: [{ id: 'fc', nome: 'Depois do Dez', jogo: 'faceit', raridade: 'beyond', animacao: 'fc_beyond_ten' }],
  voice: 'geral',
  sharing: true,
  roblox: ROBLOX,
  squad: { jogo: 'cs2', recado: 'falta um', ate: Date.now() + 3_600_000 },
  contasJogo: { pubg: true },
  aoVivo: { plataforma: 'twitch', url: '', titulo: 'Subindo de elo', jogo: 'CS2', espectadores: 1204 },
}

export default function Cartao() {
  // The `UserCard` is mounted only while this is true, so each opening starts with fresh state.
  const [aberto, setAberto] = useState(false)
  // The emblems come from the keys of COR_DO_TIER, so a tier added there shows up here by itself.
  // Neither person has an `efeito`, so both card roots get undefined.
  return (
    <EscopoContext value={escopo}>
      <div className="fila">
        {[...COR_DO_TIER.keys()].map((tier) => (
          <EmblemaLol key={tier} tier={tier} tamanho={72} />
        ))}
      </div>
      <div className="fila">
        <SeloPlano plano="murel-plus" />
        <SeloPlano plano="murel-plus" compacto />
        <SeloPlano plano="murel-pro" compacto />
        <Selos selos={SELOS} tamanho="grande" />
        <RobloxEntrar roblox={ROBLOX} compacto />
        <Botao onClick={() => setAberto(true)}>Perfil com painel ao lado</Botao>
      </div>
      <div className="cartoes">
        {[CHEIA, VAZIA].map((user) => (
          <RaizDoCartao key={user.name} efeito={user.efeito}>
            <ConteudoDoCartao user={user} previa />
          </RaizDoCartao>
        ))}
      </div>
      {aberto && (
        <UserCard
          user={CHEIA}
          inicioCompleto
          atividade={<p className="painel-de-exemplo">Um painel rola por conta própria ao lado do cartão.</p>}
          onClose={() => setAberto(false)}
        />
      )}
    </EscopoContext>
  )
}
