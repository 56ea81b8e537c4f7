/*
 * Draws the achievements screen. The outer component loads the collection and hands it to the
 * inner one once it is there; until then it shows a loading text, or the failure with a way to try
 * again. Inside, the summary, the profile tags and the catalogue scroll together, and the profile
 * choice that the catalogue changes is the one the tags are drawn from. New achievements wait in a
 * queue and are presented one at a time over that content.
 */
import { useState, useSyncExternalStore } from 'react'
import { type Colecao, MAX_DESTAQUES } from '#comum/tipos/conquistas.ts'
import { conquistasDe } from '../../lib/conquistas/destaques.ts'
import { useColecao } from '../../lib/conquistas/useColecao.ts'
import { useSelos } from '../../lib/conquistas/useSelos.ts'
import { ouvirAmbiente, transmitindo } from '../../lib/fx/ambiente.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { Alerta } from '../base/estados/Alerta.tsx'
import { Carregando, Falha } from '../base/estados/Estado.tsx'
import { Cabecalho } from '../base/tela/Cabecalho.tsx'
import { IconTrofeu } from '../icons/index.ts'
import { Catalogo } from './Catalogo.tsx'
import { DesbloqueioConquista } from './cinema/DesbloqueioConquista.tsx'
import { Resumo } from './Resumo.tsx'
import { Tag } from './tag/Tag.tsx'
import './Conquistas.css'

/** More new ones than this are only marked as seen. */
const MAIS_CINEMATICAS = 3

function Aberta({ colecao }: { colecao: Colecao }) {
  const { conquistas, novas = [] } = colecao
  const { destaques, automatico, erro, alternarDestaque } = useSelos()
  // The initialiser runs once, at mount, so a later collection does not refill the queue. The
  // negative slice keeps the end of the list: of five new ids the last three are queued. The
  // pattern splits the queue into its head and its rest, and storing the rest moves on by one;
  // when that is empty, nova is undefined and the cinematic goes away.
  const [[nova, ...seguintes], setFila] = useState(() => conquistasDe(novas.slice(-MAIS_CINEMATICAS), colecao))
  // Either this flag or an open cinematic sets data-parado on the scrolling area; undefined
  // removes the attribute, where false would be written out as text.
  const leve = useSyncExternalStore(ouvirAmbiente, transmitindo)

  return (
    <>
      {erro && <Alerta>{erro}</Alerta>}
      <div className="cq-rolo" data-parado={leve || Boolean(nova) || undefined}>
        <Resumo colecao={colecao} />
        {destaques.length > 0 && (
          <section className="cq-perfil" aria-label="No seu perfil">
            <h2>No seu perfil{automatico && <small> · escolhidas sozinhas, as maiores que você tem</small>}</h2>
            {conquistasDe(destaques, colecao).map((c) => (
              <Tag key={c.id} c={c} />
            ))}
          </section>
        )}
        <Catalogo conquistas={conquistas} destaques={destaques} onDestacar={alternarDestaque} />
      </div>
      {nova && (
        <DesbloqueioConquista
          key={nova.id}
          c={nova}
          beyonds={conquistas.filter((c) => c.desbloqueada && c.raridade === 'beyond' && c.jogo !== 'murel')}
          podeDestacar={destaques.length < MAX_DESTAQUES}
          onFechar={() => setFila(seguintes)}
          onDestacar={() => {
            // The catalogue uses the same callback to take one off the profile, so one that is
            // already there must not go through it again.
            if (!destaques.includes(nova.id)) alternarDestaque(nova.id)
            setFila(seguintes)
          }}
        />
      )}
    </>
  )
}

/** The user's collection: what they hold, what the rest still needs, and which three their profile shows. */
export default function Conquistas() {
  const mudar = useNavegacao((n) => n.mudar)
  // The collection is tested before the failure, so a failure that comes while one is held does
  // not replace the screen.
  const { dado: colecao, falha, recarregar } = useColecao()
  return (
    <div className="cq">
      <Cabecalho icone={<IconTrofeu size={18} />} titulo="Conquistas" onFechar={() => mudar({ telaAberta: null })} />
      {colecao ? (
        <Aberta colecao={colecao} />
      ) : falha ? (
        <Falha texto={falha} onTentar={recarregar} />
      ) : (
        <Carregando texto="Abrindo a coleção…" />
      )}
    </div>
  )
}
