import { captura, screenAudio } from './captura.ts'
import { configuracao } from './configuracao.ts'
import { contas } from './contas.ts'
import { janela, programa, splash } from './janela.ts'
import { jogos, painelLol, painelRobrun, robrunAuto } from './jogos.ts'
import type { Evento, Linha, Mensagem, Pedido } from './linhas.ts'
import { sistema } from './sistema.ts'
import { sobreposicao } from './sobreposicao.ts'
import { som } from './som.ts'
import { teclas } from './teclas.ts'

/**
 * Everything that pages and the privileged process say to each other. The preload builds `murelApp` from this table,
 * handlers are registered against its rows, and the trust gate reads from them who may speak.
 */
export const ponte = {
  ...contas,
  ...configuracao,
  ...sistema,
  ...som,
  ...captura,
  ...programa,
  ...jogos,
  teclas,
  screenAudio,
  janela,
  sobreposicao,
  painelLol,
  painelRobrun,
  robrunAuto,
  splash,
}

type Metodo<L> =
  L extends Pedido<infer A, infer R>
    ? (...args: A) => Promise<R>
    : L extends Mensagem<infer A>
      ? (...args: A) => void
      : L extends Evento<infer A>
        ? (ouvir: (...valores: A) => void) => () => void
        : { readonly [K in keyof L]: Metodo<L[K]> }

/** What a page sees of the bridge. */
export type MurelApp = Metodo<typeof ponte>

export const ehLinha = (valor: object): valor is Linha => 'canal' in valor

/** `murelApp` as a page gets it, a method for each row. */
export function montarPonte(metodo: (linha: Linha) => (...args: never[]) => unknown): MurelApp {
  const montar = (grupo: object): object =>
    Object.fromEntries(
      Object.entries(grupo).map(([nome, valor]) => [nome, ehLinha(valor) ? metodo(valor) : montar(valor)]),
    )
  return montar(ponte) as MurelApp
}

/** All rows, groups opened. */
export const linhas: Linha[] = Object.values(ponte).flatMap((valor) =>
  ehLinha(valor) ? [valor] : (Object.values(valor) as Linha[]),
)
