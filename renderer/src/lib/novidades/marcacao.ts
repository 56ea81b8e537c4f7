export type Pedaco = { t: 'texto' | 'negrito' | 'codigo'; v: string } | { t: 'link'; v: string; href: string }

const MARCAS = /\*\*([^*\n]{1,200})\*\*|`([^`\n]{1,120})`|\[([^\]\n]{1,120})\]\(([^)\s]{1,300})\)/g

/** An https address without credentials, on the default port of one of these hosts. */
export function linkPermitido(endereco: string, hosts: readonly string[]): boolean {
  if (!URL.canParse(endereco)) return false
  const { protocol, username, password, port, hostname } = new URL(endereco)
  return protocol === 'https:' && !username && !password && !port && hosts.includes(hostname)
}

function marcado([, negrito, codigo, rotulo = '', endereco = '']: RegExpExecArray, hosts: readonly string[]): Pedaco {
  if (negrito) return { t: 'negrito', v: negrito }
  if (codigo) return { t: 'codigo', v: codigo }
  if (!linkPermitido(endereco, hosts)) return { t: 'texto', v: rotulo }
  return { t: 'link', v: rotulo, href: new URL(endereco).href }
}

/** A line of a note, cut at its **bold**, `code` and [links](…). Marks don't nest; a link to elsewhere keeps its label. */
export function pedacos(texto: string, hosts: readonly string[]): Pedaco[] {
  const todos: Pedaco[] = []
  let lido = 0
  for (const marca of texto.matchAll(MARCAS)) {
    todos.push({ t: 'texto', v: texto.slice(lido, marca.index) }, marcado(marca, hosts))
    lido = marca.index + marca[0].length
  }
  todos.push({ t: 'texto', v: texto.slice(lido) })
  return todos.filter(({ v }) => v)
}
