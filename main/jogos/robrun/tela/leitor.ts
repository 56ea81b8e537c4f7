import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { desktopCapturer, type NativeImage, nativeImage, type Rectangle, screen } from 'electron'
import { acharAvisos } from './avisos.ts'
import { type Digitos, lerValor } from './digitos.ts'
import { rodarOcr } from './ocr.ts'

/** In pixels. A window smaller than this is not where the game is played. */
const MENOR_LADO = 100

interface Opcoes {
  /** The text recognition script. */
  script: string
  /** The game's window, in the displays' coordinates. */
  retangulo?: () => Rectangle | null
  log?: (texto: string) => void
}

function recortarJogo(imagem: NativeImage, tela: Rectangle, jogo: Rectangle): NativeImage {
  const tamanho = imagem.getSize()
  const [emX, emY] = [tamanho.width / tela.width, tamanho.height / tela.height]
  const x = Math.max(0, Math.round((jogo.x - tela.x) * emX))
  const y = Math.max(0, Math.round((jogo.y - tela.y) * emY))
  const width = Math.min(Math.round(jogo.width * emX), tamanho.width - x)
  const height = Math.min(Math.round(jogo.height * emY), tamanho.height - y)
  return width > MENOR_LADO && height > MENOR_LADO ? imagem.crop({ x, y, width, height }) : imagem
}

/** The game's window in all its pixels; where that isn't known, the primary display. */
async function capturar(jogo: Rectangle | null): Promise<NativeImage | null> {
  const { id, bounds, scaleFactor } = jogo ? screen.getDisplayMatching(jogo) : screen.getPrimaryDisplay()
  const emPixels = (lado: number) => Math.round(lado * (scaleFactor || 1))
  const thumbnailSize = { width: emPixels(bounds.width), height: emPixels(bounds.height) }
  const fontes = await desktopCapturer.getSources({ types: ['screen'], thumbnailSize })
  const imagem = (fontes.find(({ display_id }) => display_id === String(id)) ?? fontes[0])?.thumbnail
  if (!imagem || imagem.isEmpty()) return null
  return jogo ? recortarJogo(imagem, bounds, jogo) : imagem
}

/** Reads the amounts of the game's sale notices off a capture of the screen, top first. */
export function criarLeitorDeTela({ script, retangulo = () => null, log = () => {} }: Opcoes) {
  async function reconhecer(avisos: (Digitos | null)[]): Promise<number[]> {
    if (!avisos.some(Boolean)) return []
    const pasta = await mkdtemp(join(tmpdir(), 'murel-robrun-'))
    try {
      const valores: number[] = []
      for (const [i, digitos] of avisos.entries()) {
        if (!digitos) continue
        const { bgra, width, height } = digitos
        const arquivo = join(pasta, `aviso-${i}.png`)
        await writeFile(arquivo, nativeImage.createFromBitmap(bgra, { width, height }).toPNG())
        const texto = await rodarOcr(script, arquivo, log)
        const valor = lerValor(texto)
        log(`aviso ${i}: "${texto}" -> ${valor ?? 'nada'}`)
        if (valor) valores.push(valor)
      }
      return valores
    } finally {
      rm(pasta, { recursive: true, force: true }).catch(() => {})
    }
  }

  // Only the digits outlive this call: a frame is tens of megabytes, and recognition may take seconds.
  const lerImagem = (imagem: NativeImage) => reconhecer(acharAvisos(imagem))

  return {
    lerImagem,
    /** Never fails. */
    async ler(): Promise<number[]> {
      try {
        return await capturar(retangulo()).then((imagem) => (imagem ? lerImagem(imagem) : []))
      } catch (erro) {
        log(`falhou: ${erro instanceof Error ? erro.message : erro}`)
        return []
      }
    },
  }
}
