import { type ComponentType, useRef, useState } from 'react'
import type { Amigo } from '#comum/tipos/amigos.ts'
import { contem, nomeDoAmigo, termoDe } from '../../../lib/amigos/nomes.ts'
import { usePrivado } from '../../../lib/amigos/usePrivado.ts'
import { useFocoRetomado } from '../../../lib/pagina/foco.ts'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { Abas } from '../../base/controles/Abas.tsx'
import { Carregando, Falha, Vazio } from '../../base/estados/Estado.tsx'
import { Cabecalho } from '../../base/tela/Cabecalho.tsx'
import { Contagem } from '../../base/tela/Linha.tsx'
import { IconUsers } from '../../icons/index.ts'
import { Busca } from '../pecas.tsx'
import { Adicionar } from './Adicionar.tsx'
import { Bloqueado, LinhaDeAmigo, PedidoEnviado, PedidoRecebido, type PropsDaPessoa } from './Linha.tsx'
import './AmigosTela.css'

function Pendentes() {
  const pendentes = usePrivado((p) => p.pendentes)
  return <>Pendentes {pendentes > 0 && <Contagem>{pendentes}</Contagem>}</>
}

const ABAS = [
  { id: 'online', rotulo: 'Online' },
  { id: 'todos', rotulo: 'Todos' },
  { id: 'pendentes', rotulo: <Pendentes /> },
  { id: 'bloqueados', rotulo: 'Bloqueados' },
  { id: 'adicionar', rotulo: 'Adicionar amigo' },
] as const

type Aba = (typeof ABAS)[number]['id']
type AbaDeLista = Exclude<Aba, 'adicionar'>

interface Secao {
  titulo: string
  pessoas: readonly Amigo[]
  Linha: ComponentType<PropsDaPessoa>
}

/** The lists of one tab that have somebody to show, and what it says when none has. */
function useSecoes(aba: AbaDeLista, termo: string): { secoes: Secao[]; vazio: string } {
  const amigos = usePrivado((p) => p.amigos)
  const { recebidos, enviados } = usePrivado((p) => p.pedidos)
  const bloqueados = usePrivado((p) => p.bloqueados)
  const porConta = useMembros((m) => m.porConta)

  const achada = (pessoa: Amigo) => contem(nomeDoAmigo(pessoa, porConta), termo) || contem(pessoa.etiqueta, termo)
  function secao(titulo: string, todas: readonly Amigo[], Linha: Secao['Linha']): Secao[] {
    const pessoas = todas.filter(achada)
    return pessoas.length ? [{ titulo, pessoas, Linha }] : []
  }
  const ninguem = termo && 'Ninguém com esse nome.'

  switch (aba) {
    case 'online': {
      const online = amigos.filter(({ id }) => porConta.get(id)?.online)
      return { secoes: secao('Online', online, LinhaDeAmigo), vazio: ninguem || 'Nenhum amigo online agora.' }
    }
    case 'todos':
      return {
        secoes: secao('Todos os amigos', amigos, LinhaDeAmigo),
        vazio: ninguem || 'Você ainda não tem amigos aqui. Adicione alguém pela etiqueta.',
      }
    case 'pendentes':
      return {
        secoes: [...secao('Recebidos', recebidos, PedidoRecebido), ...secao('Enviados', enviados, PedidoEnviado)],
        vazio: 'Não há pedidos pendentes.',
      }
    case 'bloqueados':
      return { secoes: secao('Bloqueados', bloqueados, Bloqueado), vazio: 'Você não bloqueou ninguém.' }
  }
}

function Pessoas({ aba, termo }: { aba: AbaDeLista; termo: string }) {
  const { secoes, vazio } = useSecoes(aba, termo)
  const loading = usePrivado((p) => p.loading)
  // After one good sync, a failed one leaves the lists as they were.
  const falha = usePrivado((p) => !p.etiqueta && p.error)
  const refresh = usePrivado((p) => p.refresh)
  if (loading) return <Carregando />
  if (falha) return <Falha texto={falha} onTentar={refresh} />
  if (!secoes.length) return <Vazio icone={<IconUsers size={26} />} titulo={vazio} />
  return secoes.map(({ titulo, pessoas, Linha }) => (
    <section key={titulo} className="amigos-secao">
      <h2>{`${titulo} — ${pessoas.length}`}</h2>
      <ul>
        {pessoas.map((pessoa) => (
          <Linha key={pessoa.id} pessoa={pessoa} />
        ))}
      </ul>
    </section>
  ))
}

/** Friends, requests and blocked people, and the way to add somebody. */
export default function AmigosTela() {
  const temPedidos = usePrivado((p) => p.pendentes > 0)
  const [aba, setAba] = useState<Aba>(temPedidos ? 'pendentes' : 'online')
  const [busca, setBusca] = useState('')
  const tela = useRef<HTMLElement>(null)
  useFocoRetomado(tela)
  return (
    <section ref={tela} className="amigos" aria-label="Amigos">
      <Cabecalho icone={<IconUsers size={18} />} titulo="Amigos">
        <Abas className="amigos-abas" rotulo="Listas de amigos" abas={ABAS} atual={aba} onTrocar={setAba} />
      </Cabecalho>
      {aba === 'adicionar' ? (
        <Adicionar />
      ) : (
        <>
          <div className="amigos-busca">
            <Busca rotulo="Buscar" value={busca} onMudar={setBusca} />
          </div>
          <div key={aba} className="amigos-corpo" role="tabpanel">
            <Pessoas aba={aba} termo={termoDe(busca)} />
          </div>
        </>
      )}
    </section>
  )
}
