// An effect that is in no catalogue: one layer of every kind, and every signal made visible.
import { definirEfeito } from '../../../renderer/src/lib/fx/ficha.ts'
import { fisica } from '../../../renderer/src/lib/fx/fisica.ts'
import {
  acenderAoPassar,
  anelConico,
  anelSemGpu,
  blocosDe,
  caminhoBloco,
  desenharSprite,
  faiscasNaBorda,
  faseDe,
  gatoSentado,
  type Rgb,
  rgb,
  riscar,
  rnd,
  spriteCoracao,
} from '../../../renderer/src/lib/fx/kit/index.ts'
import type { CamadaDom, CamadaVfx, Cena, Preset } from '../../../renderer/src/lib/fx/tipos.ts'
import { brasas, faixa, nevoa, sprite, taxa } from '../../../renderer/src/lib/fx/vfx/kit.ts'

/**
 * Both start at 0 and are moved by the entrance: `aberto` brings the layers in, and `clarao` is a
 * short flash on top.
 */
interface P {
  aberto: number
  clarao: number
}

/**
 * The tuple type demands at least one colour. There are as many as the `fases` declared at the
 * end.
 */
const FASES: readonly [Rgb, ...Rgb[]] = [
  [170, 110, 255],
  [70, 220, 170],
  [255, 170, 60],
  [255, 80, 110],
]

/**
 * The glow round a block falls off over 9 px outside it and is cancelled inside. The three lights
 * can add up to 0.5 + 0.6 + 0.6 = 1.7 when fully open, hence the clamp. Colour and alpha are
 * multiplied by the same light, which makes the output premultiplied.
 */
const FRAG = /* glsl */ `
uniform float uAberto;
void main() {
  vec2 p = cartao();
  float nuvem = fbm(p / 70.0 + vec2(uSemente * 9.0, uTime * 0.2));
  float contorno = exp(-max(blocoPerto(p), 0.0) / 9.0) * (1.0 - dentroDeBloco(p));
  float mao = uHover * exp(-distance(p, uMouse) / 50.0);
  float luz = (0.5 * nuvem * nuvem + 0.4 * contorno * (0.5 + uFala) + 0.6 * mao) * uAberto * bordaDoCanvas(6.0);
  fragColor = vec4(mix(uPalDominante, uPalAcento, nuvem), 1.0) * min(luz, 1.0);
}`

const particulas: CamadaVfx<P>['cena'] = (vfx) => {
  // The systems are built once; the function returned below runs for each frame and only moves
  // them and sets their rates.
  const fumaca = nevoa(vfx, [0.5, 0.2, 1.2, 0.12], { tamanho: [70, 130] })
  const faiscas = brasas(vfx, [2.4, 1.2, 4])
  const selo = sprite(vfx, 'pentagrama', [0.8, 0.45, 1.6])
  return ({ t, p, geo: { w, h, av } }) => {
    for (const sistema of [fumaca, faiscas]) faixa(sistema, w / 2, h, w, 8)
    taxa(fumaca, 3 * p.aberto)
    // Goes from 14 in silence to 54 at full voice, and stays at 0 until the effect opens.
    taxa(faiscas, (14 + 40 * p.fala) * p.aberto)
    selo.position.set(w - 70, av.y - 50, 0)
    // 100 when open and 40 more at the peak of the flash; the overshoot of the entrance curve
    // shows here too.
    selo.scale.setScalar(100 * p.aberto + 40 * p.clarao)
    selo.rotation.z = 0.2 * t
  }
}

/** Outlines what was measured, and seats a cat on the first panel. */
const medidas: Cena<P> = () => (ctx, f) => {
  const { p, t } = f
  const cor = faseDe(FASES, f)
  for (const bloco of f.geo.blocos) {
    caminhoBloco(ctx, bloco)
    riscar(ctx, rgb(cor, 0.5 * p.aberto + 0.5 * p.clarao), 1)
  }
  // Takes the first panel only. Without one the cat is left out, but the outlines above are
  // already drawn.
  const [painel] = blocosDe(f, ['painel'])
  if (!painel) return
  // The cat mirrors the signals: it opens less as the owner is muted, takes fright at the voice
  // and crouches under the pointer.
  const gato = { cor, rabo: 2 * t, abre: 1 - p.mudo, assustado: p.fala, baixa: p.hover, contorno: rgb(cor, 0.7) }
  gatoSentado(ctx, painel.x + painel.w - 36, painel.y, 40 * p.aberto, gato)
}

