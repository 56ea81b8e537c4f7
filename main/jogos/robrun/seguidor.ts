import { unwatchFile, watchFile } from 'node:fs'
import { open, stat } from 'node:fs/promises'
import { StringDecoder } from 'node:string_decoder'

const OLHAR_MS = 700
const MAIOR_PEDACO = 4 * 1024 * 1024

interface Opcoes {
  caminho: string
  aoComecar: (byte: number) => void
  /** Whole lines, a batch at a time. */
  aoLer: (linhas: string[]) => void
  /** The file has shrunk: it is another log, and is read from its start. */
  aoRecomecar: () => void
  aoFalhar: (erro: Error) => void
}

const tamanhoDe = (caminho: string) =>
  stat(caminho).then(
    ({ size }) => size,
    () => undefined,
  )

/** Follows a log from where it ends now. */
export function seguirArquivo({ caminho, aoComecar, aoLer, aoRecomecar, aoFalhar }: Opcoes) {
  let posicao = 0
  // A read may end in the middle of a line, and of a letter.
  let meiaLinha = ''
  const letras = new StringDecoder('utf8')
  let parado = false
  let naFila = false
  let fila = comecar()

  async function comecar() {
    posicao = (await tamanhoDe(caminho)) ?? 0
    if (parado) return
    watchFile(caminho, { interval: OLHAR_MS, persistent: false }, lerNovo)
    aoComecar(posicao)
  }

  async function lerAte(tamanho: number) {
    const arquivo = await open(caminho)
    try {
      const pedaco = Buffer.allocUnsafe(Math.min(MAIOR_PEDACO, tamanho - posicao))
      while (posicao < tamanho) {
        const { bytesRead } = await arquivo.read({ buffer: pedaco, position: posicao })
        if (!bytesRead || parado) return
        posicao += bytesRead
        const linhas = (meiaLinha + letras.write(pedaco.subarray(0, bytesRead))).split('\n')
        meiaLinha = linhas.pop() ?? ''
        aoLer(linhas)
      }
    } finally {
      await arquivo.close()
    }
  }

  async function ler() {
    naFila = false
    const tamanho = await tamanhoDe(caminho)
    if (tamanho === undefined || parado) return
    if (tamanho < posicao) {
      posicao = 0
      meiaLinha = ''
      letras.end()
      aoRecomecar()
    }
    if (tamanho > posicao) await lerAte(tamanho)
  }

  /** One reading at a time; all that is asked for meanwhile is one more. */
  function lerNovo(): Promise<void> {
    if (!naFila) fila = fila.then(ler).catch(aoFalhar)
    naFila = true
    return fila
  }

  return {
    lerNovo,
    parar() {
      parado = true
      unwatchFile(caminho, lerNovo)
    },
  }
}
