import { Hono } from 'hono'
import * as v from 'valibot'
import type { Pecas } from '../pecas.ts'
import { corpo } from '../recusa.ts'

const texto = (maior: number) => v.optional(v.nullable(v.pipe(v.string(), v.maxLength(maior))))
/** In letters of JSON. What is nested deeper than these allow can't be read back by SQLite, nor then by anybody. */
const MAIOR_REGISTRO = 1000
const curto = <const F extends v.GenericSchema>(forma: F) =>
  v.nullable(
    v.pipe(
      forma,
      v.check((dito) => JSON.stringify(dito).length <= MAIOR_REGISTRO),
    ),
  )
const opcional = v.optional(curto(v.record(v.string(), v.unknown())))
/** Spotify's titles have no largest length, so they are cut and not refused. */
const daMusica = v.pipe(
  v.string(),
  v.transform((dito) => dito.slice(0, 200)),
)

const EFEITO_DA_EQUIPE = 'rengar'

const batida = v.strictObject({
  avatar: texto(6000),
  status: texto(60),
  voice: texto(200),
  steamId: texto(40),
  jogo: texto(200),
  jogoId: texto(60),
  roblox: curto(v.objectWithRest({ nome: texto(80) }, v.unknown())),
  squad: v.nullable(
    v.strictObject({
      jogo: v.pipe(v.string(), v.maxLength(60)),
      recado: v.nullable(v.pipe(v.string(), v.maxLength(60))),
      ate: v.number(),
    }),
  ),
  apelido: texto(32),
  cor: texto(20),
  bio: texto(140),
  capa: texto(60),
  spotify: v.optional(curto(v.objectWithRest({ name: daMusica, artist: v.optional(daMusica) }, v.unknown()))),
  presenca: v.optional(v.picklist(['disponivel', 'ausente', 'ocupado', 'dormindo'])),
  efeito: texto(60),
  efeitoOpcoes: opcional,
  nomeEstilo: opcional,
})

/** Heartbeats in, the list of people out. */
export function rotasDePresenca({ sessoes, perfis, presenca, conquistas }: Pecas) {
  return new Hono()
    .post('/presence', async (c) => {
      const { conta, sessao } = sessoes.quem(c)
      const dito = await corpo(c, batida)
      const { voice, steamId, jogo, jogoId, roblox, squad, spotify } = dito
      const agora = { voice, steamId, jogo, jogoId, roblox, squad, spotify }
      // What is not said stays as it was; what is null is over.
      const ditos = Object.fromEntries(Object.entries(agora).filter(([, valor]) => valor !== undefined))
      presenca.bater(conta.id, sessao.id, ditos)
      // As if it hadn't been said: the effect that they had stays.
      if (dito.efeito === EFEITO_DA_EQUIPE && conta.papel !== 'admin') delete dito.efeito
      return c.json({
        perfil: perfis.ouvir(conta.id, sessao.id, dito),
        conquistas: conquistas.bater(conta.id, presenca.jogoDe(conta.id)),
      })
    })
    .get('/presence', (c) => c.json({ users: presenca.lista(sessoes.quem(c).conta.id) }))
}
