import { ClipboardItem, clipboard, nativeImage } from 'electron'

const MAIOR_TEXTO = 200
const MAIOR_IMAGEM = 25 * 1024 * 1024
const PNG = 'image/png'

/** Copies a short text; true once the clipboard really holds it. */
export async function copiarTexto(texto: unknown): Promise<boolean> {
  if (typeof texto !== 'string' || !texto || texto.length > MAIOR_TEXTO) return false
  await clipboard.writeText(texto)
  return (await clipboard.readText()) === texto
}

/** Copies a picture; true once the clipboard really holds one. */
export async function copiarImagem(bytes: unknown): Promise<boolean> {
  if (!(bytes instanceof Uint8Array) || !bytes.length || bytes.length > MAIOR_IMAGEM) return false
  const imagem = nativeImage.createFromBuffer(Buffer.from(bytes))
  if (imagem.isEmpty()) return false
  await clipboard.write([new ClipboardItem({ [PNG]: new Blob([Uint8Array.from(imagem.toPNG())], { type: PNG }) })])
  const itens = await clipboard.read()
  return itens.some(({ types }) => types.includes(PNG))
}
