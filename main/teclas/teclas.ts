import { createInterface } from 'node:readline'
import { ponte } from '#comum/ponte/index.ts'
import { type EventoDeTecla, IDS_ATALHO } from '#comum/tipos/teclas.ts'
import { pararComAPagina } from '../paradas.ts'
import { empurrar, handleTrusted } from '../ponte/portao.ts'
import { nativo } from '../sistema/ambiente.ts'
import { abrirScript } from '../sistema/powershell.ts'
import { eventoDaLinha, linhaDosAtalhos } from './linha.ts'

interface Opcoes {
  script: string
  avisar: (evento: EventoDeTecla) => void
}

/** Voice shortcuts that work while a game has the focus, seen by a helper process that runs only while there are any. */
export function criarTeclas({ script, avisar }: Opcoes) {
  let leitor: ReturnType<typeof abrirScript> | undefined

  /** Starts the helper; nothing if this system can't. */
  function abrir() {
    const novo = process.platform === 'win32' ? abrirScript(script) : undefined
    novo?.on('error', (erro) => console.error('[teclas] leitor de teclas falhou:', erro.message))
    if (!novo?.pid) {
      avisar({ tipo: 'indisponivel' })
      return undefined
    }
    createInterface({ input: novo.stdout }).on('line', (linha) => {
      const evento = eventoDaLinha(linha)
      // A line may still be on its way when its process is gone.
      if (evento && novo === leitor) avisar(evento)
    })
    novo.stdin.on('error', () => {}) // 'exit' follows
    novo.on('exit', () => {
      if (novo === leitor) acabou()
    })
    return novo
  }

  /** The helper ended by itself: no key may stay held for want of the line that would release it. */
  function acabou() {
    leitor = undefined
    for (const id of IDS_ATALHO) avisar({ tipo: 'soltou', id })
    avisar({ tipo: 'indisponivel' })
  }

  function parar() {
    const antes = leitor
    leitor = undefined
    antes?.stdin.end()
    antes?.kill()
  }

  return {
    parar,
    definir(combos: unknown): { ativo: boolean } {
      const linha = linhaDosAtalhos(combos)
      if (!linha) parar()
      else leitor ??= abrir()
      leitor?.stdin.write(`${linha}\n`)
      return { ativo: Boolean(leitor) }
    },
  }
}

export const teclas = criarTeclas({
  script: nativo('murel-teclas', 'teclas.ps1'),
  avisar: (evento) => empurrar(ponte.teclas.onEvento, evento),
})

export function registrarTeclas(): void {
  handleTrusted(ponte.teclas.definir, teclas.definir)
  pararComAPagina(teclas.parar)
}
