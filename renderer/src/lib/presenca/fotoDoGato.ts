// The cat's portrait, which the page paints itself from a coat and a phase.
import { ehGato, FASES, type Fase, GATOS, type Gato } from '#comum/mascote/gatos.ts'

const LADO_PX = 192
const MEIO_PX = LADO_PX / 2

// In the cat's own units, where the centre of the head is CABECA.
const CABECA = { x: 71, y: 41 }
const CORPO = 'M57 52c-6 16-17 29-21 46-2 8-1 14 5 14h56c6 0 7-6 5-14-4-17-13-30-18-46Z'
const ORELHAS = 'M51 38 54 11 68 27Z M74 27 88 11 91 38Z'
const COROA = 'M60 22 62 12 66.5 18 71 9 75.5 18 80 12 82 22Z'
const DENTRO_DAS_ORELHAS =
  'M54.6 29.5 56 17.5 62.4 24.6Q57.6 26 54.6 29.5Z M87.4 29.5 86 17.5 79.6 24.6Q84.4 26 87.4 29.5Z'
const NARIZ = 'M69.1 47h3.8q.6.2.2.8l-1.6 1.6q-.5.4-1 0l-1.6-1.6q-.4-.6.2-.8Z'
const BOCA = 'M67 51.2c1.4 1.7 4 1 4-1.4 0 2.4 2.6 3.1 4 1.4'
const BIGODES = 'M59 48.5q-7-2-14-1M59.5 51q-7 0-12.5 3M83 48.5q7-2 14-1M82.5 51q7 0 12.5 3'

const PELO = '#05040a'
const OURO = '#f2c94c'
const OURO_VELHO = '#e6b93c'

/** A kitten is smaller, sits lower and has bigger eyes. */
const PORTES = {
  filhote: { escala: 1.86, linhaDaCabecaPx: 122, olho: [4.2, 5.4] },
  crescido: { escala: 2.28, linhaDaCabecaPx: 110, olho: [3.4, 4.6] },
} as const

type Pincel = CanvasRenderingContext2D

function elipse(x: number, y: number, raioX: number, raioY = raioX): Path2D {
  const forma = new Path2D()
  forma.ellipse(x, y, raioX, raioY, 0, 0, 2 * Math.PI)
  return forma
}

function cobrir(g: Pincel, degrade: CanvasGradient, meio: number, [dentro, entre, fora]: Gato['fundo']): void {
  degrade.addColorStop(0, dentro)
  degrade.addColorStop(meio, entre)
  degrade.addColorStop(1, fora)
  g.fillStyle = degrade
  g.fillRect(0, 0, LADO_PX, LADO_PX)
}

function acender(g: Pincel, forma: Path2D, cor: string, shadowBlur: number, shadowColor = cor): void {
  g.save()
  Object.assign(g, { fillStyle: cor, shadowColor, shadowBlur })
  g.fill(forma)
  g.restore()
}

function pintarCeu(g: Pincel, { fundo }: Gato, fase: Fase | undefined): void {
  cobrir(g, g.createRadialGradient(MEIO_PX, 70, 8, MEIO_PX, MEIO_PX, 134), 0.55, fundo)
  g.fillStyle = 'rgba(236, 228, 255, .16)'
  g.fill(elipse(125, 60, 36))
  if (fase !== 'lenda') return
  const halo = ['rgba(255, 214, 120, .0)', 'rgba(255, 206, 102, .42)', 'rgba(255, 206, 102, 0)'] as const
  cobrir(g, g.createRadialGradient(MEIO_PX, 92, 30, MEIO_PX, 92, 92), 0.62, halo)
}

function pintarEnfeites(g: Pincel, { fundo }: Gato, fase: Exclude<Fase, 'filhote'>): void {
  g.strokeStyle = fase === 'lenda' ? OURO_VELHO : fundo[0]
  g.lineWidth = 3.2
  g.beginPath()
  g.ellipse(CABECA.x, 57.5, 13.5, 3.6, 0, 0.08 * Math.PI, 0.92 * Math.PI)
  g.stroke()
  if (fase !== 'jovem') acender(g, elipse(CABECA.x, 63.5, 3.1), OURO, 4)
  if (fase === 'lenda') acender(g, new Path2D(COROA), OURO, 6, '#ffd77a')
}

/** A thread of moonlight along its outline, which lifts a black cat off the darkest coats. */
function pintarSilhueta(g: Pincel, { olho }: Gato): void {
  // One by one: as a single path, shapes that wind against each other would leave holes where they meet.
  const formas = [new Path2D(CORPO), new Path2D(ORELHAS), elipse(CABECA.x, CABECA.y, 21, 18)]
  g.save()
  g.translate(0.6, -0.5)
  g.fillStyle = `${olho}70`
  for (const forma of formas) g.fill(forma)
  g.restore()
  g.fillStyle = PELO
  for (const forma of formas) g.fill(forma)
}

/** Faint, so that the eyes stay what is seen first. */
function pintarFocinho(g: Pincel, { fundo, olho }: Gato): void {
  g.fillStyle = `${fundo[0]}90`
  g.fill(new Path2D(DENTRO_DAS_ORELHAS))
  g.fillStyle = `${olho}d0`
  g.fill(new Path2D(NARIZ))
  Object.assign(g, { strokeStyle: `${olho}a0`, lineWidth: 0.8 })
  g.stroke(new Path2D(BOCA))
  Object.assign(g, { strokeStyle: `${olho}80`, lineWidth: 0.55 })
  g.stroke(new Path2D(BIGODES))
}

function pintarGato(g: Pincel, gato: Gato, fase: Fase | undefined): void {
  const { escala, linhaDaCabecaPx, olho } = PORTES[fase === 'filhote' ? 'filhote' : 'crescido']
  g.translate(MEIO_PX - CABECA.x * escala, linhaDaCabecaPx - CABECA.y * escala)
  g.scale(escala, escala)
  g.lineCap = 'round'
  pintarSilhueta(g, gato)
  pintarFocinho(g, gato)
  if (fase && fase !== 'filhote') pintarEnfeites(g, gato, fase)
  for (const x of [63, 79]) acender(g, elipse(x, CABECA.y, olho[0], olho[1]), gato.olho, 6)
}

const fotos = new Map<string, string>()

/**
 * A PNG data URL, painted once in the page's life; null where nothing can be painted. Without a phase it is the grown cat
 * with nothing on.
 */
export function fotoDoGato(gato: string, fase: string | null = null): string | null {
  const pelagem = ehGato(gato) ? gato : 'noite'
  const idade = FASES.find(({ id }) => id === fase)?.id
  const chave = `${pelagem} ${idade}`
  const pronta = fotos.get(chave)
  if (pronta) return pronta

  const tela = Object.assign(document.createElement('canvas'), { width: LADO_PX, height: LADO_PX })
  // It is read back at once, which on the graphics card would make the page wait.
  const g = tela.getContext('2d', { willReadFrequently: true })
  if (!g) return null
  pintarCeu(g, GATOS[pelagem], idade)
  pintarGato(g, GATOS[pelagem], idade)
  const foto = tela.toDataURL('image/png')
  fotos.set(chave, foto)
  return foto
}
