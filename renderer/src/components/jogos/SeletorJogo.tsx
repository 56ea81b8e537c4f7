import { useEffect, useRef } from 'react'
import { ABAS_DE_JOGO } from '../../lib/jogos/abas.ts'
import { useJogandoLol } from '../../lib/jogos/lol/useTracker.ts'
import type { TelaDeJogo } from '../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { Abas } from '../base/controles/Abas.tsx'
import { EM_ANDAMENTO, PontoAoVivo } from './PontoAoVivo.tsx'

const aoVivo = (rotulo: string) => (
  <span title={EM_ANDAMENTO}>
    {rotulo}&ensp;
    <PontoAoVivo />
  </span>
)

/** Every screen draws a bar of its own, so a switch takes away the tab that had the focus: the next bar picks it up. */
let trocando = false

export function SeletorJogo() {
  const jogo = useNavegacao((n) => n.telaPartidas)
  const mudar = useNavegacao((n) => n.mudar)
  const lolAtiva = useJogandoLol()
  const barra = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const semFoco = trocando && document.activeElement === document.body
    trocando = false
    if (semFoco) barra.current?.querySelector<HTMLElement>('[aria-selected="true"]')?.focus()
  }, [])

  function onTrocar(telaPartidas: TelaDeJogo) {
    trocando = telaPartidas !== jogo
    mudar({ telaPartidas })
  }

  if (!jogo) return null
  const abas = ABAS_DE_JOGO.map(({ id, rotulo }) => ({
    id,
    rotulo: id === 'lol' && lolAtiva ? aoVivo(rotulo) : rotulo,
  }))
  return (
    <div ref={barra} className="jogo-seletor">
      <Abas rotulo="Jogo" abas={abas} atual={jogo} onTrocar={onTrocar} />
    </div>
  )
}
