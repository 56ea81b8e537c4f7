import { expect, test } from 'vitest'
import type { Evento } from '#comum/tipos/eventos.ts'
import { relogio } from '../dev/servico/relogio.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

test('an event is made in local time, its wait list moves up, and at its hour it leads into the room', async () => {
  const { pessoas, servidores } = await mundoDeExemplo()
  const { ana, bia, caio } = pessoas
  const { pagina, erros } = await abrirComo(ana, { env: { TZ: 'America/Sao_Paulo' } })
  const clicar = (name: string | RegExp) => pagina.getByRole('button', { name }).last().click()
  await clicar(/^Servidor Clube do CS/)
  await clicar(/^Eventos/)
  await clicar('Criar evento')
  const dia = new Date(Date.now() + 3 * 86_400_000).toISOString().slice(0, 10)
  await pagina.getByLabel('Nome do evento').fill('Noite de duplas')
  await pagina.getByLabel('Dia', { exact: true }).fill(dia)
  await pagina.getByLabel('Hora', { exact: true }).fill('22:00')
  await pagina.getByRole('dialog').getByLabel('Sala de voz').selectOption({ label: 'Resenha' })
  await pagina.getByLabel('Vagas').fill('2')
  await clicar('Criar evento')
  await pagina.getByText('Evento criado. O cartão já está no chat.').waitFor()
  await pagina.keyboard.press('Escape')

  const lista = `/servers/${servidores.clube.id}/eventos`
  const { id, inicio }: Evento = (await ana.fazer(`GET ${lista}`))['eventos'].at(-1)
  expect(inicio).toBe(Date.parse(`${dia}T22:00-03:00`))
  const cartao = pagina.getByRole('log').getByRole('article', { name: 'Noite de duplas' })
  for (const quem of [bia, caio]) await quem.fazer(`POST ${lista}/${id}/presenca`, { resposta: 'vou' })
  await cartao.getByRole('button', { name: 'Entrar na espera' }).click()
  await cartao.getByText('2 vão de 2 vagas · 1 na espera').waitFor()
  await bia.fazer(`POST ${lista}/${id}/presenca`, { resposta: null })
  await cartao.getByRole('button', { name: '✓ Vou' }).waitFor()

  relogio.adiantar(inicio - relogio.agora() - 15 * 60_000)
  relogio.adiantar(15 * 60_000)
  await pagina.getByText('Agora: Noite de duplas').waitFor()
  await pagina.getByText(`"Noite de duplas" começa em 15 min! @${caio.nome} @${ana.nome}`).waitFor()
  await cartao.getByRole('button', { name: 'Entrar na sala' }).click()
  await pagina.locator('.chamada').waitFor()
  expect(erros).toEqual([])
})
