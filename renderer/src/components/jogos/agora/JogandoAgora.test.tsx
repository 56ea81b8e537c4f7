import { expect, test } from 'vitest'
import { noServidor } from '../../../teste/servidor.ts'
import { mostrar } from '../../../teste/tela.tsx'
import JogandoAgora from './JogandoAgora.tsx'

const pessoa = (name: string, resto: object) => ({ name, nome: name, online: true, ...resto })
const squad = (minutos: number) => ({ jogo: 'cod', recado: 'falta 1', ate: Date.now() + minutos * 60_000 })
const roblox = { placeId: '1', jobId: 'a' }

test('the board groups who is online by game, in its own order, and follows them', async () => {
  const { escopo, mudar } = await noServidor({
    users: [
      pessoa('novo', { jogoId: 'xadrez' }),
      pessoa('musica', { game: 'Paciência', squad: squad(-1) }),
      pessoa('bia', { jogoId: 'pubg', squad: squad(30), roblox }),
      pessoa('ana', { jogoId: 'robrun', roblox }),
      pessoa('robo', { jogoId: 'lol', bot: true }),
      pessoa('fora', { jogoId: 'cs2', online: false, squad: squad(30) }),
    ],
  })
  const tela = await mostrar(escopo, <JogandoAgora />)
  const titulos = () =>
    tela
      .getByRole('heading', { level: 3 })
      .elements()
      .map((h) => h.textContent)
  await expect.element(tela.getByText('4 pessoas em 4 jogos · 1 procurando squad')).toBeVisible()
  expect(titulos()).toEqual(['Procurando squad', 'RRROB RUN 1', 'PGPUBG 1', '•Outros jogos 1', '•Outros jogos 1'])
  await expect.element(tela.getByText('Call of Duty “falta 1”')).toBeVisible()
  // Nobody joins their own server.
  expect(tela.getByRole('button', { name: 'Entrar no servidor' }).elements()).toHaveLength(1)

  mudar({ users: [pessoa('ana', {})] })
  await expect.element(tela.getByText('Ninguém jogando agora')).toBeVisible()
  expect(titulos()).toEqual(['Procurando squad'])
})
