// What every effect of the catalogue must stand. One effect alone: `vitest run dev/galeria/presets -t hanabi`.
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { Ficha } from '../../../renderer/src/lib/fx/ficha.ts'
import { type Bloco, MAX_BLOCOS } from '../../../renderer/src/lib/fx/motor/blocos.ts'
import { instanteParado } from '../../../renderer/src/lib/fx/motor/index.ts'
import type { Geo } from '../../../renderer/src/lib/fx/tipos.ts'
import type { Membro } from '../../../renderer/src/lib/presenca/membros.ts'
import { abrirBancada, type Bancada, type Pedido } from './bancada.tsx'
import { DONA } from './Cartao.tsx'
import { vigiar } from './vigia.ts'

/** The engine's longest step. */
const DT = 0.05
const MAIOR_ESPERA_S = 90

/** Effects with something that is the same on a person's card for everybody, and on nobody else's. */
const PESSOAIS = new Set(['constelacao-viva', 'vidro-partido', 'gatos-goticos', 'supernova', 'overclock'])

const OCUPADA: Membro = {
  ...DONA,
  game: 'Counter-Strike 2',
  aoVivo: { plataforma: 'twitch', url: 'https://www.twitch.tv/bia', titulo: 'Subindo', jogo: '', espectadores: null },
}

/**
 * The watch starts before the bench opens, so that calls made while the effect mounts are seen
 * too. Each undo is registered as soon as there is something to undo: if opening fails, the canvas
 * prototype is still restored.
 */
async function abrir(pedido: Pedido) {
  const vigia = vigiar()
  onTestFinished(vigia.parar)
  const bancada = await abrirBancada({ ...pedido, ficha: vigia.sobre(pedido.ficha) })
  onTestFinished(bancada.fechar)
  return { ...bancada, vigia }
}

const camadasDe = ({ slots }: Bancada) =>
  Object.values(slots).flatMap((slot) => [...(slot?.querySelectorAll('.fx-tela, .fx-dom') ?? [])])

/**
 * Steps the engine by hand, without waiting for frames. The callback runs before each step, so
 * that step already sees what it set; k goes from 0 to just under 1, and is 0.25 at 1.5 s of 6.
 */
function andar({ execucao }: Bancada, segundos: number, aCadaPasso?: (k: number) => void) {
  for (let t = 0; t < segundos; t += DT) {
    aCadaPasso?.(t / segundos)
    execucao.ensaiar(DT)
  }
}

/** Half a minute of all that a card meets; `olhar` is called at the end of each stretch. */
function meioMinuto(bancada: Bancada, olhar = () => {}) {
  const { voz, mouse, execucao } = bancada
  const { geo } = execucao.f
  const varrer = (k: number) =>
    Object.assign(mouse, { x: geo.w * (0.5 + 0.5 * Math.sin(40 * k)), y: geo.h * k, dentro: true })
  // The lengths add up to 30 s. The first three differ only in where they end, which gives a look
  // at 0.7, 1.5 and 6 s before voice and pointer join in.
  const trechos = [
    () => andar(bancada, 0.7),
    () => andar(bancada, 0.8),
    () => andar(bancada, 4.5),
    () => andar(bancada, 6, (k) => voz({ falando: Math.sin(20 * k) > -0.5 })),
    () => andar(bancada, 6, varrer),
    () => andar(bancada, 4, () => voz({ mudo: true })),
    () => {
      voz({})
      mouse.dentro = false
      andar(bancada, 8)
    },
  ]
  for (const trecho of trechos) {
    trecho()
    olhar()
  }
}

function blocosSoltos(quantos: number, tipo: Bloco['tipo'], cartao: HTMLElement): Bloco[] {
  // Four to a row, 80 px apart across and 40 down: i = 5 lands at x 96, y 180. Each gets a real
  // element on the card, which the caller has to remove.
  return Array.from({ length: quantos }, (_, i) => {
    const el = cartao.appendChild(document.createElement('div'))
    return { x: 16 + 80 * (i % 4), y: 140 + 40 * Math.floor(i / 4), w: quantos > 1 ? 72 : 240, h: 32, r: 8, tipo, el }
  })
}

/** What a card may turn into, each for a while and the first ones in the middle of the intro. */
const MUDANCAS: ((geo: Geo) => Partial<Geo>)[] = [
  () => ({ w: 268 }),
  () => ({ w: 0, h: 0, blocos: [] }),
  () => ({ w: 660, h: 620 }),
  ({ cartao }) => ({ w: 344, h: 480, blocos: blocosSoltos(1, 'nome', cartao) }),
  ({ cartao }) => ({ blocos: blocosSoltos(MAX_BLOCOS, 'painel', cartao) }),
  ({ cartao }) => ({ blocos: blocosSoltos(1, 'painel', cartao) }),
  () => ({ blocos: [] }),
  () => ({ w: 0, h: 0 }),
]

