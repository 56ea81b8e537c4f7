// What the game in front draws: a file among those of `dev/windows`, with its width, its height and its pixels.
import { readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Display, Size } from 'electron'
import { janelaDaFrente } from '../windows/maquina.mjs'
import { colar, emBranco, type Pixels, redimensionar } from './pixels.ts'

const CABECA = 8
const arquivoDe = (dados: string) => join(dados, 'quadro')

/** Whole or not at all: a capture may be looking. */
export function mostrarQuadro(dados: string, { width, height, bgra }: Pixels): void {
  writeFileSync(`${arquivoDe(dados)}.novo`, Buffer.concat([new Uint8Array(Uint32Array.of(width, height).buffer), bgra]))
  renameSync(`${arquivoDe(dados)}.novo`, arquivoDe(dados))
}

export const apagarQuadro = (dados: string): void => rmSync(arquivoDe(dados), { force: true })

function lerQuadro(): Pixels | undefined {
  try {
    const bytes = readFileSync(arquivoDe(process.env['MUREL_DADOS'] ?? ''))
    return { width: bytes.readUInt32LE(0), height: bytes.readUInt32LE(4), bgra: bytes.subarray(CABECA) }
  } catch {
    return undefined
  }
}

/** A display at no more than this size, with the game's frame where its window is; nothing while no game draws. */
export function telaComJogo({ bounds }: Display, maior: Size): Pixels | undefined {
  const escala = Math.min(maior.width / bounds.width, maior.height / bounds.height)
  const quadro = escala ? lerQuadro() : undefined
  if (!quadro) return undefined
  const [left = 0, top = 0, right = 0, bottom = 0] = janelaDaFrente().bordas.split(' ').map(Number)
  const px = (medida: number) => Math.round(medida * escala)
  const janela = redimensionar(quadro, { width: px(right - left), height: px(bottom - top) })
  const tela = emBranco({ width: px(bounds.width), height: px(bounds.height) })
  return colar(janela, tela, px(left - bounds.x), px(top - bounds.y))
}
