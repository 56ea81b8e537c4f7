import { type DesktopCapturerSource, desktopCapturer, type NativeImage } from 'electron'
import type { ScreenSource } from '#comum/tipos/captura.ts'
import { escolha } from './escolha.ts'

const MINIATURA = { width: 320, height: 180 }
const QUALIDADE = 76
/** A list is answered for this long, and made anew behind the answer once it is no longer fresh. */
const VALE_MS = 4000
const FRESCA_MS = 1200

const cacheTelas = {
  lista: undefined as ScreenSource[] | undefined,
  ts: 0,
  /** The refresh in flight, which everybody who asks meanwhile shares. */
  promessa: undefined as Promise<ScreenSource[]> | undefined,
}

const ehTela = ({ id }: DesktopCapturerSource) => id.startsWith('screen:')

/** A small JPEG, so that the list crosses the bridge quickly. */
export function miniaturaRapida(imagem: NativeImage | undefined): string {
  if (!imagem || imagem.isEmpty()) return ''
  try {
    const jpeg = imagem.toJPEG(QUALIDADE)
    if (jpeg.length) return `data:image/jpeg;base64,${jpeg.toString('base64')}`
  } catch {
    // A picture that can't be a JPEG is sent as the PNG that it is.
  }
  return imagem.toDataURL()
}

async function enumerar(): Promise<ScreenSource[]> {
  const fontes = await desktopCapturer.getSources({
    types: ['screen', 'window'],
    thumbnailSize: MINIATURA,
    fetchWindowIcons: false,
  })
  escolha.fontesCapturadas = new Map(fontes.map((fonte) => [fonte.id, fonte]))
  const telas = fontes.filter(ehTela)
  const nomeDe = (fonte: DesktopCapturerSource) => {
    if (!ehTela(fonte)) return fonte.name
    return telas.length === 1 ? 'Tela inteira' : `Tela ${telas.indexOf(fonte) + 1}`
  }
  return fontes
    .filter(({ name }) => name && name !== 'Murel')
    .map((fonte) => ({
      id: fonte.id,
      kind: ehTela(fonte) ? 'screen' : 'window',
      name: nomeDe(fonte),
      thumbnail: miniaturaRapida(fonte.thumbnail),
    }))
}

export function atualizarListaDeTelas(): Promise<ScreenSource[]> {
  cacheTelas.promessa ??= enumerar()
    .then((lista) => {
      cacheTelas.lista = lista
      cacheTelas.ts = performance.now()
      return lista
    })
    .finally(() => {
      cacheTelas.promessa = undefined
    })
  return cacheTelas.promessa
}

/** The screens and windows that can be shared; the last list while it still holds. */
export function listarTelas(): ScreenSource[] | Promise<ScreenSource[]> {
  const { lista, ts } = cacheTelas
  const idade = performance.now() - ts
  if (!lista || idade >= VALE_MS) return atualizarListaDeTelas()
  if (idade > FRESCA_MS) atualizarListaDeTelas().catch(() => {})
  return lista
}