const coracoes = (): Cena<P> => {
  // Lives in the closure, and each preset calls `coracoes` anew, so two cards never share a
  // countdown.
  let falta = 0
  return fisica<P>({
    max: 14,
    nascer({ dt, geo }, soltar) {
      falta -= dt
      if (falta > 0) return
      // Set afresh instead of added to, so one long step drops one heart and not a burst to catch
      // up.
      falta = 0.5
      soltar({ x: rnd(20, geo.w - 20), y: -20, r: 6, quica: 0.4, dura: 4 })
    },
    desenhar(ctx, corpos, f) {
      for (const { x, y, a, vida } of corpos) desenharSprite(ctx, spriteCoracao(faseDe(FASES, f)), x, y, 9, a, vida)
    },
  })
}

/** Says what the engine knows, for people and for tests. */
const painel: CamadaDom<P>['montar'] = (el, { q }) => {
  // Tests find this element by its tag and tell a restart by its being replaced.
  const linha = el.appendChild(document.createElement('output'))
  linha.style.cssText = 'position: absolute; right: 8px; bottom: 2px; font: 10px monospace; color: #fff'
  return {
    quadro({ t, p }) {
      // Signals ease between 0 and 1, so each is named from halfway on. The clock and the level
      // must stay the first two words, as in "1.25 medio fala hover", because tests split the text
      // on spaces.
      const sinais = (['fala', 'mudo', 'hover', 'nivel', 'jogando'] as const).filter((sinal) => p[sinal] > 0.5)
      linha.value = [t.toFixed(2), q.nome, ...sinais].join(' ')
    },
  }
}

function ensaio(): Preset<P> {
  // Opens both rings. Their `so` lists do not overlap, so the two are never present together.
  const nivel = (p: P) => p.aberto
  return {
    params: { aberto: 0, clarao: 0 },
    quadroDaVitrine: 0.85,
    // The opening runs from 0.1 s to 0.9 s. At 0.6 s the flash jumps to 1 and fades by 1.1 s, and
    // the shake starts at that same moment.
    entrada(tl, _p, { tremer }) {
      tl.tween('aberto', { em: 0.1, para: 1, dura: 0.8, curva: { outBack: 1.6 } })
      tl.tween('clarao', { em: 0.6, saltaPara: 1, para: 0, dura: 0.5, curva: 'outCubic' })
      tl.chamar(0.6, () => tremer(3))
    },
    camadas: [
      { tipo: 'shader', slot: 'atras', gpu: true, frag: FRAG, uniformes: (p) => ({ uAberto: p.aberto }) },
      {
        tipo: 'canvas',
        slot: 'aura',
        so: ['ultra', 'medio'],
        cena: anelConico({ cores: ['#a6f', '#4dc', '#fa4'], nivel }),
      },
      { tipo: 'canvas', slot: 'aura', so: ['baixo'], cena: anelSemGpu({ cor: '#a6f', nivel }) },
      { tipo: 'canvas', cena: medidas },
      { tipo: 'canvas', cena: acenderAoPassar({ progresso: (p) => 1.2 * (p.momentoK['onda'] ?? 0) }) },
      { tipo: 'dom', montar: painel },
      { tipo: 'vfx', slot: 'fora', gpu: true, cena: particulas, bloom: { forca: 1.2 } },
      { tipo: 'canvas', slot: 'fora', cena: faiscasNaBorda({ onde: 'ambos' }) },
      { tipo: 'canvas', slot: 'fora', cena: coracoes() },
    ],
  }
}

/**
 * The moment's name must match the key that the hover layer reads from `momentoK`: a different one
 * would read as 0 and never show.
 */
export const ENSAIO = definirEfeito({
  id: 'ensaio',
  nome: 'Ensaio',
  descricao: 'Uma camada de cada tipo.',
  cor: '#aa6eff',
  raridade: 'raro',
  forte: true,
  fases: 4,
  corDoAvatar: 'efeito',
  reage: ['voz', 'nivel', 'jogando'],
  momentos: [{ nome: 'onda', a: [14, 20], dura: 1 }],
  lista: { cores: ['#0b0718', '#5b36c8', '#c9a6ff'], entrada: 'centro', particula: 'brasa', assinatura: 'gatos' },
  letras: { estilo: 'subir', cor: '#c9a6ff', em: 0.3 },
  // Resolves with the factory and not with a preset, so each call gives fresh parameters and a
  // fresh countdown for the hearts.
  carregar: async () => ensaio,
})
