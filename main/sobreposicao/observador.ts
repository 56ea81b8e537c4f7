import { createInterface } from 'node:readline'
import type { Rectangle } from 'electron'
import { abrirScript } from '../sistema/powershell.ts'

interface Opcoes {
  script: string
  aoMudar: () => void
  /** The key has just gone down. */
  aoApertar: () => void
  aoFalhar: (erro: Error) => void
}

/** The helper process that tells a panel whether its key is held, and whether and where its game is in front. */
export function criarObservador({ script, aoMudar, aoApertar, aoFalhar }: Opcoes) {
  let processo: ReturnType<typeof abrirScript> | undefined
  let teclaApertada = false
  let naFrente = false
  let retanguloDoJogo: Rectangle | undefined

  function ouvir(linha: string) {
    const [tecla, frente, left = 0, top = 0, right = 0, bottom = 0] = linha.trim().split(/\s+/).map(Number)
    const apertou = tecla === 1 && !teclaApertada
    teclaApertada = tecla === 1
    naFrente = frente === 1
    if (naFrente && right > left && bottom > top) {
      retanguloDoJogo = { x: left, y: top, width: right - left, height: bottom - top }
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

  return {
    desligar,
    ligar() {
      if (processo || process.platform !== 'win32') return
      const novo = abrirScript(script)
      processo = novo
      novo.on('error', aoFalhar)
      if (!novo.pid) return
      novo.stdin.on('error', () => {}).end()
      // A process that was told to end may still speak, or end only when the next one runs.
      createInterface({ input: novo.stdout }).on('line', (linha) => novo === processo && ouvir(linha))
      novo.on('exit', () => {
        if (novo !== processo) return
        desligar()
        aoMudar()
      })
    },
    naFrente: () => naFrente,
    teclaNoJogo: () => teclaApertada && naFrente,
    /** Where the game was when it was last in front. */
    retanguloDoJogo: () => retanguloDoJogo,
  }
}
