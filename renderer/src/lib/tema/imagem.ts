const TIPOS = /^image\/(png|jpe?g|webp|gif|bmp|avif)$/i
const MAIOR_ARQUIVO = 40 * 1024 * 1024
/** The longest side of a prepared picture, in pixels. */
export const LADO_MAX = 2560
const QUALIDADE = 0.86

const falhar = (texto: string) => (): never => {
  throw new Error(texto)
}

/** Any picture as a WebP that is light enough to lie behind the app. Fails with words for the user. */
export async function prepararImagem(arquivo: File | undefined): Promise<Uint8Array> {
  if (!arquivo || !TIPOS.test(arquivo.type)) throw new Error('Escolha uma imagem PNG, JPG, WebP, GIF ou BMP.')
  if (arquivo.size > MAIOR_ARQUIVO) throw new Error('Essa imagem é grande demais (até 40 MB).')
  const bitmap = await createImageBitmap(arquivo).catch(falhar('Não consegui abrir essa imagem.'))

  const escala = Math.min(1, LADO_MAX / Math.max(bitmap.width, bitmap.height))
  const lado = (pixels: number) => Math.max(1, Math.round(pixels * escala))
  const tela = new OffscreenCanvas(lado(bitmap.width), lado(bitmap.height))
  const pincel = tela.getContext('2d') as OffscreenCanvasRenderingContext2D
  pincel.imageSmoothingQuality = 'high'
  pincel.drawImage(bitmap, 0, 0, tela.width, tela.height)
  bitmap.close()

  const webp = await tela
    .convertToBlob({ type: 'image/webp', quality: QUALIDADE })
    .catch(falhar('Não consegui converter essa imagem.'))
  return new Uint8Array(await webp.arrayBuffer())
}
