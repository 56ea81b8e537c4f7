import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Api } from '../../../lib/api/index.ts'
import { FalhaDaApi } from '../../../lib/api/operacoes.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useNovidades } from '../../../lib/novidades/useNovidades.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import { AvisoNovidades } from './AvisoNovidades.tsx'
import { HistoricoNovidades } from './HistoricoNovidades.tsx'

const NOTA = {
  version: '1.4.2',
  released_on: '2025-03-05',
  summary: '<img src=x> e [o código](https://github.com:443/murel)',
  items: [
    { tipo: 'correcao', texto: 'Menos eco' },
    { tipo: 'fofoca', texto: 'Escondida' },
    { tipo: 'novo', texto: 'Mais som' },
  ],
}

const comNotas = (resposta: object = {}, api: Partial<Api> = {}) =>
  escopoDeTeste({
    novidades: async () => ({
      ...{ notas: [NOTA], ultimaVista: '1.4.1', hosts: ['github.com'], equipe: false, etag: null },
      ...resposta,
    }),
    marcarNovidadesVistas: async () => ({}),
    ...api,
  })
const botao = (name: string) => page.getByRole('button', { name })

beforeEach(() => localStorage.clear())

test('a note is text in known groups, and its link is left to the privileged process', async () => {
  murelApp.abrirLinkNovidades.mockResolvedValue(true)
  await mostrar(comNotas(), <HistoricoNovidades />)
  await botao('o código').click()
  expect(murelApp.abrirLinkNovidades).toHaveBeenCalledWith('https://github.com/murel')
  expect(document.querySelector('article :is(img, a)')).toBeNull()
  expect([...document.querySelectorAll('article section')].map((s) => s.textContent)).toEqual([
    'NovoMais som',
    'CorreçãoMenos eco',
  ])
})

test('the toast hides for a share, the panel and the settings, and times out without marking anything', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  const escopo = comNotas()
  await mostrar(escopo, <AvisoNovidades />)
  const aviso = page.getByRole('status')
  const { mudar } = escopo.ler(useNavegacao)
  const motivos = [
    (sharing: boolean) => escopo.store(useChamada).setState({ sharing }),
    (novidadesAbertas: boolean) => mudar({ novidadesAbertas }),
    (settingsOpen: boolean) => mudar({ settingsOpen }),
  ]
  await expect.element(aviso).toBeVisible()
  for (const esconder of motivos) {
    esconder(true)
    await expect.element(aviso).not.toBeInTheDocument()
    vi.advanceTimersByTime(20_000)
    esconder(false)
    await expect.element(aviso).toBeVisible()
  }
  vi.advanceTimersByTime(12_000)
  await expect.element(aviso).not.toBeInTheDocument()
  expect(escopo.ler(useNovidades).naoLida).toBe(true)
})

test('publishing waits for a right code, and then goes on by itself', async () => {
  const publicarNovidade = vi.fn<Api['publicarNovidade']>().mockResolvedValue({})
  publicarNovidade.mockRejectedValueOnce(new FalhaDaApi('Código?', 403, 'exige_2fa'))
  const novidadesEquipe = vi.fn<Api['novidadesEquipe']>().mockResolvedValue([])
  novidadesEquipe.mockResolvedValueOnce([{ ...NOTA, version: '1.5.0', status: 'rascunho' }, NOTA])
  murelApp.authAction.mockResolvedValue({})
  murelApp.authAction.mockRejectedValueOnce(new Error("Error invoking remote method 'auth:action': Error: Errado."))
  await mostrar(comNotas({ equipe: true }, { publicarNovidade, novidadesEquipe }), <HistoricoNovidades />)

  await botao('Publicar a 1.5.0').click()
  await expect.element(botao('Confirmar')).toBeDisabled()
  await userEvent.type(page.getByLabelText('Código do autenticador'), '123 456{Enter}')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Errado.')
  await botao('Confirmar').click()
  await expect.element(page.getByText('Nenhum rascunho esperando.')).toBeVisible()
  expect(murelApp.authAction).toHaveBeenLastCalledWith(expect.any(String), 'mfa/step-up', { code: '123456' })
  expect(publicarNovidade.mock.calls).toEqual([['1.5.0'], ['1.5.0']])
})
