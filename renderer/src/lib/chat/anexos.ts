// The bytes of attachments, on their way up and down.
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { type Anexo, MAIOR_ANEXO } from '#comum/tipos/mensagens.ts'
import { murelApp } from '../../ponte.ts'
import type { Api } from '../api/index.ts'
import { podeDesenhar } from '../api/podeDesenhar.ts'
import type { Dono } from '../estado/escopo.ts'
import type { Chegada } from './caixaDeSaida.ts'
import { subir } from './enviadas.ts'
import type { EstadoDoChat } from './estado.ts'
import { nomeVisivel } from './mensagem.ts'

/** Long enough for the download to have taken the bytes. */
const SOLTAR_APOS_MS = 60_000

export const ESPERE_OS_ANEXOS = 'Espere os anexos atuais terminarem de enviar.'

export const ehImagem = (file: File): boolean => file.type.startsWith('image/')

async function imageSize(file: File): Promise<{ w?: number; h?: number }> {
  const imagem = (await podeDesenhar(file)) && (await createImageBitmap(file).catch(() => null))
  if (!imagem) return {}
  const medida = { w: imagem.width, h: imagem.height }
  imagem.close()
  return medida
}

/**
 * Sends files one after the other; the caption and the reply go with the first that gets through. Answers those that
 * didn't, and why.
 */
export async function uploadFiles(
  { set, get, escopo: { api, fim } }: Dono<EstadoDoChat>,
  { add, tocar }: Chegada,
  { room, files, legenda }: { room: string; files: readonly File[]; legenda: { texto: string; replyTo: string } },
): Promise<{ voltam: readonly File[]; nota: string }> {
  const dizer = (andamento: string) => set(({ busy }) => ({ busy: { ...busy, [room]: andamento } }))
  if (get().busy[room]) return { voltam: files, nota: ESPERE_OS_ANEXOS }
  const voltam: File[] = []
  const motivos = new Set<string>()
  for (const [i, file] of files.entries()) {
    if (fim.aborted) break
    const nome = nomeVisivel(file.name)
    dizer(`Enviando ${i + 1}/${files.length}: ${nome}`)
    try {
      if (file.size > MAIOR_ANEXO) throw new Error(`${nome}: o limite é 50 MB.`)
      const { w, h } = ehImagem(file) ? await imageSize(file) : {}
      add(await subir(api, room, file, w, h, voltam.length < i ? {} : legenda))
      tocar(room)
    } catch (falha) {
      voltam.push(file)
      motivos.add(textoDaFalha(falha))
    }
  }
  dizer('')
  return { voltam, nota: [...motivos].join(' ') }
}

export function baixar(url: string, { name }: Anexo): void {
  Object.assign(document.createElement('a'), { href: url, download: nomeVisivel(name) || 'anexo' }).click()
}

export async function salvarComo(api: Api, media: Anexo): Promise<void> {
  const url = URL.createObjectURL(await api.mediaBlob(media.id))
  baixar(url, media)
  setTimeout(() => URL.revokeObjectURL(url), SOLTAR_APOS_MS)
}

/** Answers whether the picture is on the clipboard, which takes only PNG. */
export async function copiarImagem(api: Api, media: Anexo): Promise<boolean> {
  try {
    const bytes = await api.mediaBlob(media.id)
    if (!(await podeDesenhar(bytes))) return false
    const imagem = await createImageBitmap(bytes)
    const tela = new OffscreenCanvas(imagem.width, imagem.height)
    tela.getContext('2d')?.drawImage(imagem, 0, 0)
    imagem.close()
    const png = await tela.convertToBlob({ type: 'image/png' })
    return await murelApp.copiarImagem(new Uint8Array(await png.arrayBuffer()))
  } catch (falha) {
    console.warn('[chat] copiar imagem falhou:', falha)
    return false
  }
}
