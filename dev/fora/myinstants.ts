/*
 * Answers with search pages in HTML and with the sounds they link to. The file name carries the
 * choice of sound from one to the other: resultado puts the search into it, caixa encodes it into
 * the button, and the handler decodes it and picks the sound by that name. Certain names and
 * searches lead to broken, endless or missing content instead.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import type { Site } from './site.ts'

const MB = 1024 * 1024
const SONS = 40
const POR_PAGINA = 36

const seguro = (texto: string) => texto.replace(/[&<>"']/g, (c) => `&#${c.charCodeAt(0)};`)

/**
 * The file name is percent-encoded, so '../../segredo.mp3' stays one segment,
 * '..%2F..%2Fsegredo.mp3', and 'a%2fb.mp3' becomes 'a%252fb.mp3'.
 */
const caixa = (id: string, nome: string, arquivo: string) => `
  <div class="instant">
    <div class="circle small-button-background" style="background-color:#7e58ff"></div>
    <button class="small-button" type="button" title="${seguro(nome)}"
      onclick="play(&#39;/media/sounds/${encodeURIComponent(arquivo)}&#39;, &#39;loader-${id}&#39;, &#39;${id}&#39;)"></button>
    <a href="/en/instant/${id}/" class="instant-link link-secondary">${seguro(nome)}</a>
  </div>`

/** Boxes that a careless or hostile uploader could leave among the others. */
const ESTRAGADAS = [
  caixa('sem-nome', '\u0001\u202e\u0007', 'sem-nome.mp3'),
  caixa('fuga', 'Fuga', '../../segredo.mp3'),
  caixa('escape', 'Escape', 'a%2fb.mp3'),
  '<div class="instant"><a href="/en/instant/sem-botao/" class="instant-link">Sem botão</a></div>',
]

/**
 * Page 1 holds 36 of the 40 sounds; page 2 slices from 36 to 72 and gets 37 to 40. A page outside
 * the range gives undefined, which the handler turns into a 404.
 */
function resultado(busca: string, pagina: number): string | undefined {
  const numeros = Array.from({ length: SONS }, (_, i) => i + 1).slice((pagina - 1) * POR_PAGINA, pagina * POR_PAGINA)
  if (!numeros.length) return
  // 'Tom 12' becomes 'tom-12', and its third file 'tom-12 3.mp3'. The space before the number lets
  // the handler cut it off and find 'tom-12' in POR_BUSCA; a hyphen there would break the lookup.
  const prefixo = busca.toLowerCase().replace(/[^a-z0-9]+/g, '-') || 'em-alta'
  const sons = numeros.map((n) => caixa(`${prefixo}-${n}`, `${busca || 'Em alta'} ${n}`, `${prefixo} ${n}.mp3`))
  return `<!doctype html><title>Myinstants</title>
    <div id="instants_container">${[...ESTRAGADAS, ...sons].join('')}</div>`
}

const mp3 =
  (bytes: Buffer): Site =>
  (_, resposta) =>
    resposta.writeHead(200, { 'content-type': 'audio/mpeg', 'content-length': bytes.length }).end(bytes)
/**
 * Read when the module loads, so a missing recording fails the import and not a later request.
 */
const gravado = (arquivo: string) => mp3(readFileSync(join(import.meta.dirname, 'sons', arquivo)))

const BOING = gravado('boing.mp3')
/** The results of the searches "tom 12" and "tom 25" last that many seconds, at 1500 and 2000 Hz; "quebrado" is no sound. */
const POR_BUSCA: Record<string, Site> = {
  'tom-12': gravado('tom-12.mp3'),
  'tom-25': gravado('tom-25.mp3'),
  quebrado: mp3(Buffer.from('Isto não é um som.')),
}

/** Sounds that misbehave, by file name; every other one is the same short sound. */
const ESTRANHOS: Record<string, Site> = {
  'mudou.mp3': (_, resposta) => resposta.writeHead(302, { location: '/media/sounds/boing.mp3' }).end(),
  'apagado.mp3': (_, resposta) => resposta.writeHead(404, { 'content-type': 'text/html' }).end('<h1>404</h1>'),
  'vazio.mp3': (_, resposta) => resposta.writeHead(200, { 'content-type': 'audio/mpeg' }).end(),
  'no-limite.mp3': (_, resposta) => resposta.writeHead(200, { 'content-type': 'audio/mp3' }).end(Buffer.alloc(4 * MB)),
  '100-mb.mp3': (_, resposta) =>
    resposta.writeHead(200, { 'content-type': 'audio/mpeg', 'content-length': 100 * MB }).write('ID3'),
  'sem-fim.mp3'(_, resposta) {
    resposta.writeHead(200, { 'content-type': 'audio/mpeg' })
    // pipe waits for the receiver, so the 64 KB blocks are made as they are taken and don't pile
    // up in memory.
    Readable.from(
      (function* () {
        for (;;) yield Buffer.alloc(MB / 16)
      })(),
    ).pipe(resposta)
  },
}

/** The site's search, what is popular on it, and its sounds. */
export const myinstants: Site = (url, resposta, pedido) => {
  if (url.pathname.startsWith('/media/sounds/')) {
    const arquivo = decodeURIComponent(url.pathname.slice('/media/sounds/'.length))
    // Odd names come first, then the search without its number, then the common sound, so an
    // unknown file name still gets a sound.
    const som = ESTRANHOS[arquivo] ?? POR_BUSCA[arquivo.replace(/ \d+\.mp3$/, '')] ?? BOING
    return som(url, resposta, pedido)
  }
  const busca = url.searchParams.get('name') ?? ''
  const pagina = Number(url.searchParams.get('page') ?? 1)
  // 'manutenção' gives a page with status 200 but no boxes, unlike a page past the end.
  const html = busca === 'manutenção' ? '<h1>Voltamos já</h1>' : resultado(busca, pagina)
  resposta.writeHead(html ? 200 : 404, { 'content-type': 'text/html; charset=utf-8' }).end(html)
}
