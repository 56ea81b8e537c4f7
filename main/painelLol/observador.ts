import { createInterface } from 'node:readline'
import type { Rectangle } from 'electron'
import { abrirScript } from '../sistema/powershell.ts'

interface Opcoes {
  script: string
  aoMudar: () => void
  /** Tab has just gone down. */
  aoApertar: () => void
}

/** The helper process that tells whether Tab is held and the game is in front. It runs only during a match. */
export function criarObservador({ script, aoMudar, aoApertar }: Opcoes) {
  let processo: ReturnType<typeof abrirScript> | undefined
  let tab = false
  let lolNaFrente = false
  let retanguloDoJogo: Rectangle | undefined

  function ouvir(linha: string) {
    const [t, l, left = 0, top = 0, right = 0, bottom = 0] = linha.trim().split(/\s+/).map(Number)
    const apertou = t === 1 && !tab
    tab = t === 1
    lolNaFrente = l === 1
    if (lolNaFrente && right > left && bottom > top) {
      retanguloDoJogo = { x: left, y: top, width: right - left, height: bottom - top }
    }
    aoMudar()
    if (apertou) aoApertar()
  }

  function desligar() {
    processo?.kill()
    processo = undefined
    tab = false
    lolNaFrente = false
  }

  return {
    desligar,
    ligar() {
      if (processo || process.platform !== 'win32') return
      const novo = abrirScript(script)
      processo = novo
      novo.on('error', (erro) => console.error('[painel-lol] observador do Tab falhou:', erro.message))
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
    tabNoJogo: () => tab && lolNaFrente,
    retanguloDoJogo: () => retanguloDoJogo,
  }
}
