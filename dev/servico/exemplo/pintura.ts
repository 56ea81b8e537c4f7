import { png } from '../../arte/png.ts'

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

const LADO_DO_RETRATO = 72

/** A bear's, a rabbit's and a mouse's. */
const ORELHAS = [
  [22, 34, 10, 10],
  [13, 24, 8, 20],
  [26, 34, 15, 15],
] as const

/** An oval: its centre, its radii and its colour, in hundredths of the portrait. Each is mirrored about the middle. */
type Mancha = readonly [x: number, y: number, largura: number, altura: number, cor: Cor]

/** A small animal's face as a data URL, light enough for a heartbeat; each hue has its own. */
export function retrato(matiz: number): string {
  const [pelo, claro, tinta] = [hsl(matiz, 0.55, 0.78), hsl(matiz, 0.7, 0.94), hsl(matiz, 0.5, 0.13)]
  const rosa = hsl(350, 0.8, 0.74)
  const [x, y, largura, altura] = ORELHAS[matiz % ORELHAS.length] ?? ORELHAS[0]
  const manchas: Mancha[] = [
    [x, y, largura, altura, pelo],
    [x, y + 1, largura / 2, altura * 0.6, rosa],
    [0, 106, 30, 26, hsl(matiz + 150, 0.45, 0.3)],
    [0, 58, 32, 27, pelo],
    [0, 67, 13, 10, claro],
    [21, 65, 5, 3, rosa],
    [13, 54, 4, 5, tinta],
    [0, 63, 4, 3, tinta],
  ]
  const escala = LADO_DO_RETRATO / 100
  const bytes = png(LADO_DO_RETRATO, LADO_DO_RETRATO, (px, py) =>
    manchas.reduce(
      (atras, [x, y, largura, altura, cor]) => {
        const longe = Math.hypot((Math.abs((px + 0.5) / escala - 50) - x) / largura, (py / escala - y) / altura)
        return misturar(atras, cor, 0.5 + (1 - longe) * Math.min(largura, altura) * escala)
      },
      hsl(matiz, 0.5, 0.42),
    ),
  )
  return `data:image/png;base64,${bytes.toString('base64')}`
}
