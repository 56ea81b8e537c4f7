// A panel's markup: written as text, in which every value is escaped, and laid over what the page already shows.

export interface Marcacao {
  /**
   * Goes into a page as it is, so any value inside it must have been escaped before, which `html`
   * below does.
   */
  readonly html: string
}

/**
 * `false`, `null` and `undefined` write nothing, so a template can say `condition && html...`.
 * Zero is a number and is written as "0".
 */
type Valor = Marcacao | string | number | false | null | undefined | Valor[]

/**
 * Quotes count too, because values also land inside quoted attributes: `"` becomes `&#34;` and `<`
 * becomes `&#60;`.
 */
const esc = (texto: string) => texto.replace(/[&<>"']/g, (sinal) => `&#${sinal.charCodeAt(0)};`)

function escrever(valor: Valor): string {
  if (Array.isArray(valor)) return valor.map(escrever).join('')
  if (valor === false || valor === null || valor === undefined) return ''
  return typeof valor === 'object' ? valor.html : esc(String(valor))
}

/**
 * `String.raw` only weaves the fixed parts and the values together here; each value has passed
 * through `escrever` first.
 */
export const html = (partes: TemplateStringsArray, ...valores: Valor[]): Marcacao => ({
  html: String.raw({ raw: partes }, ...valores.map(escrever)),
})

/**
 * Attributes that the new element lacks are dropped, so a `disabled` whose condition ended goes
 * away.
 */
function remendarAtributos(velho: Element, novo: Element) {
  for (const nome of velho.getAttributeNames()) if (!novo.hasAttribute(nome)) velho.removeAttribute(nome)
  for (const { name, value } of novo.attributes) if (velho.getAttribute(name) !== value) velho.setAttribute(name, value)
}

function remendarFilhos(pai: Node, modelo: Node) {
  // Both lists are copied first: appending or replacing moves nodes out of the template, and a
  // live list would shift under the loop.
  const [velhos, novos] = [[...pai.childNodes], [...modelo.childNodes]]
  novos.forEach((novo, i) => {
    const velho = velhos[i]
    // An equal subtree is skipped whole. Nodes are matched by position alone, so an inserted
    // sibling makes those after it be rewritten.
    if (velho?.isEqualNode(novo)) return
    if (!velho) pai.appendChild(novo)
    else if (velho.nodeName !== novo.nodeName) velho.replaceWith(novo)
    else if (velho instanceof Element && novo instanceof Element) {
      remendarAtributos(velho, novo)
      remendarFilhos(velho, novo)
    } else velho.nodeValue = novo.nodeValue
  })
  for (const sobra of velhos.slice(novos.length)) sobra.remove()
}

/** Changes only what differs, so a new number leaves the pictures around it alone. */
export function remendar(elemento: Element, { html }: Marcacao): void {
  const molde = document.createElement('template')
  molde.innerHTML = html
  remendarFilhos(elemento, molde.content)
}
