/*
 * Narrows the catalogue by game, search and state, then splits it into what is locked and what is
 * unlocked. The option lists also supply the types of `Filtro`, which holds the chosen state
 * itself, so `filtrar` calls its `passa` without a lookup.
 */
import type { Conquista } from '#comum/tipos/conquistas.ts'
import { semAcento } from '../pagina/busca.ts'
import { eTopo, nomeDoJogo } from './textos.ts'

export const JOGOS = [
  { id: 'todas', rotulo: 'Todas' },
  { id: 'cs2', rotulo: 'CS2' },
  { id: 'lol', rotulo: 'League' },
  { id: 'gc', rotulo: 'Gamers Club' },
  { id: 'faceit', rotulo: 'FACEIT' },
  { id: 'valorant', rotulo: 'Valorant' },
  { id: 'murel', rotulo: 'Murel' },
] as const

const RAROS = new Set(['lendario', 'mitico', 'beyond', 'unbound'])

export const ESTADOS = [
  { id: 'todas', rotulo: 'Todas', passa: () => true },
  { id: 'faltam', rotulo: 'Bloqueadas', passa: (c: Conquista) => !c.desbloqueada },
  { id: 'minhas', rotulo: 'Desbloqueadas', passa: (c: Conquista) => c.desbloqueada },
  { id: 'raras', rotulo: 'Raras', passa: (c: Conquista) => RAROS.has(c.raridade) },
  { id: 'beyond', rotulo: 'BEYOND', passa: (c: Conquista) => eTopo(c.raridade) },
] as const

export interface Filtro {
  jogo: (typeof JOGOS)[number]['id']
  estado: (typeof ESTADOS)[number]
  busca: string
}

export const SEM_FILTRO: Filtro = { jogo: 'todas', estado: ESTADOS[0], busca: '' }

export const ehOculta = (c: Conquista): boolean => Boolean(c.secreta && !c.desbloqueada)

/**
 * A hidden achievement never matches, or a search could give its name away. `termo` must already
 * have gone through `semAcento`, like the text it is sought in.
 */
const achada = (c: Conquista, termo: string) =>
  !ehOculta(c) && semAcento(`${c.nome} ${c.descricao ?? ''} ${nomeDoJogo(c.jogo)}`).includes(termo)

/** The two sections of the screen, and `doJogo`: what the state buttons count. */
export function filtrar(catalogo: readonly Conquista[], { jogo, estado, busca }: Filtro) {
  const termo = semAcento(busca.trim())
  // Taken before the state is applied, so the counts don't change with the chosen state. With an
  // empty search `achada` isn't asked, and hidden achievements stay in.
  const doJogo = catalogo.filter((c) => (jogo === 'todas' || c.jogo === jogo) && (!termo || achada(c, termo)))
  const passam = doJogo.filter(estado.passa)
  // Each `filter` makes a new array, so sorting leaves the catalogue alone. Missing progress or
  // tier counts as 0.
  return {
    doJogo,
    emAndamento: passam
      .filter((c) => !c.desbloqueada)
      .sort((a, b) => (b.progresso?.pct ?? 0) - (a.progresso?.pct ?? 0)),
    desbloqueadas: passam.filter((c) => c.desbloqueada).sort((a, b) => (b.tier ?? 0) - (a.tier ?? 0)),
  }
}
