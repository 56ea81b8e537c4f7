import { expect, onTestFinished, test } from 'vitest'
import { inventarPartida } from '../../jogos/lol/partida.ts'
import { escrever } from '../exemplo/conversa.ts'
import { abrirExemplo } from '../exemplo/index.ts'
import type { Morador } from '../exemplo/morador.ts'
import { abrirDm } from '../exemplo/privado.ts'
import { relogio } from '../relogio.ts'

const BATIDA_MS = 30_000

async function abrir() {
  const mundo = await abrirExemplo()
  onTestFinished(mundo.servico.fechar)
  const ler = (quem: Morador, desde: number) => quem.fazer(`GET /atividade?desde=${desde}&dia=2026-03-09`)
  return { ...mundo, ler }
}

test('heartbeats, messages and matches make the day; a silence counts for nothing', async () => {
  const { servico, pessoas, ler } = await abrir()
  const { igor, lia, ana } = pessoas
  relogio.adiantar(BATIDA_MS)
  const desde = relogio.agora()
  const fases = ['No lobby', 'Seleção de campeões', 'Em partida']
  // Four minutes less a little, so that the test's own time rounds to nothing.
  for (let i = 0; i < 8; i++) {
    await igor.aparecer({ voice: 'papo', jogo: fases[i % 3], jogoId: 'lol' })
    await lia.aparecer({ voice: i < 3 ? 'papo' : 'musica' })
    relogio.adiantar(BATIDA_MS - 1000)
  }
  relogio.adiantar(3_600_000)
  await igor.aparecer({ voice: null, jogo: null, jogoId: null })
  await escrever(igor, 'geral', 'gg')
  await escrever(igor, await abrirDm(igor, ana), 'bora?')
  servico.pecas.jogos.guardar(igor.id, { riotId: 'igor#BR1' })
  for (const inicio of [desde - 1, desde]) {
    servico.pecas.riot.guardar(inventarPartida({ riotId: 'igor#BR1', semente: inicio % 2, inicio }), 'publicada')
  }

  const { hoje, murel, steam } = await ler(igor, desde)
  expect(hoje).toMatchObject({
    voz: { minutos: 4, canais: [{ canal: 'papo', minutos: 4 }] },
    jogos: [{ jogo: 'League of Legends', minutos: 4 }],
    com: [{ quem: lia.id, minutos: 2 }],
    mensagens: { servidor: 1, privado: 1 },
    lol: { partidas: 1 },
  })
  expect(murel).toHaveLength(2)
  expect(steam.vinculada).toBe(false)
  // Seen from the next day, it is what is usual.
  expect((await ler(igor, relogio.agora())).hoje).toMatchObject({ voz: { minutos: 0 }, normal: { vozPorDia: 4 } })
})

test('a library suggests a game never played and one not owned, in a genre that its owner plays', async () => {
  const { pessoas, ler } = await abrir()
  const { sugestao, steam, largado } = await ler(pessoas.ana, 0)
  const { genero, daBiblioteca, deFora } = sugestao
  expect([daBiblioteca.generos, deFora.generos]).toEqual(Array(2).fill(expect.arrayContaining([genero])))
  expect(JSON.stringify(steam.topo)).not.toContain(daBiblioteca.nome)
  expect(largado).toEqual({ jogo: 'Vale das Capivaras', dias: 74 })
})

test('an account that isn’t proven is seen by its owner alone', async () => {
  const { ana, gui } = (await abrir()).pessoas
  expect((await gui.fazer('GET /jogos/minhas'))['pubg']).toMatchObject({ apelido: 'GuizaoBR' })
  expect(await ana.fazer(`GET /jogos/perfil/${gui.id}`)).not.toHaveProperty('pubg')
})
