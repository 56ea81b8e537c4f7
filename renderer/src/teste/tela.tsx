import type { ReactNode } from 'react'
import { onTestFinished } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { type Api, createApi } from '../lib/api/index.ts'
import { criarEscopo, type Escopo, EscopoContext } from '../lib/estado/escopo.ts'
import type { ConfiguracaoDaPagina } from '../lib/preferencias/carga.ts'
import { useConfig } from '../lib/preferencias/configuracao.ts'

const tokenUrl = 'https://murel.exemplo'
const account = { id: 'ana', displayName: 'Ana', birthDate: '2000-01-01' }

/** The stores of a main screen where Ana is signed in. Operations that the test doesn't give fail as without a session. */
export function escopoDeTeste(api: Partial<Api> = {}, config: ConfiguracaoDaPagina = {}): Escopo {
  useConfig.setState({ tokenUrl, account, name: account.id, ...config }, true)
  const escopo = criarEscopo({ ...createApi({ tokenUrl, name: account.id }), ...api })
  onTestFinished(escopo.encerrar)
  return escopo
}

export const mostrar = (escopo: Escopo, tela: ReactNode) =>
  render(tela, { wrapper: ({ children }) => <EscopoContext value={escopo}>{children}</EscopoContext> })

/** Gives the window a size until the test ends. */
export async function redimensionar(largura: number, altura: number): Promise<void> {
  const { innerWidth, innerHeight } = window
  onTestFinished(() => page.viewport(innerWidth, innerHeight))
  await page.viewport(largura, altura)
}
