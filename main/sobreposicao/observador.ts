import { createInterface } from 'node:readline'
import { type Rectangle, screen } from 'electron'
import { abrirScript } from '../sistema/powershell.ts'

/** A watcher that ends sooner can't run here, say because a policy forbids what it compiles. */
const VIDA_CURTA_MS = 10_000
/** Doubles with each short life. */
const PRIMEIRA_ESPERA_MS = 2000

interface Opcoes {
  script: string
  aoMudar: () => void
  /** The key has just gone down. */
  aoApertar: () => void
  /** Told once of a watcher that can't run, with the last line of its complaint. */
  aoFalhar: (erro: Error) => void
}

/** The helper process that tells a panel whether its key is held, and whether and where its game is in front. */
export function criarObservador({ script, aoMudar, aoApertar, aoFalhar }: Opcoes) {
  let processo: ReturnType<typeof abrirScript> | undefined
  let teclaApertada = false
  let naFrente = false
  let retanguloDoJogo: Rectangle | undefined
  let vidasCurtas = 0
  let descansaAte = 0

  function ouvir(linha: string) {
    const [tecla, frente, left = 0, top = 0, right = 0, bottom = 0] = linha.trim().split(/\s+/).map(Number)
    const apertou = tecla === 1 && !teclaApertada
    teclaApertada = tecla === 1
    naFrente = frente === 1
    if (naFrente && right > left && bottom > top) {
      // The script knows pixels alone, which differ from Electron's coordinates on scaled displays.
      retanguloDoJogo = screen.screenToDipRect(null, { x: left, y: top, width: right - left, height: bottom - top })
    }
    aoMudar()
    if (apertou) aoApertar()
  }

  function desligar() {
    processo?.kill()
    processo = undefined
    teclaApertada = false
    naFrente = false
  }

  function acabar(viveuMs: number, queixa: string) {
    desligar()
    vidasCurtas = viveuMs < VIDA_CURTA_MS ? vidasCurtas + 1 : 0
    if (vidasCurtas) descansaAte = performance.now() + PRIMEIRA_ESPERA_MS * 2 ** (vidasCurtas - 1)
    if (vidasCurtas === 1) aoFalhar(new Error(queixa || 'terminou logo'))
    aoMudar()
  }

  return {
    desligar,
    ligar() {
      if (processo || process.platform !== 'win32' || performance.now() < descansaAte) return
      const novo = abrirScript(script)
      const inicio = performance.now()
      let queixa = ''
      processo = novo
      novo.on('error', (erro) => (novo.pid ? aoFalhar(erro) : acabar(0, erro.message)))
      if (!novo.pid) return
      novo.stdin.on('error', () => {}).end()
      // A process that was told to end may still speak, or end only when the next one runs.
      createInterface({ input: novo.stdout }).on('line', (linha) => novo === processo && ouvir(linha))
      createInterface({ input: novo.stderr }).on('line', (linha) => {
        queixa = linha.trim() || queixa
      })
      novo.on('close', () => novo === processo && acabar(performance.now() - inicio, queixa))
    },
    naFrente: () => naFrente,
    teclaNoJogo: () => teclaApertada && naFrente,
    /** Where the game was when it was last in front. */
    retanguloDoJogo: () => retanguloDoJogo,
  }
}
