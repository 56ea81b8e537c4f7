/*
 * Runs the dialog of a server's tournaments through the screens held in `tela`: the list, the
 * form, or one tournament by its id. The id feeds `useCargaDoTorneio`, and the list stays up until
 * that load is `visivel`, when the detail takes its place. Creating a tournament reloads the list
 * and then opens the new one. Going back clears the error and reloads the list too.
 */
import { useState } from 'react'
import type { Servidor } from '#comum/tipos/servidores.ts'
import { FORMATOS, type FormaDeTorneio } from '#comum/tipos/torneios.ts'
import { ouAcharNaLista } from '../../../lib/api/ouAchar.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import { corDoJogo } from '../../../lib/eventos/tabelas.ts'
import { useCargaDoTorneio } from '../../../lib/eventos/useTorneio.ts'
import { useTorneios } from '../../../lib/eventos/useTorneios.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { Carregando, Falha, Vazio } from '../../base/estados/Estado.tsx'
import { IconPlus, IconTrofeu } from '../../icons/index.ts'
import { tingido } from '../../perfil/selos/tingido.ts'
import { Resumo } from '../pecas.tsx'
import { Detalhe } from './Detalhe.tsx'
import { FormTorneio } from './FormTorneio.tsx'
import { Placa } from './Placa.tsx'
import './torneios.css'

function Lista({ onCriar, onAbrir }: { onCriar: () => void; onAbrir: (id: string) => void }) {
  // `carregado` tells "none" from "not known yet": the empty messages wait for it, and an error or
  // the spinner shows only while it is false.
  const { torneios, ativos, podeCriar, carregado, erro, recarregar } = useTorneios()
  const convite = podeCriar
    ? 'Monte uma copa do servidor: os capitães inscrevem os times, a chave sai semeada pelo elo e o placar pode ser conferido na FACEIT ou na Riot.'
    : 'Quando alguém abrir um campeonato, ele aparece aqui e no chat.'
  // The summary counts open tournaments, the rows show all that were loaded. With two rows and
  // `ativos` at 0, it says that none is open, and the rows still follow without the empty state.
  return (
    <div className="agenda">
      <Resumo
        texto={
          ativos ? plural(ativos, 'campeonato aberto', 'campeonatos abertos') : carregado && 'Nenhum campeonato aberto.'
        }
      >
        {podeCriar && (
          <Botao estilo="cheio" icone={<IconPlus />} onClick={onCriar}>
            Criar campeonato
          </Botao>
        )}
      </Resumo>
      {!carregado && (erro ? <Falha texto={erro} onTentar={recarregar} /> : <Carregando />)}
      {carregado && !torneios.length && (
        <Vazio icone={<IconTrofeu size={28} />} titulo="Nenhum campeonato ainda" texto={convite} />
      )}
      {torneios.map((t) => (
        <button
          key={t.id}
          type="button"
          className="torneio-placa"
          {...tingido(corDoJogo(t.jogo))}
          onClick={() => onAbrir(t.id)}
        >
          <Placa
            t={t}
            formato={t.formato === 'pontos' ? FORMATOS.pontos : FORMATOS.eliminatoria}
            fato={`${t.times}/${t.maxTimes} times`}
            campeao={t.campeao}
          />
        </button>
      ))}
    </div>
  )
}

/** Brackets of more rounds than this need the widest dialog; the others keep the list's width. */
const RODADAS_LADO_A_LADO = 2

/** A server's tournaments: their list, the form of a new one, or one of them. */
export default function TorneiosDialog({ servidor, onFechar }: { servidor: Servidor; onFechar: () => void }) {
  const { api, ler } = useEscopo()
  const { recarregar } = ler(useTorneios)
  const { ocupado, erro, setErro, fazer } = useOperacao()
  const [tela, setTela] = useState<'lista' | 'form' | { id: string }>('lista')
  // Hooks have to run on every render, so this one is called on the list and the form as well,
  // where there is no id to give.
  const carga = useCargaDoTorneio(servidor.id, typeof tela === 'object' ? tela.id : '')

  async function criar(forma: FormaDeTorneio) {
    const { id } = await ouAcharNaLista(async () => (await api.criarTorneio(servidor.id, forma)).torneio, {
      // `ler` is called inside the function, so each look reads the list as it is then, not as it
      // was when `criar` began.
      ver: () => ler(useTorneios).torneios,
      reler: recarregar,
      // The form hands over the name as typed, so ' Copa ' has to be looked for as 'Copa'. The
      // start must be equal to the millisecond.
      serve: ({ nome, inicio }) => nome === forma.nome.trim() && inicio === forma.inicio,
    })
    // Awaited before the switch: the list is what stays on screen while the detail loads, and by
    // then it has been refreshed.
    await recarregar()
    setTela({ id })
  }

  function voltar() {
    setErro('')
    setTela('lista')
    // Not awaited: the list appears at once with the rows at hand and is refreshed behind them.
    recarregar()
  }

  return (
    <CommunityDialog
      title={tela === 'form' ? 'Novo campeonato' : 'Campeonatos'}
      wide
      extraLargo={(carga.aberto?.t.rodadas ?? 0) > RODADAS_LADO_A_LADO}
      busy={ocupado}
      onClose={onFechar}
    >
      {tela !== 'form' && !carga.visivel && <Lista onCriar={() => setTela('form')} onAbrir={(id) => setTela({ id })} />}
      {tela === 'form' && (
        <FormTorneio ocupado={ocupado} erro={erro} onSalvar={(forma) => fazer(() => criar(forma))} onVoltar={voltar} />
      )}
      {carga.visivel && <Detalhe carga={carga} onVoltar={voltar} />}
    </CommunityDialog>
  )
}
