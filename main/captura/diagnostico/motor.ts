import { mkdirSync, rmSync, statSync } from 'node:fs'
import { open } from 'node:fs/promises'
import { join } from 'node:path'
import { app } from 'electron'

const MAIOR_LOG = 4 * 1024 * 1024
const FIM_DO_LOG = 256 * 1024
const MAIS_LINHAS = 40
const MAIOR_LINHA = 400

/** What the engine tells more of: which encoder it picks for a share, and why it gives one up. */
const MODULOS = [
  'video_encoder_software_fallback_wrapper',
  'rtc_video_encoder',
  'media_foundation_video_encode',
  'h264_encoder_impl',
  'mojo_video_encode_accelerator',
  'desktop_capture_device',
]
const DO_ENCODER =
  /desktop_capture|WGC|encod|MediaFoundation|\bMFT\b|VESFW|fallback|OpenH264|NVENC|AMF|QuickSync|H264|VEA|DXGI/i

/** Makes the engine write its log into this folder. Only before it starts; answers nothing when there will be no log. */
export function prepararLogChromium(pasta: string): string | undefined {
  const arquivo = join(pasta, 'chromium.log')
  try {
    mkdirSync(pasta, { recursive: true })
    if ((statSync(arquivo, { throwIfNoEntry: false })?.size ?? 0) > MAIOR_LOG) rmSync(arquivo, { force: true })
    app.commandLine.appendSwitch('enable-logging', 'file')
    app.commandLine.appendSwitch('log-file', arquivo)
    app.commandLine.appendSwitch('vmodule', MODULOS.map((modulo) => `*${modulo}*=1`).join(','))
    return arquivo
  } catch {
    return undefined
  }
}

/** The last lines of the engine's log that concern encoding; null when it can't be read. */
export async function linhasDoEncoder(arquivo: string): Promise<string[] | null> {
  try {
    await using log = await open(arquivo)
    const { size } = await log.stat()
    const lido = Buffer.alloc(Math.min(size, FIM_DO_LOG))
    const { bytesRead } = await log.read(lido, 0, lido.length, size - lido.length)
    return lido
      .toString('utf8', 0, bytesRead)
      .split(/\r?\n/)
      .filter((linha) => DO_ENCODER.test(linha))
      .slice(-MAIS_LINHAS)
      .map((linha) => linha.slice(0, MAIOR_LINHA))
  } catch {
    return null
  }
}
