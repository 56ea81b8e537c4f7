// What Counter-Strike posts through its Game State Integration. The key (`auth`) is not part of it, so it goes no further.
import * as v from 'valibot'
import { ehRegistro, type Registro } from '../json.ts'
import { cru, marca, numero, talvez, texto } from '../limpeza.ts'

/** A list is no section, although it would pass for an object. */
const registro = v.custom<Registro>(ehRegistro)
const secao = <const C extends v.ObjectEntries>(campos: C) => talvez(v.pipe(registro, v.object(campos)))
const tabela = <const F extends v.GenericSchema>(forma: F) => talvez(v.pipe(registro, v.record(v.string(), forma)))

export const postCs2 = v.object({
  provider: secao({ steamid: texto }),
  map: secao({
    name: texto,
    mode: texto,
    phase: texto,
    /** Rounds completed. */
    round: numero,
    team_ct: secao({ score: numero }),
    team_t: secao({ score: numero }),
    round_wins: tabela(texto),
  }),
  /** Whom the game shows: after the user's death, a teammate. */
  player: secao({
    steamid: texto,
    name: texto,
    team: texto,
    state: secao({
      health: numero,
      armor: numero,
      helmet: marca,
      money: numero,
      equip_value: numero,
      flashed: numero,
      burning: numero,
      round_kills: numero,
      round_killhs: numero,
      round_totaldmg: numero,
    }),
    weapons: tabela(secao({ name: texto, type: texto, state: texto, ammo_clip: numero })),
    match_stats: secao({ kills: numero, assists: numero, deaths: numero, mvps: numero, score: numero }),
  }),
  round: secao({ phase: texto, bomb: texto, win_team: texto }),
  phase_countdowns: secao({ phase: texto, phase_ends_in: talvez(v.union([cru, v.number()])) }),
  bomb: talvez(registro),
})

export type PostCs2 = v.InferOutput<typeof postCs2>
export type MapaDoPost = NonNullable<PostCs2['map']>
export type JogadorDoPost = NonNullable<PostCs2['player']>
export type RelogioDoPost = NonNullable<PostCs2['phase_countdowns']>
