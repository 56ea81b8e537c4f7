// Films the night hunt round a card: `npm run cacada`. Needs ffmpeg with VP9.
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { empacotar } from '../../bench/pacote.ts'
import { raiz } from '../../construir.ts'
import { abrirEstudio, filmar } from '../filme.ts'

const FILME = { largura: 480, altura: 848, quadros: 144, porSegundo: 24 }
const VP9 = '-c:v libvpx-vp9 -b:v 0 -row-mt 1 -g 144'
const CODECS = {
  fundo: `${VP9} -pix_fmt yuv420p -crf 36`,
  topo: `${VP9} -pix_fmt yuva420p -crf 24`,
  moldura: `${VP9} -pix_fmt yuva420p -crf 38`,
  brilhos: `${VP9} -pix_fmt yuva420p -crf 36`,
}

const pasta = join(raiz, 'renderer/src/assets/cacada')
const estudio = await abrirEstudio(
  async (text) => document.head.append(Object.assign(document.createElement('script'), { text })),
  await empacotar('../../dev/arte/cacada/cena.ts', 'cacada'),
)
writeFileSync(join(pasta, 'parado.webp'), await estudio.quadro({ camada: 'parado', t: 1 / 3 }, 'image/webp'))
for (const [camada, codec] of Object.entries(CODECS)) {
  await filmar(join(pasta, `${camada}.webm`), { ...FILME, codec, quadro: (t) => estudio.quadro({ camada, t }) })
}
await estudio.fechar()
