/*
 * Lets the user pick which achievements and ranks are put on show, under a preview drawn from the
 * same data. SelosEscolha loads everything through the `useSelos` store and hands one `dados`
 * object down to its sections. The sections keep no state of their own: a click or a select change
 * calls a store action, `alternarEscolhida` or `escolher`, and the result comes back through the
 * store. The store's `erro` and `salvando` are told once, below all the sections.
 */
import type { ReactNode } from 'react'
import { MAX_DESTAQUES as TETO } from '#comum/tipos/conquistas.ts'
import type { SelosDoCartao } from '#comum/tipos/selos.ts'
import { conquistasDe } from '../../../../lib/conquistas/destaques.ts'
import { nomeDoJogo } from '../../../../lib/conquistas/textos.ts'
import { escolhidas, useSelos } from '../../../../lib/conquistas/useSelos.ts'
import { useNavegacao } from '../../../../lib/navegacao/useNavegacao.ts'
import { useCarga } from '../../../../lib/pagina/useCarga.ts'
import { seloDe } from '../../../../lib/perfil/ranks.ts'
import { Alerta } from '../../../base/estados/Alerta.tsx'
import { Falha } from '../../../base/estados/Estado.tsx'
import { RankLol, RanksCs } from '../../../perfil/selos/Ranks.tsx'
import { Selos } from '../../../perfil/selos/Selos.tsx'
import { chavesDeRank, contasQueFaltam, NOMES_DOS_RANKS } from './ranks.ts'
import { Chave, Seletor } from './Seletor.tsx'
import './SelosEscolha.css'

interface Props {
  dados: SelosDoCartao
}

/**
 * The shared frame of a section. `children` may be `false`, as in EmDestaque when there is nothing
 * to choose, and then only the heading and the hint are drawn.
 */
const Parte = ({ titulo, dica, children }: { titulo: string; dica: string; children: ReactNode }) => (
  <div className="cfg-selos">
    <h4>{titulo}</h4>
    {children}
    <p className="cfg-dica">{dica}</p>
  </div>
)

/**
 * The note about nothing being selected needs every value of `escolha` to be falsy: `conquista`
 * null and each rank off. A single rank set to true hides it.
 */
const Amostra = ({ dados: { escolha, selos } }: Props) => (
  <Parte
    titulo="Prévia dos destaques selecionados"
    dica="Na lista de membros aparece só a conquista principal. Os ranks em destaque ficam no topo do perfil, e dentro das abas de jogos todos os ranks disponíveis continuam visíveis, mesmo desmarcados."
  >
    <div className="cfg-selos-amostra">
      {!Object.values(escolha).some(Boolean) && (
        <p>Nenhum destaque selecionado. Seus ranks continuam nas abas de jogos.</p>
      )}
      <Selos selos={selos} tamanho="grande" semCs />
      <RanksCs selos={selos} />
      <RankLol rank={seloDe(selos, 'lol')} />
    </div>
  </Parte>
)

function EmDestaque({ dados: { opcoes } }: Props) {
  const destaques = useSelos(escolhidas)
  const alternar = useSelos((s) => s.alternarEscolhida)
  // `toSorted` returns a copy, so the array held in the store keeps its order. Higher tiers come
  // first and a missing tier counts as 0: tiers 2, none, 5 are listed as 5, 2, none. Equal tiers
  // stay in the order they came.
  const conquistas = opcoes.conquistas.toSorted((a, b) => (b.tier ?? 0) - (a.tier ?? 0))
  const dica = conquistas.length
    ? `Até ${TETO}, no seu perfil. Sem nenhuma marcada, aparecem as maiores de cada jogo.`
    : 'Você ainda não tem nenhuma conquista. Elas abrem jogando — veja a tela de Conquistas.'
  // Once `destaques` holds TETO ids, the switches that are off get `podeLigar` false and show the
  // limit in place of the game. Those already on stay clickable, so the user can free a place.
  return (
    <Parte titulo="Conquistas em destaque" dica={dica}>
      {conquistas.length > 0 && (
        <Seletor
          titulo="Conquistas em destaque"
          escolhidos={conquistasDe(destaques, opcoes).map(({ nome }) => nome)}
          vazio="Automático: as maiores de cada jogo"
        >
          {conquistas.map(({ id, nome, jogo }) => (
            <Chave
              key={id}
              titulo={nome}
              ligado={destaques.includes(id)}
              podeLigar={destaques.includes(id) || destaques.length < TETO}
              detalhe={nomeDoJogo(jogo)}
              impedimento={`${nomeDoJogo(jogo)} · já tem ${TETO} em destaque`}
              onClick={() => alternar(id)}
            />
          ))}
        </Seletor>
      )}
    </Parte>
  )
}

