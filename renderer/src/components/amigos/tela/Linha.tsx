import { memo, type ReactNode } from 'react'
import type { Amigo } from '#comum/tipos/amigos.ts'
import { nomeDoAmigo } from '../../../lib/amigos/nomes.ts'
import { useConversas } from '../../../lib/amigos/useConversas.ts'
import { usePrivado } from '../../../lib/amigos/usePrivado.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { Botao, BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconChat, IconCheck, IconPhone, IconX } from '../../icons/index.ts'
import { Retrato } from '../pecas.tsx'
import { MaisOpcoes } from './MaisOpcoes.tsx'

export interface PropsDaPessoa {
  pessoa: Amigo
}

interface Props extends PropsDaPessoa {
  nome: string
  detalhe: string
  onClick?: () => void
  /** The buttons at its right. */
  children: ReactNode
}

function Linha({ pessoa, nome, detalhe, onClick, children }: Props) {
  const Quem = onClick ? 'button' : 'div'
  return (
    <li className="amigos-linha">
      {/* The keyboard has the same action among the buttons. */}
      <Quem className="amigos-quem" {...(onClick && { onClick, tabIndex: -1 })}>
        <Retrato conta={pessoa.id} nome={nome} size={36} />
        <b>{nome}</b>
        <small>
          {pessoa.etiqueta && <span className="amigos-etiqueta">{pessoa.etiqueta} · </span>}
          {detalhe}
        </small>
      </Quem>
      {children}
    </li>
  )
}

/** A row's shown name, and the store's actions, which it needs only at a click. */
function usePessoa(pessoa: Amigo) {
  const nome = useMembros((m) => nomeDoAmigo(pessoa, m.porConta))
  return { nome, priv: useEscopo().ler(usePrivado) }
}

export const LinhaDeAmigo = memo(function LinhaDeAmigo({ pessoa }: PropsDaPessoa) {
  const { id } = pessoa
  const { nome } = usePessoa(pessoa)
  const online = useMembros((m) => m.porConta.get(id)?.online)
  const { abrirDm, ligarPara } = useConversas()
  const conversar = () => abrirDm(id)
  return (
    <Linha pessoa={pessoa} nome={nome} detalhe={online ? 'Online' : 'Offline'} onClick={conversar}>
      <BotaoIcone rotulo={`Mandar mensagem para ${nome}`} title="Mensagem" onClick={conversar}>
        <IconChat size={17} />
      </BotaoIcone>
      <BotaoIcone rotulo={`Ligar para ${nome}`} title="Ligar" data-tom="certo" onClick={() => ligarPara(id)}>
        <IconPhone size={17} />
      </BotaoIcone>
      <MaisOpcoes conta={id} nome={nome} />
    </Linha>
  )
})

function ApagarPedido({ conta, rotulo, title }: { conta: string; rotulo: string; title: string }) {
  const { acao, apagarPedido } = useEscopo().ler(usePrivado)
  return (
    <BotaoIcone
      rotulo={rotulo}
      title={title}
      data-tom="perigo"
      data-perigo
      onClick={() => acao(() => apagarPedido(conta), undefined, conta)}
    >
      <IconX size={17} />
    </BotaoIcone>
  )
}

export function PedidoRecebido({ pessoa }: PropsDaPessoa) {
  const { nome, priv } = usePessoa(pessoa)
  const aceitar = () => priv.acao(() => priv.aceitar(pessoa.id), `${nome} agora é seu amigo.`, pessoa.id)
  return (
    <Linha pessoa={pessoa} nome={nome} detalhe="Pedido de amizade recebido">
      <BotaoIcone rotulo={`Aceitar ${nome}`} title="Aceitar" data-tom="certo" data-perigo onClick={aceitar}>
        <IconCheck size={17} />
      </BotaoIcone>
      <ApagarPedido conta={pessoa.id} rotulo={`Recusar ${nome}`} title="Recusar" />
    </Linha>
  )
}

export function PedidoEnviado({ pessoa }: PropsDaPessoa) {
  const { nome } = usePessoa(pessoa)
  return (
    <Linha pessoa={pessoa} nome={nome} detalhe="Pedido de amizade enviado">
      <ApagarPedido conta={pessoa.id} rotulo={`Cancelar o pedido para ${nome}`} title="Cancelar" />
    </Linha>
  )
}

export function Bloqueado({ pessoa }: PropsDaPessoa) {
  const { nome, priv } = usePessoa(pessoa)
  const desbloquear = () => priv.acao(() => priv.desbloquear(pessoa.id), `${nome} foi desbloqueado.`, pessoa.id)
  return (
    <Linha pessoa={pessoa} nome={nome} detalhe="Bloqueado">
      <Botao tamanho="pequeno" data-perigo onClick={desbloquear}>
        Desbloquear
      </Botao>
    </Linha>
  )
}
