/*
 * Takes uploaded bytes into the database, with limits on size and on pixels, and answers with the
 * id of the new file. Pictures of people and servers pass a stricter check first and then go the
 * same way.
 */
import { randomUUID } from 'node:crypto'
import type { Context } from 'hono'
import { MAIOR_IMAGEM_PX, medirImagem } from '#comum/medirImagem.ts'
import type { Banco } from '../banco.ts'
import { Recusa } from '../recusa.ts'

/** What a page may show as it is; anything else comes back as plain bytes. */
const MOSTRAVEL = /^(image\/(png|jpeg|webp|gif)|(video|audio)\/[\w.+-]+)$/

const MB = 1024 * 1024

const IMAGEM = /^image\/(png|jpeg|webp|gif)$/
/**
 * The s flag lets the dots match any of the four length bytes, also one that equals a line break.
 */
const INICIO_DE_IMAGEM = /^(\x89PNG|\xff\xd8\xff|GIF8|RIFF.{4}WEBP)/s

export function criarArquivos(banco: Banco) {
  /** Keeps the bytes that a request carries. */
  async function receber(c: Context, dono: string, nome: string, tipo: string, maiorMb = 50): Promise<string> {
    const grande = () => new Recusa(413, `O limite é ${maiorMb} MB.`)
    // Refuses before reading. A missing header gives NaN, which is never greater, so the real
    // length is checked again below.
    if (Number(c.req.header('content-length')) > maiorMb * MB) throw grande()
    const bytes = new Uint8Array(await c.req.arrayBuffer())
    if (bytes.length > maiorMb * MB) throw grande()
    // What is no image, or cannot be measured, counts as 0 by 0 and passes.
    const [w, h] = (IMAGEM.test(tipo) && medirImagem(bytes)) || [0, 0]
    if (w * h > MAIOR_IMAGEM_PX) throw new Recusa(413, 'A imagem é grande demais: são até 40 megapixels.')
    const id = randomUUID()
    const seguro = MOSTRAVEL.test(tipo) ? tipo : 'application/octet-stream'
    banco.fazer('INSERT INTO arquivo VALUES (?, ?, ?, ?, ?)', id, dono, nome, seguro, bytes)
    return id
  }

  return {
    receber,
    /** A picture of a person or a server. */
    async receberImagem(c: Context, dono: string): Promise<string> {
      const tipo = c.req.header('content-type') ?? ''
      // latin1 turns each byte into one character, and 12 bytes reach just to the end of WEBP.
      // Hono keeps the body, so receber can read it again.
      const inicio = Buffer.from(await c.req.arrayBuffer()).toString('latin1', 0, 12)
      if (!IMAGEM.test(tipo) || !INICIO_DE_IMAGEM.test(inicio))
        throw new Recusa(415, 'Escolha uma imagem PNG, JPG, WebP ou GIF.')
      return receber(c, dono, 'imagem', tipo, 4)
    },
  }
}