/** The arguments of every call of a function, in a shader's text. */
function chamadas(frag: string, funcao: string): string[][] {
  // Walks on from the opening bracket and splits only at commas of depth 0, dropping white space:
  // pow(max(a, b), 2.) gives max(a,b) and 2. as arguments. Depth falls below 0 at the bracket that
  // closes the call itself.
  return [...frag.matchAll(new RegExp(`\\b${funcao}\\(`, 'g'))].map(({ index, 0: comeco }) => {
    const argumentos = ['']
    let fundura = 0
    for (const letra of frag.slice(index + comeco.length)) {
      fundura += Number(letra === '(') - Number(letra === ')')
      if (fundura < 0) break
      if (letra === ',' && !fundura) argumentos.push('')
      else argumentos[argumentos.length - 1] += letra.trim()
    }
    return argumentos
  })
}

/** An edge as some expression plus a number. */
function partir(borda = ''): [resto: string, soma: number] {
  // r+0.1 splits into r and 0.1, and 0.5 into an empty rest and 0.5. An edge without such an
  // ending stays whole with sum 0; so does a*-0.5, since the sign must follow a word character or
  // a closing bracket.
  const [, resto = borda, soma = '0'] = /^(|.*[\w)](?=[+-]))([+-]?[\d.]+)$/.exec(borda) ?? []
  return [resto, Number(soma)]
}

/**
 * Edges with the same rest are compared by their sums: r+0.1 to r-0.1 falls, 0.2 to 0.8 does not,
 * and equal edges count as falling. With different rests only a second edge of plain 0 is caught,
 * as in r to 0, unless the first starts with a minus. Other pairs cannot be ordered from their
 * text, and pass.
 */
function desce([de, ate]: string[]): boolean {
  const [[a, somaA], [b, somaB]] = [partir(de), partir(ate)]
  return a === b ? somaA >= somaB : b === '' && somaB === 0 && !a.startsWith('-')
}

