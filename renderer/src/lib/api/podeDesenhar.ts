import { cabeNaMemoria, INICIO_DA_IMAGEM } from '#comum/medirImagem.ts'

/** `cabeNaMemoria` of a file. */
export const podeDesenhar = async (arquivo: Blob): Promise<boolean> =>
  cabeNaMemoria(new Uint8Array(await arquivo.slice(0, INICIO_DA_IMAGEM).arrayBuffer()))
