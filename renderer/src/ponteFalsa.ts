import { vi } from 'vitest'
import type { MurelApp } from '../../comum/ponte/index.ts'
import type { Configuracao } from '../../comum/tipos/configuracao.ts'

/**
 * The privileged process in a page's tests: it keeps the record and the background picture in memory. Used as
 * `vi.mock('../../ponte.ts', () => import('../../ponteFalsa.ts'))`.
 */
let registro: Configuracao = {}
let fundo: Uint8Array | null = null
const ouvintes = new Map<string, (valor: never) => void>()

/** Pushes an event to the page. */
export const empurrar = (evento: 'onAuthExpired' | 'onTelaCheia', valor: unknown): void =>
  ouvintes.get(evento)?.(valor as never)

const evento = (nome: string) => (ouvir: (valor: never) => void) => {
  ouvintes.set(nome, ouvir)
  return () => {
    ouvintes.delete(nome)
  }
}

export const murelApp = {
  loadConfig: vi.fn(async () => structuredClone(registro)),
  saveConfig: vi.fn(async ({ account: _, ...novo }: Configuracao) => {
    registro = structuredClone(novo)
    return true as const
  }),
  authRestore: vi.fn<MurelApp['authRestore']>(async () => null),
  authAction: vi.fn<MurelApp['authAction']>(async () => ({})),
  authProvider: vi.fn<MurelApp['authProvider']>(async () => ({})),
  authProviderCancel: vi.fn(async () => {}),
  onAuthExpired: evento('onAuthExpired'),
  version: vi.fn(async () => '1.4.2'),
  aplicarIcone: vi.fn(async (id: string) => id),
  salvarFundo: vi.fn(async (bytes: Uint8Array) => {
    fundo = bytes
    return true as const
  }),
  lerFundo: vi.fn(async () => fundo),
  apagarFundo: vi.fn(async () => {
    fundo = null
    return true as const
  }),
  janela: {
    info: vi.fn(async () => ({ barraPropria: true, altura: 32, telaCheia: false })),
    barra: vi.fn(async () => true),
    onTelaCheia: evento('onTelaCheia'),
  },
} satisfies Omit<Partial<MurelApp>, 'janela'> & Pick<MurelApp, 'janela'>
