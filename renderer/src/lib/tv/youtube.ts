import { sites } from '#comum/enderecos.ts'

declare global {
  interface Window {
    onYouTubeIframeAPIReady?: () => void
  }
}

const FORMAS_DE_LINK = [
  /^([\w-]{11})$/,
  /youtu\.be\/([\w-]{11})/,
  /[?&]v=([\w-]{11})/,
  /youtube\.com\/shorts\/([\w-]{11})/,
  /youtube\.com\/embed\/([\w-]{11})/,
  /youtube\.com\/live\/([\w-]{11})/,
]

/** The video id in whatever was pasted. It is lenient, since only the id goes anywhere. */
export const idDoYouTube = (texto: string): string | undefined =>
  FORMAS_DE_LINK.map((forma) => texto.trim().match(forma)?.[1]).find(Boolean)

/** A video's own page, from that many seconds on. */
export const paginaDoVideo = (videoId: string, position?: number): string =>
  `${sites.youtube}/watch?v=${videoId}${position === undefined ? '' : `&t=${Math.floor(position)}`}`

const SO_NO_YOUTUBE = 'O dono desse vídeo não permite tocá-lo fora do YouTube.'
const ERROS_YT: Record<number, string> = {
  2: 'Esse link não parece válido.',
  5: 'O YouTube não conseguiu tocar esse vídeo aqui.',
  100: 'Vídeo não encontrado — pode ter sido removido ou ser privado.',
  101: SO_NO_YOUTUBE,
  150: SO_NO_YOUTUBE,
}

export const textoDoErro = (codigo: number): string =>
  ERROS_YT[codigo] ?? `O player recusou esse vídeo (código ${codigo}).`

let aCaminho: Promise<typeof YT> | undefined

/** The player's API, fetched once. A script that fails answers nothing, and the next call fetches it again. */
export function carregarApiYouTube(): Promise<typeof YT> {
  if (window.YT?.Player) return Promise.resolve(window.YT)
  aCaminho ??= new Promise((pronta) => {
    window.onYouTubeIframeAPIReady = () => pronta(window.YT)
    const script = document.createElement('script')
    script.src = `${sites.youtube}/iframe_api`
    script.onerror = () => {
      script.remove()
      aCaminho = undefined
    }
    document.head.append(script)
  })
  return aCaminho
}
