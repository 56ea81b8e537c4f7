import { setTimeout as pausa } from 'node:timers/promises'
import { BrowserWindow } from 'electron'

const OLHAR_MS = 200
const ESPERA_MS = 8000
/** A machine that decodes but can't encode in hardware never lists an encoder. */
const DEPOIS_DO_DECODE_MS = 3000

const MAIS_ENCODERS = 40
const MAIS_CONTORNOS = 60
const MAIS_LINHAS = 20
const MAIOR_TEXTO = 300

/** All that the page shows, a line for each piece of text; most of it lies in shadow trees. */
const LER_TEXTO = `(() => {
  const textos = []
  const andar = (no) => {
    for (const filho of no.childNodes) {
      if (filho.nodeType === Node.TEXT_NODE) textos.push(filho.data.trim())
      else if (!/^(STYLE|SCRIPT)$/.test(filho.nodeName)) {
        if (filho.shadowRoot) andar(filho.shadowRoot)
        andar(filho)
      }
    }
  }
  andar(document.body)
  return textos.filter(Boolean).join('\\n')
})()`

const ENCODER = /Encode (\S+(?: \S+)?)\s*:\s*(\d+)x(\d+) to (\d+)x(\d+) pixels(?:, and\/or ([\d.]+) fps)?/g

function encoders(texto: string): string[] {
  const perfis = [...texto.matchAll(ENCODER)]
    // Each profile is listed upright too.
    .filter(([, , , , largura, altura]) => Number(altura) <= Number(largura))
    .map(([, perfil, , , w, h, fps]) => `${perfil} ${w}x${h}${fps ? `@${Math.round(Number(fps))}` : ''}`)
  return [...new Set(perfis)].slice(0, MAIS_ENCODERS)
}

/** The lines under a title, which the page underlines with equals signs. */
function secao(texto: string, titulo: string): string[] {
  const linhas = texto.split('\n').map((linha) => linha.trim())
  const sublinhada = (i: number) => /^=+$/.test(linhas[i + 1] ?? '')
  const inicio = linhas.findIndex((linha, i) => linha === titulo && sublinhada(i))
  if (inicio < 0) return []
  const fim = linhas.findIndex((_, i) => i > inicio + 1 && sublinhada(i))
  return linhas.slice(inicio + 2, fim < 0 ? undefined : fim).filter((linha) => linha && linha !== '*')
}

/** What the text of the engine's GPU status page tells of encoding. */
export function lerPaginaDaGpu(texto: string) {
  return {
    gpuAtiva:
      texto
        .match(/GPU\d+\s*:([^:]*)\*ACTIVE\*/)?.[1]
        ?.trim()
        .slice(0, MAIOR_TEXTO) ?? null,
    encodersHw: /(De|En)code /.test(texto) ? encoders(texto) : null,
    workarounds: secao(texto, 'Driver Bug Workarounds').slice(0, MAIS_CONTORNOS),
    logGpu: secao(texto, 'Log Messages')
      .filter((linha) => /encod|MediaFoundation|MFT|VEA|h264|video|D3D11/i.test(linha))
      .slice(-MAIS_LINHAS)
      .map((linha) => linha.slice(0, MAIOR_TEXTO)),
  }
}

/** Asks the engine itself, on its GPU status page, which encoders it has. */
export async function encodersDoChromium(): Promise<Partial<ReturnType<typeof lerPaginaDaGpu>>> {
  const janela = new BrowserWindow({ width: 800, height: 600, show: false, webPreferences: { sandbox: true } })
  let texto = ''

  async function acompanhar() {
    await janela.loadURL('chrome://gpu')
    let decode: number | undefined
    while (!texto.includes('Encode ')) {
      texto = await janela.webContents.executeJavaScript(LER_TEXTO)
      if (texto.includes('Decode ')) decode ??= performance.now()
      if (decode && performance.now() - decode > DEPOIS_DO_DECODE_MS) return
      await pausa(OLHAR_MS)
    }
  }

  try {
    await Promise.race([acompanhar(), pausa(ESPERA_MS)])
    return lerPaginaDaGpu(texto)
  } catch {
    return { encodersHw: null }
  } finally {
    janela.destroy()
  }
}
