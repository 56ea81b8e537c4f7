/*
 * Remembers in memory what each session's app last said, and makes from it the list of people that
 * an account sees. `bater` writes a session's entry; `presentes` merges the entries by account and
 * drops the silent ones on the way, so no timer is needed. `lista` then joins that with the stored
 * profile and the showcase. The map ends with the process: after a restart people are offline
 * until their apps beat again.
 */
import { nomeDoJogoSquad } from '#comum/squad.ts'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import { anotarBatida } from '../atividade/trechos.ts'
import type { Banco } from '../banco.ts'
import type { Fluxos } from '../fluxos.ts'
import { relogio } from '../relogio.ts'
import type { Salas } from '../salas.ts'
import type { Perfis } from './perfil.ts'
import { SILENCIO_MS } from './silencio.ts'
import type { AbrirVitrine } from './vitrine.ts'

/** What is true only while an app is open. */
export type Agora = Pick<PresenceUser, 'voice' | 'steamId' | 'jogo' | 'jogoId' | 'roblox' | 'squad' | 'spotify'>

interface Pessoa {
  /**
   * The account's id, under the name that the app's list uses; `nome` is the registered name.
   */
  name: string
  nome: string
  verified: number
}

/**
 * Exactly 50,000 ms is still here, 50,001 ms is gone.
 */
const calou = (vista: number) => relogio.agora() - vista > SILENCIO_MS

/** Who is here, by the heartbeats of their apps. */
export function criarPresenca(banco: Banco, fluxos: Fluxos, salas: Salas, perfis: Perfis, abrirVitrine: AbrirVitrine) {
  // By session id. Setting a key again keeps its place in a Map, so the order is that of first
  // heartbeats, not of the latest ones; a session dropped for silence comes back at the end.
  const sessoes = new Map<string, { conta: string; vista: number; agora: Agora }>()

  /** Several apps of one account show as one: what the app opened last has to say counts. */
  function presentes(): Map<string, Agora> {
    const contas = new Map<string, Agora>()
    for (const [id, { conta, vista, agora }] of sessoes) {
      if (calou(vista)) sessoes.delete(id)
      else {
        // Null must not cover what another app says: `{ jogo: 'X', voice: null }` followed by `{
        // jogo: null, voice: 'geral' }` gives game X and room geral.
        const ditos = Object.entries(agora).filter(([, valor]) => valor !== null)
        contas.set(conta, { ...contas.get(conta), ...Object.fromEntries(ditos) })
      }
    }
    return contas
  }

  const ehConversa = (sala: string) => Boolean(banco.um('SELECT 1 FROM conversa WHERE id = ?', sala))

  return {
    naSala: (sala: string) => [...presentes()].filter(([, { voice }]) => voice === sala).map(([conta]) => conta),
    /** The game that any of an account's apps sees. */
    jogoDe: (quem: string) =>
      [...sessoes.values()].find(({ conta, vista, agora }) => conta === quem && agora.jogoId && !calou(vista))?.agora
        .jogoId,
    bater(conta: string, sessao: string, dito: Agora): void {
      const antes = sessoes.get(sessao)?.agora
      // Fields missing from `dito` keep their last value. One present as undefined would erase it,
      // so the caller has to leave those out.
      const { voice, ...resto } = { ...antes, ...dito }
      // Checked at each heartbeat, also for a room carried over from before, so whoever loses
      // access drops out of the room at the next one.
      const sala = voice && salas.fala(conta, voice) ? voice : null
      sessoes.set(sessao, { conta, vista: relogio.agora(), agora: { ...resto, voice: sala } })
      // Comes after the entry is stored, so that it notes this heartbeat too, merged with the
      // account's other apps.
      anotarBatida(banco, conta, presentes().get(conta) ?? {})
      if (sala === (antes?.voice ?? null)) return
      // Both the room entered and the room left: going from one conversation to another changes
      // who is in a call in each. Server channels and null are passed over.
      for (const mudou of [sala, antes?.voice]) {
        if (mudou && ehConversa(mudou)) fluxos.avisar('conversas', salas.leitores(mudou), { t: 'lista' })
      }
    },
    /** Everybody whom an account knows. Who talks in a conversation is known to its members only. */
    lista(eu: string): PresenceUser[] {
      const vitrineDe = abrirVitrine()
      const aqui = presentes()
      const conhecidos = banco.todos<Pessoa>(
        `SELECT id AS name, nome, email IS NOT NULL AND fone IS NOT NULL AS verified
         FROM conhece JOIN conta ON id = outra WHERE conhece.conta = ? ORDER BY nome COLLATE NOCASE, id`,
        eu,
      )
      // Later spreads win: the id and registered name come after profile, apps and showcase, so
      // none of these can replace them. For somebody absent `agora` is undefined and adds nothing,
      // which is why no game shows.
      return conhecidos.map(({ verified, ...pessoa }) => {
        const agora = aqui.get(pessoa.name)
        const perfil = perfis.ler(pessoa.name)
        // A server channel shows to whoever knows the person; a conversation only to a viewer who
        // may talk in it.
        const voice = agora?.voice && (!ehConversa(agora.voice) || salas.fala(eu, agora.voice)) ? agora.voice : null
        return {
          ...perfil,
          ...agora,
          ...vitrineDe(pessoa.name),
          ...pessoa,
          squad: agora?.squad && { ...agora.squad, nome: nomeDoJogoSquad(agora.squad.jogo) },
          voice,
          verified: Boolean(verified),
          online: Boolean(agora),
          presenca: agora ? (perfil.presenca ?? 'disponivel') : 'offline',
        }
      })
    },
  }
}

export type Presenca = ReturnType<typeof criarPresenca>
