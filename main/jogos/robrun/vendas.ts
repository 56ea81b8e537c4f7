/** When the screen is looked at, after a sale's line: the notice takes a moment to appear. */
const TENTATIVAS_MS = [350, 900, 1700, 2800]
/** An amount seen again within this long is the same notice, still on the screen. */
const JANELA_REPETIDO_MS = 6000

export interface LeitorDeTela {
  /** The amounts of the notices on the screen now. */
  ler(): Promise<number[]>
}

const pausa = (ms: number) => new Promise((pronto) => setTimeout(pronto, ms))

/** Answers what finds the amounts of a sale that has just been made: those on the screen that weren't counted yet. */
export function criarLeitorDeVendas(tela: LeitorDeTela, log: (texto: string) => void) {
  /** When each amount was last seen. */
  const recentes = new Map<number, number>()

  async function olhar(): Promise<number[]> {
    for (const [valor, visto] of recentes) if (Date.now() - visto > JANELA_REPETIDO_MS) recentes.delete(valor)
    const lidos = await tela.ler()
    const novos = lidos.filter((valor) => !recentes.has(valor))
    for (const valor of lidos) recentes.set(valor, Date.now())
    if (lidos.length && !novos.length) log(`aviso repetido: ${lidos.join(', ')}`)
    return novos
  }

  return async function lerAviso(): Promise<number[]> {
    for (const [i, marca] of TENTATIVAS_MS.entries()) {
      await pausa(marca - (TENTATIVAS_MS[i - 1] ?? 0))
      const novos = await olhar()
      if (novos.length) return novos
    }
    log('venda sem valor lido na tela')
    return []
  }
}
