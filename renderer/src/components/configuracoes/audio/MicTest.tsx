import { useEffect, useRef, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Audio } from '#comum/tipos/configuracao.ts'
import { gravarTeste } from '../../../lib/chamada/microfone/teste.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { IconMic } from '../../icons/index.ts'
import './MicTest.css'

const BARRAS = Array.from({ length: 14 }, (_, i) => i)

type Passo =
  | { state: 'idle'; error?: string }
  | { state: 'opening' }
  | { state: 'recording'; concluir: () => void }
  | { state: 'ready'; take: Blob }

const textoDoErro = (falha: unknown) =>
  falha instanceof Error && falha.name === 'AbortError'
    ? 'O microfone demorou para responder. Tente novamente.'
    : `Não consegui testar o microfone: ${textoDaFalha(falha, 'microfone')}`

/** Runs for every frame of the display, so it writes to the meter itself. */
function acender(medidor: HTMLElement | null, nivel: number) {
  if (!medidor) return
  medidor.ariaValueNow = String(Math.round(nivel * 100))
  const acesas = Math.round(nivel * BARRAS.length)
  for (const i of BARRAS) medidor.children[i]?.toggleAttribute('data-acesa', i < acesas)
}

function Gravacao({ take, outputId }: { take: Blob; outputId: string }) {
  const tocador = useRef<HTMLAudioElement>(null)
  const [semSaida, setSemSaida] = useState(false)

  useEffect(() => {
    const endereco = URL.createObjectURL(take)
    tocador.current?.setAttribute('src', endereco)
    return () => URL.revokeObjectURL(endereco)
  }, [take])
  useEffect(() => {
    setSemSaida(false)
    tocador.current?.setSinkId?.(outputId).catch(() => setSemSaida(true))
  }, [outputId])

  return (
    <>
      {/* biome-ignore lint/a11y/useMediaCaption: it is the user's own voice, just recorded */}
      <audio ref={tocador} controls controlsList="nodownload noplaybackrate" aria-label="Ouvir teste de voz" />
      {semSaida && <Alerta>Não foi possível usar a saída escolhida no teste.</Alerta>}
    </>
  )
}

/** Lets the user hear their own voice as a call would carry it. The take never leaves the machine. */
export function MicTest({ audio }: { audio: Audio }) {
  const [passo, setPasso] = useState<Passo>({ state: 'idle' })
  const [status, setStatus] = useState('')
  const corrida = useRef<AbortController>(null)
  const medidor = useRef<HTMLDivElement>(null)
  const principal = useRef<HTMLButtonElement>(null)
  useEffect(() => () => corrida.current?.abort(), [])

  function terminar(fim: Passo) {
    corrida.current?.abort()
    acender(medidor.current, 0)
    setPasso(fim)
  }

  function gravar() {
    corrida.current = new AbortController()
    const { signal } = corrida.current
    setStatus('')
    setPasso({ state: 'opening' })
    gravarTeste(audio, {
      signal,
      onStatus: setStatus,
      onGravando: (concluir) => setPasso({ state: 'recording', concluir }),
      onNivel: (nivel) => acender(medidor.current, nivel),
    }).then(
      (take) => signal.aborted || terminar({ state: 'ready', take }),
      (falha) => signal.aborted || terminar({ state: 'idle', error: textoDoErro(falha) }),
    )
  }

  function cancelar() {
    terminar({ state: 'idle' })
    principal.current?.focus()
  }

  const abrindo = passo.state === 'opening'
  const gravando = passo.state === 'recording'
  return (
    <section className="mic-teste" aria-label="Teste de microfone">
      <h4>Ouça como sua voz fica</h4>
      <p className="mic-teste-nota">
        Grave até 8 segundos com o mesmo tratamento da chamada. O teste fica apenas neste aparelho. Use fones para
        ouvir.
      </p>
      {/* biome-ignore lint/a11y/useSemanticElements: a meter element can't be drawn as separate bars */}
      <div ref={medidor} className="mic-teste-nivel" role="meter" aria-label="Nível da voz tratada" aria-valuenow={0}>
        {BARRAS.map((i) => (
          <i key={i} />
        ))}
      </div>
      <div className="mic-teste-botoes">
        {/* One button throughout, never `disabled`, so that the keyboard stays on it. */}
        <Botao
          ref={principal}
          estilo={gravando ? 'cheio' : 'leve'}
          icone={abrindo ? <span className="giro" /> : !gravando && <IconMic size={16} />}
          aria-disabled={abrindo}
          onClick={gravando ? passo.concluir : () => abrindo || gravar()}
        >
          {gravando ? 'Concluir gravação' : abrindo ? 'Preparando microfone…' : 'Gravar teste de 8 segundos'}
        </Botao>
        {(abrindo || gravando) && (
          <Botao estilo="nu" onClick={cancelar}>
            Cancelar teste
          </Botao>
        )}
      </div>
      <p className="mic-teste-nota" role="status">
        {gravando ? `Gravando… ${status}` : status}
      </p>
      {passo.state === 'ready' && <Gravacao take={passo.take} outputId={audio.outputId} />}
      {passo.state === 'idle' && passo.error && <Alerta>{passo.error}</Alerta>}
    </section>
  )
}
