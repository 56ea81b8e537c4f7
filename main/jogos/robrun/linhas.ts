// The lines of the game's log that tell of a run.

export type EventoDoLog =
  | { tipo: 'entrou'; sala: string }
  | { tipo: 'init-estado'; estado: string }
  /** The role that the player will have in the next room. */
  | { tipo: 'init-papel'; papel: string }
  | { tipo: 'papel'; de: string; para: string }
  | { tipo: 'estado'; de: string; para: string }
  | { tipo: 'grupo'; emGrupo: boolean }
  | { tipo: 'fechou' }
  /** A sale, or cash picked up. The log never tells how much. */
  | { tipo: 'dinheiro'; alvo: string; fonte: string }
  | { tipo: 'item'; alvo: string }

/**
 * These sources mean money whatever the target is called.
 */
const FONTES_DE_DINHEIRO = new Set(['BuyerCashLootPointTargetProvider', 'TaxCashPileTargetProvider'])
const FONTES_DE_ITEM = new Set([
  'LootNodeTargetProvider',
  'LootObjectTargetProvider',
  'ContainerTargetProvider',
  'PlotContainerTargetProvider',
  'CarTrunkTargetProvider',
  'BuildingCargoTargetProvider',
])

/**
 * Money is tested first, so a target with "cashbox" in its name counts as money even from a source
 * in neither set, such as DoorTargetProvider. Ammunition is kept out of the items only.
 */
function usou(alvo: string, fonte: string): EventoDoLog | null {
  if (FONTES_DE_DINHEIRO.has(fonte) || /cashbox/i.test(alvo)) return { tipo: 'dinheiro', alvo, fonte }
  return FONTES_DE_ITEM.has(fonte) && !/ammunition/i.test(alvo) ? { tipo: 'item', alvo } : null
}

/**
 * Tried from the top, and the first match decides. The patterns are tied to the start of the line,
 * so the same words further in, as in a chat message, don't count. Roles are put in lower case
 * while states keep theirs, and the run reader compares them in that form: "hubber", but "Dead".
 */
const PADROES: [RegExp, (primeiro: string, segundo: string) => EventoDoLog | null][] = [
  [/^\[EOS\] battle-([0-9a-f]+) - Successfully joined room\./i, (sala) => ({ tipo: 'entrou', sala })],
  [/^\[Info\] Init state: (\w+)/, (estado) => ({ tipo: 'init-estado', estado })],
  [/^\[Info\] Init role: (\w+)/, (papel) => ({ tipo: 'init-papel', papel: papel.toLowerCase() })],
  [
    /^\[Info\] Role changed: (\w+) -> (\w+)/,
    (de, para) => ({ tipo: 'papel', de: de.toLowerCase(), para: para.toLowerCase() }),
  ],
  [/^\[Info\] Change state: (\w+) -> (\w+)/, (de, para) => ({ tipo: 'estado', de, para })],
  [/^\[Info\] Has party changed: (true|false)/i, (tem) => ({ tipo: 'grupo', emGrupo: tem.toLowerCase() === 'true' })],
  [/^\[Info\] Game\.Quit/, () => ({ tipo: 'fechou' })],
  [/^\[Info\] Use target: (\S+) via (\w+)/, usou],
]

export function lerLinha(linha: string): EventoDoLog | null {
  // This also takes off the carriage return that splitting at line feeds leaves behind.
  const texto = linha.trim()
  if (!texto.startsWith('[')) return null
  for (const [padrao, evento] of PADROES) {
    const achado = padrao.exec(texto)
    // A pattern without groups, such as the one for Game.Quit, gets empty strings. A null from
    // usou ends the search too.
    if (achado) return evento(achado[1] ?? '', achado[2] ?? '')
  }
  return null
}
