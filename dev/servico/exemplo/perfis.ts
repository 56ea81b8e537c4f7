/*
 * Fills the accounts of the example with what their cards show: hours and records by game, paid
 * plans and cover pictures. The careers and plans are written straight into the service's own
 * parts, while covers go through its HTTP routes as an app's would. `perfis` works on a world that
 * `fundar` has already peopled.
 */
import { COM_HORAS, type ComHoras } from '../conquistas/requisitos.ts'
import type { RegistrosDeJogo } from '../jogos/registros.ts'
import { OUTROS_JOGOS, VALORANT } from './fichas.ts'
import type { Morador } from './morador.ts'
import type { Mundo } from './mundo.ts'
import { paisagem } from './pintura.ts'

const HORA_MS = 3_600_000

/** Gives somebody a past in games; they have seen what it unlocked. */
export function darCarreira(
  { id, servico }: Pick<Morador, 'id' | 'servico'>,
  horas: Partial<Record<ComHoras, number>>,
  registros: RegistrosDeJogo = {},
): void {
  const { jogos, conquistas } = servico.pecas
  jogos.guardar(id, registros)
  // A game left out of `horas` counts as zero; Ana's 231 hours of cs2 become 831,600,000 ms.
  for (const jogo of COM_HORAS) conquistas.somarTempo(id, jogo, (horas[jogo] ?? 0) * HORA_MS)
  // Has to come last: what counts as new is read from the collection after the records and the
  // hours are in.
  conquistas.marcarVistas(id, conquistas.colecao(id).novas ?? [])
}

/**
 * Uploads a painted cover and then wears it. The id that the upload answers goes into the
 * heartbeat through `aparecer`, so this also puts the person online and keeps them there.
 */
export async function darCapa(morador: Morador, matiz: number): Promise<void> {
  const resposta = await morador.ir('POST /perfil/capa', {
    body: paisagem(660, 220, matiz),
    headers: { 'content-type': 'image/png' },
  })
  const { id } = (await resposta.json()) as { id: string }
  await morador.aparecer({ capa: id })
}

/**
 * The wins, losses and rate are the same for everyone and must agree: 66 of 120 matches is 55%.
 */
const fila = (tier: string, divisao: string, pontos: number) => ({
  tier,
  divisao,
  pontos,
  vitorias: 66,
  derrotas: 54,
  taxa: 55,
})

/** Bia's card has everything, Caio has gone beyond, Ana is halfway up most ladders, and Lia's card is empty. */
export async function perfis({ servico, pessoas: { ana, bia, caio, duda, enzo, fe, gui, helo } }: Mundo) {
  darCarreira(
    ana,
    { murel: 214, cs2: 231, lol: 31, valorant: 12 },
    { rating: 14_320, faceit: { nivel: 8, elo: 1612 }, gc: { nivel: 18, apelido: 'anaribeiro' } },
  )
  // `OUTROS_JOGOS` is spread first, so a key written after it wins over the same key inside it.
  darCarreira(
    bia,
    { murel: 812, cs2: 120, lol: 305, valorant: 420, robrun: 41 },
    {
      ...OUTROS_JOGOS,
      valorant: VALORANT,
      rating: 12_345,
      faceit: { nivel: 6, elo: 1284 },
      riotId: 'biazinha#BR1',
      elo: { soloq: fila('DIAMOND', 'IV', 42), flex: fila('EMERALD', 'I', 77) },
      twitch: { login: 'bia_do_murel', nome: 'Bia' },
    },
  )
  darCarreira(
    caio,
    { murel: 430, cs2: 1210 },
    {
      rating: 27_480,
      faceit: { nivel: 10, elo: 3104, posicao: 612 },
      gc: { nivel: 20, apelido: 'caiozera', posicao: 64 },
    },
  )
  darCarreira(duda, { murel: 64, cs2: 88 }, { rating: 7005, gc: { nivel: 9, id: 1009 } })
  darCarreira(
    enzo,
    { murel: 120, lol: 140 },
    { riotId: 'EnzoDaSelva#GANK', elo: { soloq: fila('PLATINUM', 'II', 18) } },
  )
  darCarreira(fe, { murel: 8, lol: 4 }, { riotId: 'fefe#2002', elo: { semRanqueada: true } })
  darCarreira(
    gui,
    { murel: 30, valorant: 40 },
    { valorant: { tier: 'GOLD', divisao: 3, rr: 81, riotId: 'guizao#777' } },
  )
  darCarreira(helo, { murel: 1620 })
  // The price is in hundredths: 24,990 is 249.90.
  servico.pecas.planos.somar({ conta: bia.id, sku: 'murel-pro', periodo: 'anual', centavos: 24_990 })
  servico.pecas.planos.somar({ conta: caio.id, sku: 'murel-plus', periodo: 'anual', centavos: 14_990 })
  await Promise.all([darCapa(bia, 290), darCapa(helo, 240)])
}
