import { type Mock, vi } from 'vitest'
import { type MurelApp, montarPonte } from '#comum/ponte/index.ts'
import type { Linha } from '#comum/ponte/linhas.ts'
import type { Configuracao } from '#comum/tipos/configuracao.ts'

type Ouvinte = (...valores: unknown[]) => void
type Falsa<T> = T extends (...args: infer A) => infer R ? Mock<(...args: A) => R> : { [K in keyof T]: Falsa<T[K]> }

const ouvintes = new Map<unknown, Set<Ouvinte>>()
const metodos: Mock[] = []

function metodo({ tipo, canal }: Linha) {
  const estes = new Set<Ouvinte>()
  const falso = vi.fn((ouvir: Ouvinte) => {
    if (tipo === 'pedido') return Promise.reject(new Error(`Ninguém responde a ${canal} neste teste.`))
    if (tipo === 'mensagem') return undefined
    estes.add(ouvir)
    return () => estes.delete(ouvir)
  })
  ouvintes.set(falso, estes)
  metodos.push(falso)
  return falso
}

/** The privileged process in a page's tests: a mock for every row of the bridge. Requests fail until a test answers them. */
export const murelApp = montarPonte(metodo) as Falsa<MurelApp>

/** Pushes an event to the page: `empurrar(murelApp.onAuthExpired, base)`. */
export function empurrar<A extends unknown[]>(evento: (ouvir: (...valores: A) => void) => unknown, ...valores: A) {
  for (const ouvir of [...(ouvintes.get(evento) ?? [])]) ouvir(...valores)
}

/** Forgets every answer but those that any page needs; the record and the background picture are kept in memory. */
export function reiniciarPonte(): void {
  let registro: Configuracao = {}
  let fundo: Uint8Array | null = null
  for (const falso of metodos) falso.mockReset()
  murelApp.loadConfig.mockImplementation(async () => structuredClone(registro))
  murelApp.saveConfig.mockImplementation(async ({ account: _, ...novo }: Configuracao & { account?: unknown }) => {
    registro = structuredClone(novo)
    return true
  })
  murelApp.lerFundo.mockImplementation(async () => fundo)
  murelApp.salvarFundo.mockImplementation(async (bytes) => {
    fundo = bytes
    return true
  })
  murelApp.apagarFundo.mockImplementation(async () => {
    fundo = null
    return true
  })
  murelApp.aplicarIcone.mockImplementation(async (id) => id)
  murelApp.authRestore.mockResolvedValue(null)
  murelApp.authAction.mockResolvedValue({})
  murelApp.authProvider.mockResolvedValue({})
  murelApp.authProviderCancel.mockResolvedValue(undefined)
  murelApp.version.mockResolvedValue('1.4.2')
  murelApp.janela.info.mockResolvedValue({ barraPropria: true, altura: 32, telaCheia: false })
  murelApp.janela.barra.mockResolvedValue(true)
}
