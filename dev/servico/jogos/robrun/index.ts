/*
 * Shows people their own Robrun record, lets them change its counters, and makes the shorter
 * summary for their card. Both routes take the account from the session and answer with the full
 * record, so a change comes back with its result. That record is put together at each request from
 * the stored records, as the summary plus Steam hours and history.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import { MAIOR_NOTA, type RegistroRobrun } from '#comum/robrun/contadores.ts'
import { limparDadosRobrun } from '#comum/robrun/painel.ts'
import type { Robrun } from '#comum/tipos/ranques.ts'
import { JOGOS_DA_STEAM } from '../../../fora/steam/catalogo.ts'
import type { Pecas } from '../../pecas.ts'
import { corpo } from '../../recusa.ts'
import { aplicarAcao, ZERADO } from './contador.ts'

/**
 * Undefined if the catalogue has no game of this name; no library entry then matches, and the
 * Steam hours come out as null.
 */
const APPID_DO_ROBRUN = JOGOS_DA_STEAM.find(({ nome }) => nome === 'ROB RUN')?.appid
const JOGANDO_NA_STEAM = 2318

const INVALIDO = 'Use números inteiros, de até 15 dígitos.'
/**
 * Negative numbers pass, because `somar` may also take away; `total` is what refuses them.
 */
const parcela = v.pipe(v.number(INVALIDO), v.safeInteger(INVALIDO))
const total = v.pipe(parcela, v.minValue(0, 'Um total não pode ser negativo.'))
const talvezParcela = v.exactOptional(parcela)

/**
 * Strict objects refuse extra keys, so `somar` can't carry `partidas`.
 */
const acao = v.variant('tipo', [
  v.strictObject({ tipo: v.literal('zerar') }),
  v.strictObject({
    tipo: v.literal('somar'),
    dinheiro: talvezParcela,
    kills: talvezParcela,
    mortes: talvezParcela,
    saques: talvezParcela,
  }),
  v.strictObject({
    tipo: v.literal('definir'),
    dinheiro: total,
    kills: total,
    mortes: total,
    saques: total,
    partidas: total,
  }),
  v.strictObject({
    tipo: v.literal('partida'),
    dinheiro: total,
    kills: total,
    mortes: total,
    extraiu: v.boolean(),
    papel: v.literal('criminoso'),
    nota: v.pipe(v.string(), v.maxLength(MAIOR_NOTA)),
    automatico: v.boolean(),
  }),
])

type Fontes = Pick<Pecas, 'jogos' | 'pessoas' | 'conquistas'>

/** What somebody's card shows. */
export function resumoRobrun({ jogos, pessoas, conquistas }: Fontes, conta: string): Robrun {
  const { robrun, steamName } = jogos.ler(conta)
  const { ultimo: _, horasSteam: __, ...numeros } = limparDadosRobrun(robrun)
  // Rounds to one decimal: 1.26 hours become 1.3.
  const horasMurel = Math.round(10 * conquistas.horasDe(conta).robrun) / 10
  return { ...numeros, horasMurel, apelido: steamName ?? pessoas.nome(conta) }
}

/** All of one's own record. Somebody who never played has one too, of zeros. */
export function registroRobrunDe(fontes: Fontes, conta: string): RegistroRobrun {
  const { robrun, steamName, biblioteca = [] } = fontes.jogos.ler(conta)
  // No Steam name, a private library and a library without the game all end as null hours, which
  // differs from owning it with 0 hours.
  const naSteam =
    steamName && biblioteca !== 'privada' ? biblioteca.find(({ appid }) => appid === APPID_DO_ROBRUN) : null
  return {
    ...resumoRobrun(fontes, conta),
    vinculada: Boolean(steamName),
    onlineNaSteam: JOGANDO_NA_STEAM,
    steam: { horasSteam: naSteam?.horas ?? null, horasRecentes: naSteam?.horasRecentes ?? 0 },
    historico: robrun?.historico ?? [],
  }
}

export function rotasDoRobrun(pecas: Pecas) {
  const { sessoes, jogos } = pecas
  return new Hono()
    .get('/painel', (c) => c.json(registroRobrunDe(pecas, sessoes.quem(c).conta.id)))
    .post('/contador', async (c) => {
      const eu = sessoes.quem(c).conta.id
      const pedida = await corpo(c, acao)
      // Stored counters may be partial; the zeros beneath them keep a missing one from turning the
      // sum into NaN. The body is awaited beforehand, so nothing can come between reading the
      // record and writing it.
      jogos.guardar(eu, { robrun: aplicarAcao({ ...ZERADO, ...jogos.ler(eu).robrun }, pedida) })
      return c.json(registroRobrunDe(pecas, eu))
    })
}