/**
 * The options come from `vitrine`, not from all of `opcoes.conquistas`. A stored id that is not in
 * `vitrine` falls back to the empty value, so the select shows "Nenhuma" rather than a value
 * without an option. Picking "Nenhuma" sends null, not an empty string.
 */
function Principal({ dados: { escolha, vitrine } }: Props) {
  const escolher = useSelos((s) => s.escolher)
  return (
    <Parte
      titulo="Conquista principal"
      dica="Uma das conquistas em destaque. É a única coisa que aparece ao lado do seu nome na lista de membros do servidor."
    >
      <select
        aria-label="Conquista principal"
        value={vitrine.find(({ id }) => id === escolha.conquista)?.id ?? ''}
        onChange={(e) => escolher({ conquista: e.target.value || null })}
      >
        <option value="">Nenhuma</option>
        {vitrine.map(({ id, nome, jogo }) => (
          <option key={id} value={id}>{`${nome} — ${nomeDoJogo(jogo)}`}</option>
        ))}
      </select>
    </Parte>
  )
}

function Ranks({ dados: { escolha, opcoes } }: Props) {
  const escolher = useSelos((s) => s.escolher)
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  // An empty `detalhe` means the user has no such rank, so it doubles as the test for `podeLigar`.
  // A rank that is on but has lost its detail can still be turned off. Each click sends only its
  // own key: with `lol` on, it sends `{ lol: false }`.
  const chaves = chavesDeRank(opcoes)
  return (
    <div className="cfg-selos">
      <Parte
        titulo="Ranks em destaque"
        dica="No topo do seu perfil. Na lista de membros não aparecem ranks, só a conquista principal."
      >
        <Seletor
          titulo="Ranks em destaque"
          escolhidos={chaves.filter(({ tipo }) => escolha[tipo]).map(({ tipo }) => NOMES_DOS_RANKS[tipo])}
          vazio="Nenhum"
        >
          {chaves.map(({ tipo, ...textos }) => (
            <Chave
              key={tipo}
              {...textos}
              ligado={escolha[tipo]}
              podeLigar={Boolean(textos.detalhe)}
              onClick={() => escolher({ [tipo]: !escolha[tipo] })}
            />
          ))}
        </Seletor>
      </Parte>
      {contasQueFaltam(opcoes).map((texto) => (
        <button key={texto} type="button" className="cfg-selos-link" onClick={() => abrirAjustes('connections')}>
          {texto}
        </button>
      ))}
    </div>
  )
}

/** Which achievements and ranks the user's card carries. */
export function SelosEscolha() {
  const { dados, erro, salvando, carregar } = useSelos()
  const { carregando, falha, recarregar } = useCarga(carregar)
  if (falha) return <Falha texto={falha} onTentar={recarregar} />
  // `dados` is tested as well as `carregando` because the sections below read it without any
  // check.
  if (carregando || !dados) return <p className="cfg-dica">Carregando os seus selos…</p>
  // The status paragraph stays mounted while nothing is being saved, since screen readers announce
  // a change inside a live region that already exists. Principal is left out when the user has no
  // achievement to choose from.
  return (
    <>
      <Amostra dados={dados} />
      <EmDestaque dados={dados} />
      {dados.opcoes.conquistas.length > 0 && <Principal dados={dados} />}
      <Ranks dados={dados} />
      {erro && <Alerta aVista>{erro}</Alerta>}
      <p className="cfg-selos-salvando cfg-dica" role="status">
        {salvando && 'Salvando…'}
      </p>
    </>
  )
}
