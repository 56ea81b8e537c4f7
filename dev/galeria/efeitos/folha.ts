// The page that `npm run efeitos` photographs: one row of a contact sheet, as its address says.
import '../ponte.ts'
import '@fontsource-variable/inter'
import '@fontsource/cinzel/600.css'
import '@fontsource/cinzel/700.css'
import '../../../renderer/src/estilos/index.css'
import './folha.css'
import { criarPintura } from '../../../renderer/src/lib/fx/hover/pintura.ts'
import { caixaDoCartao, SANGRIA } from '../../../renderer/src/lib/fx/motor/geometria.ts'
import { instanteParado } from '../../../renderer/src/lib/fx/motor/index.ts'
import { QUALIDADES } from '../../../renderer/src/lib/fx/motor/qualidade.ts'
import { EFEITOS } from '../../../renderer/src/lib/fx/presets/index.ts'
import { gerador } from '../../../renderer/src/lib/fx/semente.ts'
import { aplicarTema, TEMAS } from '../../../renderer/src/lib/tema/index.ts'
import { abrirBancada } from './bancada.tsx'
import { FICHAS } from './Cartao.tsx'
import { FIGURAS } from './figuras.ts'

/**
 * Must rise: the bench's clock only goes forward, so an earlier second after a later one would
 * repeat the same picture.
 */
const INSTANTES_S = [0.15, 0.4, 0.7, 1, 1.5, 2.6, 8]
const INSTANTES_DA_FAIXA_S = [0.2, 1.3, 3.1]
/** Long enough for a signal to have eased in. */
const POSE_S = 1.2
const LINHA = { w: 224, h: 44 }
/**
 * Room on each side for what a strip paints beyond its row, so a cell is 244 by 64 px.
 */
const SOBRA = 10
/**
 * Leaves 70 px on each side of the origin, 10 more than a figure may use.
 */
const LADO_DA_FIGURA = 140

const pedido = new URLSearchParams(location.search)

/** A misspelt word would otherwise give the usual picture under another name. */
function escolher<T extends string>(nome: string, valor: string, aceitos: readonly T[]): T {
  const aceito = aceitos.find((aceito) => aceito === valor)
  if (!aceito) throw new Error(`Não há ${nome} "${valor}". Há: ${aceitos.join(', ')}.`)
  return aceito
}

/** The first of those that it accepts, unless the address says another. */
const opcao = <T extends string>(nome: string, aceitos: readonly [T, ...T[]]) =>
  escolher(nome, pedido.get(nome) || aceitos[0], aceitos)

function vestir() {
  // "dark" is put first because the first entry is the default, and filtered from the rest so that
  // it is not listed twice.
  aplicarTema(opcao('tema', ['dark', ...Object.keys(TEMAS).filter((tema) => tema !== 'dark')]))
  document.body.dataset['capa'] = opcao('capa', ['nenhuma', 'clara', 'escura'])
}

