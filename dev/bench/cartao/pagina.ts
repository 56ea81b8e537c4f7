// Runs in the page: the cover cache, and the achievements screen while a screen is shared.
import { createElement as h } from 'react'
import { createRoot } from 'react-dom/client'
import type { Colecao } from '#comum/tipos/conquistas.ts'
import Conquistas from '../../../renderer/src/components/conquistas/Conquistas.tsx'
import { createApi } from '../../../renderer/src/lib/api/index.ts'
import { criarEscopo, EscopoContext } from '../../../renderer/src/lib/estado/escopo.ts'
import { informarOrcamento } from '../../../renderer/src/lib/fx/orcamento.ts'
import { buscarCapa } from '../../../renderer/src/lib/perfil/capas.ts'

/** How many addresses still answer after this many covers. */
export async function capasVivas(quantas: number): Promise<number> {
  const api = { mediaBlobUrl: async (id: string) => URL.createObjectURL(new Blob([id])) }
  const enderecos = await Promise.all(Array.from({ length: quantas }, (_, i) => buscarCapa(api, `capa${i}`)))
  const respostas = await Promise.allSettled(enderecos.map((endereco) => fetch(endereco)))
  return respostas.filter(({ status }) => status === 'fulfilled').length
}

const animacoes = () => document.getAnimations().filter((animacao) => animacao instanceof CSSAnimation).length
const umQuadro = () => new Promise(requestAnimationFrame)

/** How many animations the screen runs before a share, and during it. */
export async function aoTransmitir(colecao: Colecao) {
  const escopo = criarEscopo({ ...createApi({ tokenUrl: '', name: 'eu' }), conquistas: async () => colecao })
  const raiz = createRoot(document.body.appendChild(document.createElement('div')))
  raiz.render(h(EscopoContext, { value: escopo }, h(Conquistas)))
  while (!document.querySelector('[data-a-vista]')) await umQuadro()
  const antes = animacoes()
  informarOrcamento({ transmitindo: true })
  await umQuadro()
  return { base: antes, valor: animacoes() }
}
