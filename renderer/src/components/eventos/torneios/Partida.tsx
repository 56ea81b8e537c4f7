/*
 * Draws one match of a tournament as a card: its two teams with their scores, a line on where it
 * stands, and the actions open to the reader. Those rights come from `direitosNaPartida`, worked
 * out on each render from the match, the tournament and its teams. Confirming and contesting run
 * straight from the footer; reporting opens a form below it, which closes once the report goes
 * through or on a cancel. The card and the form each keep a busy flag and an error of their own.
 */
import { type KeyboardEvent, useRef, useState } from 'react'
import { type PartidaDeTorneio, type Placar, paraVencer } from '#comum/tipos/torneios.ts'
import { direitosNaPartida, situacaoDaPartida } from '../../../lib/eventos/torneio.ts'
import { useTorneio } from '../../../lib/eventos/useTorneio.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { trazer } from '../../../lib/pagina/trazer.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { SemRotulo } from '../../base/controles/Campo.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { useCampos } from '../campos.tsx'
import './Partida.css'

/** What confirms a score at once, for the games that have such a thing. */
const PROVAS = new Map([
  ['cs2', 'Link da sala da FACEIT (opcional: confirma na hora)'],
  ['lol', 'Id da partida, ex.: BR1_3012345678 (opcional: confirma na hora)'],
])

/**
 * Stands for a side whose id is null or is missing from `times`.
 */
const A_DEFINIR = 'a definir'

function LinhaDoTime({ p, id, placar }: { p: PartidaDeTorneio; id: string | null; placar: number | null }) {
  const { t, times } = useTorneio()
  const time = times.get(id)
  // The null check matters: an empty side has the id null, which would equal a `vencedor` of null
  // and be marked as the winner. While undecided, `data-venceu` is left out of both rows.
  const decidida = (p.estado === 'confirmada' || p.estado === 'folga') && p.vencedor !== null
  return (
    <p className="partida-time" data-venceu={decidida ? p.vencedor === id : undefined}>
      <small>{time?.semente}</small>
      {time ? <span title={time.nome}>{time.nome}</span> : <i>{A_DEFINIR}</i>}
      {time && id === t.meuTime && <em> · você</em>}
      <b>{p.estado !== 'folga' && placar}</b>
    </p>
  )
}

function FormDePlacar({ p, onFechar }: { p: PartidaDeTorneio; onFechar: () => void }) {
  const { t, times, acao } = useTorneio()
  // Scores are held as text, so that a field can be empty while it is edited. A match that has a
  // score opens with it: `??` keeps a 0, which shows as "0".
  const [campos, mudar] = useCampos(() => ({ placarA: `${p.placarA ?? ''}`, placarB: `${p.placarB ?? ''}`, prova: '' }))
  const { ocupado, erro, fazer } = useOperacao()
  const [nomeA, nomeB] = [p.a, p.b].map((id) => times.get(id)?.nome ?? A_DEFINIR)
  const dicaDaProva = PROVAS.get(t.jogo)

  const campo = (chave: keyof Placar) => ({
    value: campos[chave],
    onChange: (e: { target: { value: string } }) => mudar({ [chave]: e.target.value }),
  })
  // The browser holds back the submit while a score is empty or outside 0 to 3, so an empty field
  // does not reach `Number('')`, which is 0.
  const pontos = { type: 'number', min: 0, max: 3, required: true }

  // When `reportar` rejects, `onFechar` is not reached and the form stays open with what was
  // typed.
  async function enviar() {
    await acao.reportar(p.id, { placarA: Number(campos.placarA), placarB: Number(campos.placarB), prova: campos.prova })
    onFechar()
  }

  function tecla(e: KeyboardEvent) {
    if (e.key !== 'Escape') return
    // Escape closes the form alone; React handlers further up do not see the key.
    e.stopPropagation()
    onFechar()
  }

  return (
    <form ref={trazer} className="partida-form" onSubmit={aoEnviar(() => fazer(enviar))} onKeyDown={tecla}>
      <SemRotulo>
        <div className="partida-placar">
          <span title={nomeA}>{nomeA}</span>
          {/* biome-ignore lint/a11y/noAutofocus: the button that opened the form is gone */}
          <input autoFocus aria-label={`Placar de ${nomeA}`} {...pontos} {...campo('placarA')} />x
          <input aria-label={`Placar de ${nomeB}`} {...pontos} {...campo('placarB')} />
          <span title={nomeB}>{nomeB}</span>
        </div>
      </SemRotulo>
      {dicaDaProva && <input aria-label="Prova" placeholder={dicaDaProva} title={dicaDaProva} {...campo('prova')} />}
      <p className="agenda-dica">
        Série melhor de {t.melhorDe}: quem vence fica com {paraVencer(t.melhorDe)}.
      </p>
      {erro && <Alerta aVista>{erro}</Alerta>}
      <div className="acoes">
        <Botao tamanho="pequeno" onClick={onFechar}>
          Voltar
        </Botao>
        <Botao type="submit" tamanho="pequeno" estilo="cheio" ocupado={ocupado}>
          {ocupado ? 'Conferindo…' : 'Enviar'}
        </Botao>
      </div>
    </form>
  )
}

/** One match, in either format. */
export function Partida({ p }: { p: PartidaDeTorneio }) {
  const { t, times, acao } = useTorneio()
  const { minha, reporta, confirma, mantem } = direitosNaPartida(p, t, times)
  const { ocupado, erro, setErro, fazer } = useOperacao()
  const [reportando, setReportando] = useState(false)
  const caixa = useRef<HTMLElement>(null)
  // Both are needed: when new data takes the right to report away, the form goes at once, though
  // `reportando` is still true.
  const aberto = reportando && reporta

  /** The match keeps the keyboard's place while its controls come and go. */
  const segurarFoco = () => caixa.current?.focus({ preventScroll: true })

  // `tipo` is also the name of the method on `acao`. "Manter placar" passes 'confirmar', so
  // keeping a contested score is the same call as confirming one.
  const botao = (rotulo: string, tipo: 'confirmar' | 'contestar') => (
    <button
      type="button"
      data-tipo={tipo}
      disabled={ocupado}
      onClick={() => {
        // Comes before the call, since `ocupado` disables this very button and the new state may
        // remove it.
        segurarFoco()
        fazer(() => acao[tipo](p.id))
      }}
    >
      {rotulo}
    </button>
  )

  function abrir() {
    // Otherwise the error of an earlier confirm or contest would stand above the newly opened
    // form.
    setErro('')
    setReportando(true)
  }

  function fechar() {
    setReportando(false)
    segurarFoco()
  }

  return (
    <article ref={caixa} tabIndex={-1} className="partida" data-estado={p.estado} data-minha={minha || undefined}>
      <LinhaDoTime p={p} id={p.a} placar={p.placarA} />
      <LinhaDoTime p={p} id={p.b} placar={p.placarB} />
      <footer data-aberto={aberto || undefined}>
        <span>{situacaoDaPartida(p, times)}</span>
        {confirma && botao('Confirmar', 'confirmar')}
        {confirma && botao('Contestar', 'contestar')}
        {mantem && botao('Manter placar', 'confirmar')}
        {reporta && (
          <button type="button" onClick={abrir}>
            {p.estado === 'pronta' ? 'Reportar placar' : 'Corrigir'}
          </button>
        )}
      </footer>
      {erro && <Alerta aVista>{erro}</Alerta>}
      {aberto && <FormDePlacar p={p} onFechar={fechar} />}
    </article>
  )
}
