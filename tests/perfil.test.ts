import { expect, test } from 'vitest'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import { paisagem } from '../dev/servico/exemplo/pintura.ts'
import pacote from '../package.json' with { type: 'json' }
import { abrirComo, mundoDeExemplo } from './murel.ts'

test('an edited profile reaches others, and notes that staff publish are announced', async () => {
  const { pessoas } = await mundoDeExemplo()
  const { pagina, erros } = await abrirComo(pessoas.helo, { config: { tema: 'dark' } })
  const botao = (name: string) => pagina.getByRole('button', { name, exact: true })
  const vistaPorAna = async () => {
    const users: PresenceUser[] = (await pessoas.ana.fazer('GET /presence'))['users']
    return users.find(({ name }) => name === pessoas.helo.id)
  }

  await botao('Configurações').first().click()
  const foto = { name: 'foto.png', mimeType: 'image/png', buffer: Buffer.from(paisagem(300, 200, 20)) }
  await pagina.locator('.cfg-perfil input[type=file]').first().setInputFiles(foto)
  await botao('Vampiro').click()
  await pagina.getByLabel('Conquista principal').selectOption({ index: 1 })
  await pagina.getByLabel('Apelido').fill('')
  await pagina.keyboard.type('Helô da Madruga')
  await pagina.locator('.cartao-perfil').getByRole('heading', { name: 'Helô da Madruga' }).waitFor()
  await expect.poll(vistaPorAna).toMatchObject({
    apelido: 'Helô da Madruga',
    avatar: expect.stringMatching(/^data:image\/jpeg/),
    nomeEstilo: { efeito: 'sangrando' },
    selos: [{ tipo: 'conquista' }],
  })
  expect(erros).toEqual([])

  await botao('Sobre').click()
  await pagina.getByLabel('Código do autenticador').fill(pessoas.helo.codigo())
  await botao('Confirmar').click()
  await botao(`Publicar a ${pacote.version}`).click()
  await pagina.getByText('Nenhum rascunho esperando.').waitFor()
  await pagina.keyboard.press('Escape')
  await botao(`Novidades, versão ${pacote.version} não vista`).waitFor()
  await botao('Ver novidades').click()
  await pagina.getByRole('dialog', { name: 'Novidades do Murel' }).getByText(`Versão ${pacote.version}`).waitFor()
  await pagina.keyboard.press('Escape')
  await botao('Novidades').waitFor()
})