/** Stops at each picture, and tells its name and where it is. */
async function* linhaDe(id: string, linha: string) {
  const ficha = FICHAS.find((ficha) => ficha.id === id)
  if (!ficha) throw new Error(`Não há efeito ${id}. Há: ${FICHAS.map(({ id }) => id).join(', ')}, faixas e kit.`)
  escolher('linha', linha, [...Object.keys(QUALIDADES), 'fase1', 'fase2', 'fase3'])
  // Rows named after a phase match no quality and are played at "ultra".
  const qualidade = Object.values(QUALIDADES).find(({ nome }) => nome === linha)?.nome ?? 'ultra'
  const onde = opcao('onde', ['compacto', 'completo', 'previa', 'miniatura'])
  // "fase2" gives 2, and a quality without a digit gives 0, the first phase.
  const fase = Number(/\d/.exec(linha) ?? 0)
  // Phases count from 0, so with three of them "fase3" yields no picture. This happens before a
  // bench is opened.
  if (fase && fase >= ficha.nFases) return
  const { avancar, ateOMomento, voz, mouse, cartao, execucao } = await abrirBancada({
    ficha,
    qualidade,
    onde,
    opcoes: { fase },
  })

  function foto(nome: string) {
    // Measured for each picture, then widened on every side by the bleed, so what spills round the
    // card is in the frame.
    const { x, y, width, height } = caixaDoCartao(cartao).getBoundingClientRect()
    return { nome, clip: { x: x - SANGRIA, y: y - SANGRIA, width: width + 2 * SANGRIA, height: height + 2 * SANGRIA } }
  }
  function pose(nome: string) {
    avancar(execucao.agora() + POSE_S)
    return foto(nome)
  }

  if (onde === 'miniatura') {
    // A second preset, built only to read which frame it prefers; without one, the instant is
    // worked out from the length of the intro.
    const preset = (await ficha.carregar?.())?.()
    avancar(preset?.quadroDaVitrine ?? instanteParado(execucao.duracaoDaIntro()))
    yield foto('parada')
    return
  }
  // The generator stops at each yield, and the clock stands still until the caller has taken its
  // picture and asks for the next.
  for (const t of INSTANTES_S) {
    avancar(t)
    yield foto(`${t} s`)
  }
  voz({ falando: true })
  yield pose('falando')
  // Each call publishes the whole state, so muting also ends the speech, and the empty one below
  // clears both before the pointer arrives.
  voz({ mudo: true })
  yield pose('mudo')
  voz({})
  // Changed in place, because the running effect holds this very object and would not see a new
  // one.
  Object.assign(mouse, { x: 0.62 * cartao.offsetWidth, y: execucao.f.geo.capa - 20, dentro: true })
  yield pose('apontado')
  mouse.dentro = false
  // The answer is false for an effect without moments, and the row then ends one picture shorter.
  if (ateOMomento()) yield foto('momento')
}

/** Every effect's strip, at a few instants, behind its name. */
function faixas() {
  Math.random = gerador(1)
  const grade = Object.assign(document.body.appendChild(document.createElement('div')), { className: 'folha-faixas' })
  for (const { nome, lista } of EFEITOS) {
    const pintar = criarPintura(lista)
    // Goes on from cell to cell with the same painter, so the second one only plays from 0.2 s to
    // 1.3 s.
    let t = 0
    for (const ate of INSTANTES_DA_FAIXA_S) {
      // The name is set before the canvas is added, since setting `textContent` later would remove
      // it.
      const celula = Object.assign(grade.appendChild(document.createElement('div')), { textContent: nome })
      const tela = celula.appendChild(document.createElement('canvas'))
      Object.assign(tela, {
        width: devicePixelRatio * (LINHA.w + 2 * SOBRA),
        height: devicePixelRatio * (LINHA.h + 2 * SOBRA),
      })
      const ctx = tela.getContext('2d')
      for (; ctx && t < ate; t += 1 / 30) {
        // Every step is painted in full, since the painter is given each `dt`, but only the last
        // remains. The reset also drops the transform, so scale and margin are applied again.
        ctx.reset()
        ctx.scale(devicePixelRatio, devicePixelRatio)
        ctx.translate(SOBRA, SOBRA)
        pintar(ctx, { ...LINHA, t, dt: 1 / 30, v: 1 })
      }
    }
  }
}

/** The art kit's figures, each over its name. */
function kit() {
  Math.random = gerador(1)
  const grade = Object.assign(document.body.appendChild(document.createElement('div')), { className: 'folha-kit' })
  const lado = devicePixelRatio * LADO_DA_FIGURA
  for (const [nome, desenhar] of Object.entries(FIGURAS)) {
    const tela = Object.assign(document.createElement('canvas'), { width: lado, height: lado })
    grade.appendChild(document.createElement('div')).append(tela, nome)
    const ctx = tela.getContext('2d')
    // Puts the origin in the middle and keeps units in CSS pixels: at a ratio of 2 the canvas is
    // 280 px wide and the shift is 140.
    ctx?.setTransform(devicePixelRatio, 0, 0, devicePixelRatio, lado / 2, lado / 2)
    if (ctx) desenhar(ctx)
  }
}

// Names inside a module can't be reached from outside, so the script that drives the page finds
// these on `window`.
Object.assign(window, { folha: { vestir, linhaDe, faixas, kit } })
