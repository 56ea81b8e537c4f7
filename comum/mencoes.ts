/** A stretch of a message that names somebody: from the "@" to the end of the label, in UTF-16 units. */
export interface Mencao {
  /** An account id, or "everyone". */
  id: string
  start: number
  end: number
}

export interface Candidato {
  id: string
  label: string
}

/** A person as member lists give them; the first name that is set is the one people write. */
export interface Mencionavel {
  name?: string | undefined
  id?: string | undefined
  exibicao?: string | undefined
  apelido?: string | undefined
  displayName?: string | undefined
  nome?: string | undefined
}

export const TODOS: Candidato = { id: 'everyone', label: 'everyone' }

/** Labels that differ only in case or width are the same name. */
const keyOf = (label: string) => label.normalize('NFKC').toLowerCase()

/** Who can be mentioned. A name that two people share means neither of them. */
export function mentionCandidates(membros: readonly Mencionavel[]): Candidato[] {
  const porNome = new Map<string, Candidato | 'de dois'>([[TODOS.label, TODOS]])
  for (const { name, id = '', exibicao, apelido, displayName, nome } of membros) {
    const conta = name || id
    const label = (exibicao || apelido || displayName || nome || conta).trim()
    const key = keyOf(label)
    if (!conta || !label || /[\r\n@]/.test(label) || key === TODOS.label) continue
    const outro = porNome.get(key)
    if (!outro) porNome.set(key, { id: conta, label })
    else if (outro !== 'de dois' && outro.id !== conta) porNome.set(key, 'de dois')
  }
  return [...porNome.values()].filter((candidato) => candidato !== 'de dois')
}

const LINK_OU_ARROBA = /https?:\/\/[^\s<]*|@/gi

/** The people whom a text names, in its order. An "@" inside a link, an address or a longer word names nobody. */
export function resolveMentions(texto: string, membros: readonly Mencionavel[]): Mencao[] {
  if (!texto.includes('@')) return []
  const candidatos = mentionCandidates(membros)
  const porNome = new Map(candidatos.map((candidato) => [candidato.label.toLowerCase(), candidato]))
  // Looked up by length: an expression of all names takes a second with thousands of people, and has a largest size.
  const tamanhos = [...new Set(candidatos.map(({ label }) => label.length))].sort((a, b) => b - a)

  function quemEm(inicio: number): Candidato | undefined {
    for (const tamanho of tamanhos) {
      const candidato = porNome.get(texto.slice(inicio, inicio + tamanho).toLowerCase())
      if (candidato) return candidato
    }
    return undefined
  }

  const mencoes: Mencao[] = []
  for (const { 0: achado, index: start } of texto.matchAll(LINK_OU_ARROBA)) {
    const candidato = achado === '@' && quemEm(start + 1)
    if (!candidato) continue
    const end = start + 1 + candidato.label.length
    if (/[\p{L}\p{N}_@./:-]$/u.test(texto.slice(0, start)) || /^[\p{L}\p{N}_-]/u.test(texto.slice(end))) continue
    mencoes.push({ id: candidato.id, start, end })
  }
  return mencoes
}

/** What is being typed after an "@": from the "@" to the caret. */
export interface BuscaDeMencao {
  start: number
  end: number
  query: string
}

/** It may hold spaces, as names do. */
const ANTES_DO_CURSOR = /(?<=^|[\s(])@([^\n@]{0,32})$/u

export function mentionQuery(texto: string, caret: number): BuscaDeMencao | null {
  const achado = ANTES_DO_CURSOR.exec(texto.slice(0, caret))
  return achado && { start: achado.index, end: caret, query: (achado[1] ?? '').toLowerCase() }
}

export const ehParaMim = ({ id }: Mencao, me: string): boolean => id === TODOS.id || id === me

export const mentionsMe = ({ mentions = [] }: { mentions?: readonly Mencao[] | undefined }, me: string): boolean =>
  Boolean(me) && mentions.some((mencao) => ehParaMim(mencao, me))
