import { crc32, deflateSync } from 'node:zlib'

type Cor = readonly [number, number, number]

function hsl(matiz: number, saturacao: number, luz: number): Cor {
  const canal = (n: number) => {
    const k = (n + matiz / 30) % 12
    return 255 * (luz - saturacao * Math.min(luz, 1 - luz) * Math.max(-1, Math.min(k - 3, 9 - k, 1)))
  }
  return [canal(0), canal(8), canal(4)]
}

function misturar(de: Cor, para: Cor, quanto: number): Cor {
  const q = Math.max(0, Math.min(1, quanto))
  return [de[0] + (para[0] - de[0]) * q, de[1] + (para[1] - de[1]) * q, de[2] + (para[2] - de[2]) * q]
}

function bloco(tipo: string, dados: Buffer): Buffer {
  const feito = Buffer.concat([Buffer.alloc(4), Buffer.from(tipo), dados, Buffer.alloc(4)])
  feito.writeUInt32BE(dados.length)
  feito.writeUInt32BE(crc32(feito.subarray(4, -4)), feito.length - 4)
  return feito
}

function png(largura: number, altura: number, corEm: (x: number, y: number) => Cor): Buffer<ArrayBuffer> {
  const linhas = Buffer.alloc(altura * (1 + largura * 3))
  let i = 0
  for (let y = 0; y < altura; y++) {
    linhas[i++] = 0
    for (let x = 0; x < largura; x++) for (const canal of corEm(x, y)) linhas[i++] = Math.round(canal)
  }
  // Eight bits for each of red, green and blue.
  const cabeca = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 2, 0, 0, 0])
  cabeca.writeUInt32BE(largura)
  cabeca.writeUInt32BE(altura, 4)
  const blocos = [bloco('IHDR', cabeca), bloco('IDAT', deflateSync(linhas)), bloco('IEND', Buffer.alloc(0))]
  return Buffer.concat([Buffer.from('89504e470d0a1a0a', 'hex'), ...blocos])
}

/** A PNG of mountains at dusk; each hue has its own. */
export function paisagem(largura: number, altura: number, matiz: number): Buffer<ArrayBuffer> {
  const [alto, horizonte, lua] = [hsl(matiz, 0.6, 0.26), hsl(matiz + 45, 0.9, 0.68), hsl(matiz + 70, 1, 0.92)]
  const serras = [0.42, 0.27, 0.13].map((luz, n) => ({
    cor: hsl(matiz + 20 - n * 10, 0.5, luz),
    crista: Array.from({ length: largura }, (_, x) => {
      const dente = (vezes: number) => Math.asin(Math.sin((x / altura) * vezes + matiz * (n + 1)))
      return altura * (0.6 + n * 0.13 + 0.06 * dente(6 - n) + 0.02 * dente(15 + n))
    }),
  }))
  const luaX = largura * (0.5 + 0.16 * Math.sin(matiz))
  return png(largura, altura, (x, y) => {
    const ceu = misturar(alto, horizonte, y / altura / 0.65)
    const comLua = misturar(ceu, lua, altura * 0.15 - Math.hypot(x - luaX, y - altura * 0.36))
    return serras.reduce((atras, { cor, crista }) => misturar(atras, cor, y - (crista[x] ?? 0)), comLua)
  })
}

/** Small enough for a heartbeat. */
export const retrato = (matiz: number): string => `data:image/png;base64,${paisagem(72, 72, matiz).toString('base64')}`
