import { Suspense } from 'react'
import * as v from 'valibot'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { filaDeDenuncias } from '#comum/tipos/denuncias.ts'
import { FalhaDaApi } from '../../lib/api/operacoes.ts'
import { murelApp } from '../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import { abrirDenuncia, denunciarConta } from './abrirDenuncia.ts'
import { DenunciaHost } from './DenunciaHost.tsx'
import { FilaDenuncias } from './FilaDenuncias.tsx'

const botao = (name: string) => page.getByRole('button', { name, exact: true }).last()

test('the same target keeps the form and another starts anew; an account is reported without a room, then blocked', async () => {
  const api = { denunciar: vi.fn(async () => ({})), bloquear: vi.fn() }
  await mostrar(
    escopoDeTeste(api),
    <Suspense>
      <DenunciaHost />
    </Suspense>,
  )
  const mensagem = () => abrirDenuncia({ alvo: 'message', id: 'm1', sala: 'geral', conta: 'gui', nome: 'Gui' })
  mensagem()
  await page.getByLabelText('Spam').click()
  mensagem()
  await expect.element(botao('Enviar denúncia')).toBeEnabled()
  denunciarConta('gui', 'Gui')
  await expect.element(botao('Enviar denúncia')).toBeDisabled()

  await page.getByLabelText('Outro conteúdo ilegal').click()
  await page.getByLabelText('Detalhes (opcional)').fill('   ')
  await botao('Enviar denúncia').click()
  await expect.element(page.getByText('Recebemos. A equipe do Murel vai analisar.')).toBeVisible()
  expect(api.denunciar).toHaveBeenCalledWith({ alvo: 'user', id: 'gui', motivo: 'conteudo_ilegal', detalhes: '' })
  await botao('Bloquear Gui').click()
  expect(api.bloquear).toHaveBeenCalledWith('gui')
})

test('a decision asks for the code once, and keeps its reason and options through failures', async () => {
  const mensagem = { anexo: { exibir: false } }
  const denuncias = [{ id: 'd1', prioridade: 0, alvo: 'message', categoria: 'conteudo_sexual_menor', mensagem }]
  const decidirDenuncia = vi
    .fn(async () => ({}))
    .mockRejectedValueOnce(new FalhaDaApi('Código.', 403, 'exige_2fa'))
    .mockRejectedValueOnce(new Error('Caiu.'))
  const filaDenuncias = async () => v.parse(filaDeDenuncias, { denuncias })
  await mostrar(escopoDeTeste({ filaDenuncias, decidirDenuncia }), <FilaDenuncias />)
  await botao('Encaminhar às autoridades').click()
  expect(page.getByText('Ver anexo').length).toBe(0)

  await page.getByLabelText('Motivo (fica registrado)').fill(` ${'🚩'.repeat(9)} `)
  await expect.element(botao('Encaminhar')).toBeDisabled()
  const motivo = '🚩'.repeat(10)
  await page.getByLabelText('Motivo (fica registrado)').fill(motivo)
  await botao('Encaminhar').click()
  await page.getByLabelText('Código do autenticador').fill('123456')
  await botao('Encaminhar').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Caiu.')
  await botao('Encaminhar').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  expect(murelApp.authAction).toHaveBeenCalledOnce()
  expect(decidirDenuncia).toHaveBeenLastCalledWith('d1', {
    decisao: 'encaminhada',
    motivo,
    apagar: true,
    suspender: true,
  })
})

test.each([
  ['autolesao', false],
  ['intimo_nao_consentido', true],
])('an urgent report of %s proposes to suspend: %s', async (categoria, suspende) => {
  const denuncias = [{ id: 'd1', prioridade: 0, alvo: 'user', categoria }]
  await mostrar(
    escopoDeTeste({ filaDenuncias: async () => v.parse(filaDeDenuncias, { denuncias }) }),
    <FilaDenuncias />,
  )
  await botao('Procedente').click()
  expect(page.getByRole('checkbox', { name: /^Suspender/ }).element()).toHaveProperty('checked', suspende)
})

test('a report that somebody else has decided leaves the queue with its dialog', async () => {
  const filaDenuncias = vi
    .fn(async () => v.parse(filaDeDenuncias, { denuncias: [] }))
    .mockResolvedValueOnce(v.parse(filaDeDenuncias, { denuncias: [{ id: 'd1', alvo: 'user' }] }))
  const decidirDenuncia = async () => Promise.reject(new Error('Esta denúncia já foi decidida.'))
  await mostrar(escopoDeTeste({ filaDenuncias, decidirDenuncia }), <FilaDenuncias />)
  await botao('Improcedente').click()
  await page.getByLabelText('Motivo (fica registrado)').fill('Não tem nada demais.')
  await botao('Improcedente').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Esta denúncia já foi decidida.')
  await botao('Cancelar').click()
  await expect.element(page.getByText('Nenhuma denúncia esperando. Bom sinal.')).toBeVisible()
})

test('a reported picture that would fill the memory can only be downloaded', async () => {
  const anexo = { exibir: true, mime: 'image/gif', nome: 'cor.gif' }
  const denuncias = [{ id: 'd1', prioridade: 0, alvo: 'message', categoria: 'spam', mensagem: { anexo } }]
  // 20,000 × 20,000, of which nothing is filled.
  const enorme = new Blob(['GIF89a N N\0\0\0,', new Uint8Array(9)])
  const filaDenuncias = async () => v.parse(filaDeDenuncias, { denuncias })
  await mostrar(escopoDeTeste({ filaDenuncias, anexoDaDenuncia: async () => enorme }), <FilaDenuncias />)
  await botao('Ver anexo: cor.gif').click()
  await expect.element(page.getByRole('link', { name: 'Baixar cor.gif' })).toBeVisible()
  expect(page.getByRole('img', { name: 'cor.gif' }).query()).toBeNull()
})
