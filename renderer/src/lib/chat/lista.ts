// The arithmetic of a room's list of messages.
import type { HistoryPage, Msg } from '#comum/tipos/mensagens.ts'
import { igual } from '../estado/igual.ts'

const POR_BLOCO = 40

export const idProvisorio = (clientId: string): string => `tmp-${clientId}`

const mesmas = (a: readonly Msg[], b: readonly Msg[]) => a.length === b.length && a.every((msg, i) => msg === b[i])

/** A slow answer may bring the copy from before an edit. */
const substitui = (nova: Msg, atual: Msg) => (nova.editedAt ?? 0) >= (atual.editedAt ?? 0) && !igual(nova, atual)

/**
 * Lays what the service told over the list. A message that says what it said before stays the same object, and so does
 * the list when nothing changed. At equal times the order of arrival holds, but an older page comes first.
 */
export function mesclar(
  lista: readonly Msg[],
  { messages = [], edited = [], anteriores = [] }: Partial<HistoryPage> & { anteriores?: readonly Msg[] },
  removed: ReadonlySet<string>,
): readonly Msg[] {
  const porId = new Map<string, Msg>()
  for (const msg of [...anteriores, ...lista]) porId.set(msg.id, msg)
  for (const { clientId } of [...anteriores, ...messages]) if (clientId) porId.delete(idProvisorio(clientId))
  for (const msg of messages) if (!porId.has(msg.id)) porId.set(msg.id, msg)
  for (const msg of [...messages, ...edited]) {
    const atual = porId.get(msg.id)
    if (atual && substitui(msg, atual)) porId.set(msg.id, msg)
  }
  for (const id of removed) porId.delete(id)
  const nova = [...porId.values()].sort((a, b) => a.ts - b.ts)
  return mesmas(nova, lista) ? lista : nova
}

/** A run of rows that is drawn, or skipped, as one. */
export interface Bloco {
  chave: number
  msgs: readonly Msg[]
  /** What each message's row goes by. */
  linhas: readonly string[]
}

/**
 * Cuts a list into blocks. A message stays in the block that it first got, so that its row keeps its state, and a
 * block without news stays the same object, so that a new message costs the same in a history of any length.
 */
export function criarBlocos(): (lista: readonly Msg[]) => Bloco[] {
  const chaveDe = new Map<string, number>()
  let antes = new Map<number, Bloco>()
  const linhaDe = new Map<string, string>()
  let ultimaChave = 0

  /** A sent message keeps the row that it had while it waited under another id. */
  function linha({ id, clientId }: Msg): string {
    if (clientId && !linhaDe.has(id)) linhaDe.set(id, idProvisorio(clientId))
    return linhaDe.get(id) ?? id
  }

  return (lista) => {
    const cortes = new Map<number, Msg[]>()
    let atual: { chave: number; msgs: Msg[] } | undefined
    for (const msg of lista) {
      const dela = chaveDe.get(linha(msg))
      const abre = dela === undefined ? !atual || atual.msgs.length >= POR_BLOCO : !cortes.has(dela)
      if (abre || !atual) {
        atual = { chave: dela ?? ++ultimaChave, msgs: [] }
        cortes.set(atual.chave, atual.msgs)
      }
      atual.msgs.push(msg)
      if (dela !== atual.chave) chaveDe.set(linha(msg), atual.chave)
    }
    const blocos = [...cortes].map(([chave, msgs]) => {
      const velho = antes.get(chave)
      return velho && mesmas(velho.msgs, msgs) ? velho : { chave, msgs, linhas: msgs.map(linha) }
    })
    antes = new Map(blocos.map((bloco) => [bloco.chave, bloco]))
    return blocos
  }
}
