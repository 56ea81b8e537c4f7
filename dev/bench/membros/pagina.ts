// Runs in the page: the members panel over the real stores, and the same rows as plain elements.

import { createElement as h, type ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { MembersPanel } from '../../../renderer/src/components/membros/MembersPanel.tsx'
import { createApi } from '../../../renderer/src/lib/api/index.ts'
import { criarEscopo, EscopoContext } from '../../../renderer/src/lib/estado/escopo.ts'
import type { Membro } from '../../../renderer/src/lib/presenca/membros.ts'
import { useMembros } from '../../../renderer/src/lib/presenca/useMembros.ts'
import { useMembrosDoServidor } from '../../../renderer/src/lib/presenca/useMembrosDoServidor.ts'

type Mostrar = (membros: readonly Membro[]) => void

const cargos = ['Moderação', 'Titulares', 'Reservas'].map((name) => ({ id: name, name, color: '#a78bfa' }))
const raiz = () => createRoot(document.body.appendChild(document.createElement('div')))

const pessoa = (i: number): Membro => ({
  name: `conta${i}`,
  exibicao: `Pessoa ${i}`,
  me: false,
  online: i % 4 > 0,
  presenca: 'disponivel',
  voice: null,
  sharing: false,
})

async function painel(membros: readonly Membro[]): Promise<Mostrar> {
  const contas = membros.map(({ name }) => name)
  const cargosDe = Object.fromEntries(contas.map((conta, i) => [conta, cargos.slice(i % 9).map(({ id }) => id)]))
  const escopo = criarEscopo({
    ...createApi({ tokenUrl: '', name: 'eu' }),
    subscribeChannels: () => () => {},
    membrosServidor: async () => ({ membros: contas, cargos, cargosDe, mascote: null }),
  })
  await escopo.ler(useMembrosDoServidor).recarregar()
  flushSync(() => raiz().render(h(EscopoContext, { value: escopo }, h(MembersPanel))))
  return (membros) => flushSync(() => escopo.store(useMembros).setState({ membros }))
}

/** No stores, roles or components; an unchanged member keeps its element, so React passes it by. */
function simples(): Mostrar {
  const onde = raiz()
  const feitas = new WeakMap<Membro, ReactNode>()
  const span = (className: string, ...filhos: ReactNode[]) => h('span', { className }, ...filhos)
  function linha(membro: Membro) {
    const { name, exibicao, online, atividade } = membro
    const feita =
      feitas.get(membro) ??
      h(
        'button',
        { key: name, type: 'button', className: 'mp-row', title: atividade ?? exibicao },
        span('mp-av', span('avatar', exibicao[0]), online && span('presenca')),
        span('mp-texto', span('mp-linha', span('mp-nome', exibicao)), span('mp-sub', online ? atividade : 'Offline')),
      )
    feitas.set(membro, feita)
    return feita
  }
  return (membros) => flushSync(() => onde.render(membros.map(linha)))
}

/** For each list, what plays so many pulls of presence, in each of which the next people change. */
export async function montar(pessoas: number, mudam: number) {
  const inicio = Array.from({ length: pessoas }, (_, i) => pessoa(i))
  function puxadas(mostrar: Mostrar) {
    let membros = inicio
    let vez = 0
    mostrar(membros)
    return (quantas: number) => {
      for (const fim = vez + quantas; vez < fim; vez++) {
        const atividade = `Jogando a partida ${vez}`
        membros = membros.map((membro, i) => ((i + vez) % (pessoas / mudam) ? membro : { ...membro, atividade }))
        mostrar(membros)
      }
    }
  }
  return {
    painel: puxadas(await painel(inicio)),
    simples: puxadas(simples()),
  }
}
