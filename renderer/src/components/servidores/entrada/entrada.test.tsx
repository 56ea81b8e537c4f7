import { useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Servidor } from '#comum/tipos/servidores.ts'
import { FalhaDaApi, SemResposta } from '../../../lib/api/operacoes.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useServidores } from '../../../lib/servidores/useServidores.ts'
import { murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import { IconeServidor } from '../../base/IconeServidor.tsx'
import ConviteDialog from './ConviteDialog.tsx'
import NovoServidorDialog from './NovoServidorDialog.tsx'
import SairServidorDialog from './SairServidorDialog.tsx'

const clube: Servidor = { id: 'clube', nome: 'Clube do CS', oficial: false, souDono: true }
const botao = (name: string) => page.getByRole('button', { name, exact: true })
const ver = (texto: string) => expect.element(page.getByText(texto, { exact: false })).toBeVisible()

test('an invite is checked before it is used, and a server of one’s own is only opened', async () => {
  const previaConvite = vi
    .fn(async () => ({ servidor: { ...clube, membros: 1 }, jaMembro: true }))
    .mockRejectedValueOnce(new Error('Convite inválido ou expirado.'))
  const escopo = escopoDeTeste({ previaConvite })
  await mostrar(escopo, <NovoServidorDialog onFechar={() => {}} />)
  await userEvent.keyboard('a b')
  await ver('Isso não parece um convite do Murel.')
  await expect.element(botao('Ver convite')).toBeDisabled()

  await page.getByRole('textbox').fill('meu-cla')
  await userEvent.keyboard('{Enter}')
  await ver('Convite inválido ou expirado.')
  await expect.element(page.getByRole('textbox')).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await ver('1 membro')
  await botao('Abrir o servidor').click()
  await expect.poll(() => escopo.ler(useNavegacao).servidorAtual).toBe('clube')
})

test.each(['a new server', 'an invite for one'])(
  '%s whose answer is lost opens the server all the same',
  async (qual) => {
    const servidores: Servidor[] = [{ ...clube, id: 'velho' }]
    const perdida = vi.fn(async () => {
      if (servidores.length > 1) throw new FalhaDaApi('Convite inválido ou expirado.', 404)
      servidores.push(clube)
      throw new SemResposta('Caiu.')
    })
    const escopo = escopoDeTeste({
      servidores: async () => ({ servidores: [...servidores], equipe: false }),
      requisitosServidor: async () => ({ podeCriar: true, falta: [], termos: '1' }),
      previaConvite: async () => ({ servidor: clube, jaMembro: false }),
      criarServidor: perdida,
      entrarConvite: perdida,
    })
    await expect.poll(() => escopo.ler(useServidores).carregado).toBe(true)
    await mostrar(escopo, <NovoServidorDialog onFechar={() => {}} />)
    if (qual === 'a new server') {
      await page.getByRole('tab', { name: 'Criar servidor' }).click()
      await page.getByLabelText('Nome do servidor').fill('Clube do CS')
      await page.getByRole('checkbox').click()
      await botao('Criar servidor').click()
    } else {
      await page.getByRole('textbox').fill('meu-cla')
      await userEvent.keyboard('{Enter}')
      await botao('Entrar no servidor').click()
    }
    await expect.poll(() => escopo.ler(useNavegacao).servidorAtual).toBe('clube')
    expect(perdida).toHaveBeenCalledOnce()
  },
)

test('the dialog stays until the server opens, so that nobody begins to write elsewhere', async () => {
  const lista = Promise.withResolvers<{ servidores: Servidor[]; equipe: boolean }>()
  const servidores = vi.fn(() => lista.promise).mockResolvedValueOnce({ servidores: [], equipe: false })
  const escopo = escopoDeTeste({
    servidores,
    previaConvite: async () => ({ servidor: clube, jaMembro: false }),
    entrarConvite: async () => ({ servidor: clube }),
  })
  await expect.poll(() => escopo.ler(useServidores).carregado).toBe(true)
  const onFechar = vi.fn()
  await mostrar(escopo, <NovoServidorDialog onFechar={onFechar} />)
  await page.getByRole('textbox').fill('meu-cla')
  await userEvent.keyboard('{Enter}')
  await botao('Entrar no servidor').click()
  await expect.poll(() => servidores.mock.calls.length).toBe(2)
  expect(onFechar).not.toHaveBeenCalled()
  lista.resolve({ servidores: [clube], equipe: false })
  await expect.poll(() => escopo.ler(useNavegacao).servidorAtual).toBe('clube')
  expect(onFechar).toHaveBeenCalledOnce()
})

function Trilho() {
  const [aberto, setAberto] = useState(false)
  return (
    <>
      <button type="button" onClick={() => setAberto(true)}>
        Adicionar
      </button>
      {aberto && <NovoServidorDialog onFechar={() => setAberto(false)} />}
    </>
  )
}

test('what is written before a new server has its message box opens no second dialog', async () => {
  const escopo = escopoDeTeste({ previaConvite: async () => ({ servidor: clube, jaMembro: true }) })
  await mostrar(escopo, <Trilho />)
  await botao('Adicionar').click()
  await page.getByRole('textbox').fill('meu-cla')
  await userEvent.keyboard('{Enter}')
  await botao('Abrir o servidor').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await userEvent.keyboard('oi gente')
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

test('requirements that failed to load are asked for again on coming back to their tab', async () => {
  const requisitosServidor = vi
    .fn(async () => ({ podeCriar: false, falta: ['Selo azul'], termos: '1' }))
    .mockRejectedValueOnce(new Error('Fora do ar.'))
  await mostrar(escopoDeTeste({ requisitosServidor }), <NovoServidorDialog onFechar={() => {}} />)
  expect(requisitosServidor).not.toHaveBeenCalled()
  await page.getByRole('tab', { name: 'Criar servidor' }).click()
  await ver('Fora do ar.')
  await page.getByRole('tab', { name: 'Entrar com convite' }).click()
  await page.getByRole('tab', { name: 'Criar servidor' }).click()
  await expect.element(page.getByRole('listitem')).toHaveTextContent('Selo azul')
})

test('a member invites without seeing the invites, and is told when copying fails', async () => {
  const criarConvite = vi.fn(async () => ({ codigo: 'AbC23dEf45', expira: 0, usos: 1 }))
  const convites = vi.fn()
  murelApp.copiar.mockResolvedValue(false)
  await mostrar(
    escopoDeTeste({ criarConvite, convites }),
    <ConviteDialog servidor={{ ...clube, souDono: false }} onFechar={() => {}} />,
  )
  await page.getByLabelText('Expira em').selectOptions('1 hora')
  await page.getByRole('textbox').fill('   ')
  await botao('Gerar convite').click()
  await ver('para 1 pessoa.')
  expect(criarConvite).toHaveBeenCalledWith('clube', { dias: 1 / 24, usos: 10 })
  await botao('Copiar link').click()
  await ver('Não consegui copiar')
  expect(convites).not.toHaveBeenCalled()
})

test('the owner takes an invite back', async () => {
  const chegada = Promise.withResolvers<void>()
  const ativos = [{ id: 'c1', inicio: 'AbC2', criadoPor: 'Bia', uses: 2, max_uses: null, expires_at: 0 }]
  const escopo = escopoDeTeste({
    convites: () => chegada.promise.then(() => ({ convites: [...ativos] })),
    revogarConvite: async () => ({ ...ativos.pop() }),
  })
  await mostrar(escopo, <ConviteDialog servidor={clube} onFechar={() => {}} />)
  const altura = () => document.querySelector<HTMLElement>('[role=dialog]')?.offsetTop
  const antes = altura()
  chegada.resolve()
  await ver('2/∞ usos')
  // Or "Revogar" would come to lie where "Gerar convite" was.
  expect(altura()).toBe(antes)
  await botao('Revogar').click()
  await expect.element(page.getByText('Convites ativos')).not.toBeInTheDocument()
})

test('deleting needs the exact name, and is not tried after a wrong authenticator code', async () => {
  const excluirServidor = vi.fn(async () => ({})).mockRejectedValueOnce(new FalhaDaApi('Não.', 403, 'exige_2fa'))
  murelApp.authAction.mockRejectedValueOnce(new Error('Código errado.')).mockResolvedValue({})
  const onFechar = vi.fn()
  await mostrar(escopoDeTeste({ excluirServidor }), <SairServidorDialog servidor={clube} onFechar={onFechar} />)
  await page.getByRole('textbox').fill('clube do cs')
  await expect.element(botao('Excluir servidor')).toBeDisabled()
  await page.getByRole('textbox').fill(' Clube do CS ')
  await botao('Excluir servidor').click()
  await ver('Confirme o código do autenticador para excluir.')
  await expect.element(botao('Excluir servidor')).toBeDisabled()

  await page.getByLabelText('Código do autenticador').fill(' 123456 ')
  await botao('Excluir servidor').click()
  await ver('Código errado.')
  expect(excluirServidor).toHaveBeenCalledOnce()
  await botao('Excluir servidor').click()
  await expect.poll(() => onFechar).toHaveBeenCalled()
  expect(murelApp.authAction).toHaveBeenLastCalledWith('https://murel.exemplo', 'mfa/step-up', { code: '123456' })
})

test('a picture that the service could not send comes by itself', async () => {
  const tela = new OffscreenCanvas(1, 1)
  tela.getContext('2d')
  const imagemServidor = vi.fn(() => tela.convertToBlob()).mockRejectedValueOnce(new FalhaDaApi('Reiniciando.', 503))
  const icone = <IconeServidor servidor={{ ...clube, iconeId: 'i0' }} />
  const { container } = await mostrar(escopoDeTeste({ imagemServidor }), icone)
  await expect.poll(() => container.querySelector('img'), { timeout: 10_000 }).not.toBeNull()
})

test('a picture that is none leaves the initials and is asked for again; a real one is fetched once', async () => {
  const tela = new OffscreenCanvas(1, 1)
  tela.getContext('2d')
  const imagemServidor = vi.fn(() => tela.convertToBlob()).mockResolvedValueOnce(new Blob(['<html>']))
  const soltou = vi.spyOn(URL, 'revokeObjectURL')
  const escopo = escopoDeTeste({ imagemServidor })
  const icone = <IconeServidor servidor={{ ...clube, iconeId: 'i1' }} />
  await mostrar(escopo, icone)
  await expect.poll(() => soltou).toHaveBeenCalled()
  expect(document.querySelector('.icone-servidor')).toHaveAttribute('data-letras', 'CD')

  const { container } = await mostrar(
    escopo,
    <>
      {icone}
      {icone}
    </>,
  )
  await expect.poll(() => container.querySelectorAll('img').length).toBe(2)
  expect(imagemServidor).toHaveBeenCalledTimes(2)
})
