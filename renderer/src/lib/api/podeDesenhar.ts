import { INICIO_DA_IMAGEM, MAIOR_IMAGEM_PX, medirImagem } from '#comum/medirImagem.ts'

/** Whether this is a picture that won't fill the memory once it is drawn, which its file's size doesn't tell. */
export async function podeDesenhar(arquivo: Blob): Promise<boolean> {
  const inicio = await arquivo.slice(0, INICIO_DA_IMAGEM).arrayBuffer()
  const [w, h] = medirImagem(new Uint8Array(inicio)) ?? [Infinity, 1]
  return w * h <= MAIOR_IMAGEM_PX
}
