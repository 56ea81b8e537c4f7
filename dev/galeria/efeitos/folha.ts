// The page that `npm run efeitos` photographs: one row of a contact sheet, as its address says.
import '../ponte.ts'
import '@fontsource-variable/inter'
import '@fontsource/cinzel/600.css'
import '@fontsource/cinzel/700.css'
import '../../../renderer/src/estilos/index.css'
import './folha.css'
import { criarPintura } from '../../../renderer/src/lib/fx/hover/pintura.ts'
import { caixaDoCartao, SANGRIA } from '../../../renderer/src/lib/fx/motor/geometria.ts'
import { QUALIDADES } from '../../../renderer/src/lib/fx/motor/qualidade.ts'
import { EFEITOS } from '../../../renderer/src/lib/fx/presets/index.ts'
import { gerador } from '../../../renderer/src/lib/fx/semente.ts'
import { aplicarTema } from '../../../renderer/src/lib/tema/index.ts'
import { abrirBancada } from './bancada.tsx'
import { FICHAS } from './Cartao.tsx'

const INSTANTES_S = [0.15, 0.4, 0.7, 1, 1.5, 2.6, 8]
const INSTANTES_DA_FAIXA_S = [0.2, 1.3, 3.1]
/** Long enough for a signal to have eased in. */
const POSE_S = 1.2
const LINHA = { w: 224, h: 44 }
const SOBRA = 10

const pedido = new URLSearchParams(location.search)
aplicarTema(pedido.get('tema') ?? 'dark')
document.body.dataset['capa'] = pedido.get('capa') ?? ''

/** Stops at each picture, and tells its name and where it is. */
async function* linhaDe(id: string, linha: string) {
  const ficha = FICHAS.find((ficha) => ficha.id === id)
  if (!ficha) throw new Error(`Não há efeito ${id}.`)
  const qualidade = Object.values(QUALIDADES).find(({ nome }) => nome === linha)?.nome ?? 'ultra'
  const onde = (['completo', 'previa'] as const).find((onde) => onde === pedido.get('onde')) ?? 'compacto'
  const fase = Number(/\d/.exec(linha) ?? 0)
  if (fase && fase >= ficha.nFases) return
  const { avancar, ateOMomento, voz, mouse, cartao, execucao } = await abrirBancada({
    ficha,
    qualidade,
    onde,
    opcoes: { fase },
  })

  function foto(nome: string) {
    const { x, y, width, height } = caixaDoCartao(cartao).getBoundingClientRect()
    return { nome, clip: { x: x - SANGRIA, y: y - SANGRIA, width: width + 2 * SANGRIA, height: height + 2 * SANGRIA } }
  }
  function pose(nome: string) {
    avancar(execucao.agora() + POSE_S)
    return foto(nome)
  }

  for (const t of INSTANTES_S) {
    avancar(t)
    yield foto(`${t} s`)
  }
  voz({ falando: true })
  yield pose('falando')
  voz({ mudo: true })
  yield pose('mudo')
  voz({})
  Object.assign(mouse, { x: 0.62 * cartao.offsetWidth, y: execucao.f.geo.capa - 20, dentro: true })
  yield pose('apontado')
  mouse.dentro = false
  if (ateOMomento()) yield foto('momento')
}

/** Every effect's strip, at a few instants, behind its name. */
function faixas() {
  Math.random = gerador(1)
  const grade = Object.assign(document.body.appendChild(document.createElement('div')), { className: 'folha-faixas' })
  for (const { nome, lista } of EFEITOS) {
    const pintar = criarPintura(lista)
    let t = 0
    for (const ate of INSTANTES_DA_FAIXA_S) {
      const celula = Object.assign(grade.appendChild(document.createElement('div')), { textContent: nome })
      const tela = celula.appendChild(document.createElement('canvas'))
      Object.assign(tela, {
        width: devicePixelRatio * (LINHA.w + 2 * SOBRA),
        height: devicePixelRatio * (LINHA.h + 2 * SOBRA),
      })
      const ctx = tela.getContext('2d')
      for (; ctx && t < ate; t += 1 / 30) {
        ctx.reset()
        ctx.scale(devicePixelRatio, devicePixelRatio)
        ctx.translate(SOBRA, SOBRA)
        pintar(ctx, { ...LINHA, t, dt: 1 / 30, v: 1 })
      }
    }
  }
}

Object.assign(window, { folha: { linhaDe, faixas } })
