/*
 * Answers searches and lookups with GIFs invented from the request, and draws their pictures. The
 * id is all that links the two halves: gif puts it in a media address, and midiaDoGiphy takes it
 * from there to choose a colour, so nothing has to be remembered between requests.
 */
import type { ServerResponse } from 'node:http'
import type { Site } from './site.ts'

const TOTAL = 60

const json = (resposta: ServerResponse, corpo: object, status = 200) =>
  resposta.writeHead(status, { 'content-type': 'application/json' }).end(JSON.stringify(corpo))

const gif = (id: string) => {
  const imagem = { url: `https://media1.giphy.com/media/${id}/giphy.gif`, width: '320', height: '240' }
  return { id, title: `GIF ${id}`, username: 'local', images: { original: imagem, fixed_width: imagem } }
}

/** A search finds 60 GIFs whose ids begin with what was sought. */
export const giphy: Site = ({ pathname, searchParams }, resposta) => {
  if (!searchParams.get('api_key')) return json(resposta, { meta: { status: 401 } }, 401)
  const meta = { status: 200 }
  const ids = searchParams.get('ids')
  if (pathname === '/v1/gifs' && ids) return json(resposta, { meta, data: ids.split(',').map(gif) })

  const inicio = Number(searchParams.get('offset'))
  // Letters and digits alone keep the id whole as one path segment and in a comma-separated list:
  // 'gato preto' becomes 'gatopreto'.
  const prefixo = (searchParams.get('q') ?? 'momento').replace(/[^a-z\d]/gi, '')
  // Offset 50 with limit 25 leaves min(25, 10) = 10 GIFs, and an offset past 60 gives none rather
  // than a negative length. A missing limit reads as 0, so the page is empty.
  const count = Math.max(0, Math.min(Number(searchParams.get('limit')), TOTAL - inicio))
  const data = Array.from({ length: count }, (_, i) => gif(`${prefixo}${inicio + i}`))
  return json(resposta, { meta, data, pagination: { offset: inicio, count, total_count: TOTAL } })
}

/** Each GIF is a turning square in a colour of its own. */
export const midiaDoGiphy: Site = ({ pathname }, resposta) => {
  const [, , id = ''] = pathname.split('/')
  // For 'a1' the sum is 97 * 37 + 49 * 37 = 5402, so the hue is 2; 'a2' lands 37 degrees further,
  // at 39.
  const matiz = [...id].reduce((soma, letra) => soma + letra.charCodeAt(0) * 37, 0) % 360
  resposta.writeHead(200, { 'content-type': 'image/svg+xml' })
  resposta.end(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 240" width="320" height="240">
    <rect width="320" height="240" fill="hsl(${matiz} 60% 22%)"/>
    <rect x="110" y="70" width="100" height="100" rx="18" fill="hsl(${matiz} 80% 65%)">
      <animateTransform attributeName="transform" type="rotate" from="0 160 120" to="360 160 120" dur="3s" repeatCount="indefinite"/>
    </rect></svg>`)
}