export function provarEfeitos(fichas: readonly Ficha[]): void {
  beforeEach(() => page.viewport(900, 1100))

  describe.each(fichas.filter(({ carregar }) => carregar).map((ficha) => [ficha.id, ficha] as const))(
    '%s',
    (_, ficha) => {
      test.for(['ultra', 'medio', 'baixo'] as const)('plays every signal and moment at %s', async (qualidade) => {
        const contextos = vi.spyOn(HTMLCanvasElement.prototype, 'getContext')
        onTestFinished(() => contextos.mockRestore())
        const opcoes = { intensidade: qualidade === 'medio' ? 'suave' : 'forte' }
        const bancada = await abrir({ ficha, qualidade, opcoes, pessoa: OCUPADA })
        if (qualidade === 'baixo') expect(contextos.mock.calls.flat()).not.toContain('webgl2')
        const { vigia, execucao } = bancada
        const camadas = camadasDe(bancada)
        const emBranco = () => camadas.filter((camada) => !vigia.pintou(camada))
        function olhar() {
          // Drawing in software is slow: only while a layer has still to be seen.
          if (emBranco().length) execucao.redesenhar()
          // No await may slip in between the redraw and this look.
          vigia.olhar(camadas)
        }

        meioMinuto(bancada, olhar)
        for (const { nome } of ficha.momentos) {
          const noMeio = () => (execucao.f.p.momentoK[nome] ?? 0) >= 0.5
          for (const fim = execucao.agora() + MAIOR_ESPERA_S; !noMeio() && execucao.agora() < fim; )
            execucao.ensaiar(DT)
          expect(noMeio(), nome).toBe(true)
          olhar()
        }
        andar(bancada, 3)
        expect(vigia.falhas()).toEqual([])
        expect(
          emBranco().map((camada) => `camada ${camadas.indexOf(camada)}, em ${camada.parentElement?.className}`),
        ).toEqual([])
      })

      test('draws no more after two minutes than after one half', async () => {
        const bancada = await abrir({ ficha, qualidade: 'baixo', onde: 'previa' })
        // Four rounds of 30 s. The first, which holds the intro, is dropped, so the last one (90
        // to 120 s) is compared with the second (30 to 60 s).
        const [, ...rodadas] = Array.from({ length: 4 }, () => {
          const antes = bancada.vigia.pinceladas()
          meioMinuto(bancada)
          return bancada.vigia.pinceladas() - antes
        })
        expect(bancada.vigia.falhas()).toEqual([])
        // Things that pile up add strokes from round to round. Luck gets a margin: 1000 strokes in
        // the first counted round allow 1600 in the last.
        expect(rodadas.at(-1)).toBeLessThanOrEqual(1.6 * (rodadas[0] ?? 0))
      })

      test.for([
        { qualidade: 'medio', tInicial: 0, onde: 'compacto' },
        { qualidade: 'baixo', tInicial: 0, onde: 'miniatura' },
        { qualidade: 'baixo', tInicial: 60, onde: 'completo' },
      ] as const)('stands a card that changes under it: $qualidade, $onde, from $tInicial s', async (caso) => {
        const bancada = await abrir({ ficha, ...caso, semPaleta: true, opcoes: { fase: ficha.nFases - 1 } })
        const { geo } = bancada.execucao.f
        const soltos = new Set<Element>()
        // Each turn plays on the old shape and only then changes it: the first three changes come
        // at about 0.3, 0.6 and 0.9 s, the later ones 4 s apart.
        for (const [i, mudar] of MUDANCAS.entries()) {
          bancada.voz({ falando: i % 2 === 0 })
          andar(bancada, i < 3 ? 0.3 : 4, (k) =>
            Object.assign(bancada.mouse, { x: geo.w * k, y: geo.h * k, dentro: i > 4 }),
          )
          for (const el of soltos) el.remove()
          const mudanca = mudar(geo)
          for (const { el } of mudanca.blocos ?? []) soltos.add(el)
          // Changed in place, because the engine goes on reading this same object; the block
          // version goes up even when only the size changed.
          Object.assign(geo, mudanca, { versaoBlocos: geo.versaoBlocos + 1 })
          // A step of no length on the new shape: a division by the time step would give NaN or
          // infinity here.
          bancada.execucao.ensaiar(0)
        }
        andar(bancada, 1)
        bancada.vigia.olhar(camadasDe(bancada).filter((camada) => !(camada instanceof HTMLCanvasElement)))
        expect(bancada.vigia.falhas()).toEqual([])
      })

      test('holds no flash in its one picture for reduced motion', async () => {
        const { execucao, slots, vigia } = await abrir({ ficha, qualidade: 'baixo', onde: 'previa', reduzido: true })
        execucao.simular(instanteParado(execucao.duracaoDaIntro()), 1 / 30)
        const { w, h, capa } = execucao.f.geo
        // Holds only the body: each front canvas is scaled to w by h and drawn capa px higher,
        // which cuts the cover off.
        const corpo = new OffscreenCanvas(w, h - capa).getContext('2d')
        for (const tela of slots.frente.querySelectorAll('canvas')) corpo?.drawImage(tela, 0, -capa, w, h)
        const alfas = corpo?.getImageData(0, 0, w, h - capa).data.filter((_, i) => i % 4 === 3) ?? []
        const veu = alfas.toSorted()[alfas.length >> 1]
        // A middle value below 40 of 255 means that at least half of the body is less than about
        // 16 % opaque; small bright shapes do not raise it.
        expect(veu, 'o alfa mediano sobre o corpo').toBeLessThan(40)
        expect(vigia.falhas()).toEqual([])
      })

      // Software forgives both; a graphics card may draw black.
      test('has no shader that raises what may be negative, or steps between falling edges', async () => {
        const frags = (await ficha.carregar?.())?.().camadas.flatMap((camada) =>
          camada.tipo === 'shader' ? camada.frag : [],
        )
        // Line comments go first, or a pow( written in one would count as a call. An effect
        // without shaders leaves an empty text, and passes.
        const frag = frags?.join('\n').replace(/\/\/.*/g, '') ?? ''
        // pow(x, 2.) is reported; pow(abs(x), 2.) and pow(2., x) pass.
        expect(chamadas(frag, 'pow').filter(([base = '']) => !/^((max|abs|clamp)\(.*\)|[\d.]+)$/.test(base))).toEqual(
          [],
        )
        expect(chamadas(frag, 'smoothstep').filter(desce)).toEqual([])
      })

      if (!PESSOAIS.has(ficha.id)) return
      test('shows a person the same art whatever the luck, and another person another', async () => {
        // Opens the bench without the shared abrir, since this watch has to keep its traces. It
        // must stop before the next one starts, because both patch the same prototype.
        async function tracosDe(name: string, sorte: number) {
          const vigia = vigiar({ guardarTracos: true })
          onTestFinished(vigia.parar)
          const bancada = await abrirBancada({
            ficha,
            qualidade: 'baixo',
            sorte,
            opcoes: { fase: 0 },
            pessoa: { ...DONA, name },
          })
          andar(bancada, 3)
          bancada.fechar()
          vigia.parar()
          return vigia.tracos
        }
        // Awaited one after another: side by side, each watch would record the other cards'
        // strokes as well.
        const [uma, outra, alheia] = [
          await tracosDe('beatriz', 1),
          await tracosDe('beatriz', 2),
          await tracosDe('caio', 1),
        ]
        // Strokes common to all cards drop out because the other person's card has them too; what
        // is left follows the person and not the luck.
        expect([...uma].filter((traco) => outra.has(traco) && !alheia.has(traco)).length).toBeGreaterThan(20)
      })
    },
  )
}
