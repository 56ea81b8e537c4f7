import type { Qualidade } from '../motor/qualidade.ts'
import { suportaWebgl2 } from '../orcamento.ts'
import type { Area, Camada, Geo, QuadroFx, Tremer } from '../tipos.ts'
import type { CamadaAtiva, Pedido } from './camada.ts'
import { camadaCanvas } from './canvas.ts'
import { camadaDom } from './dom.ts'
import { camadaShader } from './shader.ts'
import { camadaVfx } from './vfx.ts'

export type Slots = Record<'atras' | 'aura' | 'frente', HTMLElement> & { fora: HTMLElement | null }

interface Cartao {
  slots: Slots
  q: Qualidade
  reduzido: boolean
  geo: Geo
  dentro: Area
  fora: Area
  tremer: Tremer
  onSemGpu: () => void
}

type Tipo = Camada['tipo']
type Def<T extends Tipo> = Extract<Camada, { tipo: T }>

const CAMADAS: { [T in Tipo]: (pedido: Pedido<Def<T>>) => CamadaAtiva } = {
  canvas: camadaCanvas,
  shader: camadaShader,
  dom: camadaDom,
  vfx: camadaVfx,
}

const rodar = <T extends Tipo>(tipo: T, pedido: Pedido<Def<T>>) => CAMADAS[tipo](pedido)

function serve({ tipo, gpu, so }: Camada, { q, reduzido }: Cartao): boolean {
  // It would be ready only after the one frame had been drawn.
  if (tipo === 'vfx' && reduzido) return false
  if (!gpu && !so) return true
  const comGpu = q.gpu && suportaWebgl2()
  return (comGpu || !gpu) && (!so || so.includes(comGpu ? q.nome : 'baixo'))
}

function criarCamada(def: Camada, { slots, q, geo, tremer, onSemGpu, ...areas }: Cartao): CamadaAtiva[] {
  const fora = def.slot === 'fora' && slots.fora !== null
  const slot = slots[def.slot ?? 'frente'] ?? slots.frente
  const area = () => (fora ? areas.fora : areas.dentro)
  try {
    return [rodar(def.tipo, { def, slot, q, area, geo, tremer, fora, onSemGpu })]
  } catch (erro) {
    console.warn('[fx] camada', def.tipo, erro)
    return []
  }
}

/** The layers that this level and this machine allow. One that fails never takes the others with it. */
export function criarCamadas(defs: readonly Camada[], cartao: Cartao) {
  const camadas = defs.filter((def) => serve(def, cartao)).flatMap((def) => criarCamada(def, cartao))
  const comFisica = camadas.filter(({ fisica }) => fisica)
  const quebradas = new Set<CamadaAtiva>()

  const emCada = (quais: CamadaAtiva[], passo: 'quadro' | 'ensaiar') => (f: QuadroFx) => {
    for (const camada of quais) {
      try {
        const dar = camada[passo] ?? camada.quadro
        dar(f)
      } catch (erro) {
        if (!quebradas.has(camada)) console.warn('[fx] camada quebrou:', erro)
        quebradas.add(camada)
      }
    }
  }

  return {
    temFisica: comFisica.length > 0,
    quadro: emCada(camadas, 'quadro'),
    ensaiar: emCada(camadas, 'ensaiar'),
    assentar: emCada(comFisica, 'ensaiar'),
    parar() {
      for (const camada of camadas.splice(0)) camada.parar()
    },
  }
}
