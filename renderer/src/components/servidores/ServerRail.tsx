import { memo, useEffect, useRef } from 'react'
import { OFICIAL, type Servidor } from '#comum/tipos/servidores.ts'
import { useCentro } from '../../lib/centro.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useNovidades } from '../../lib/novidades/useNovidades.ts'
import { escreverNaSala } from '../../lib/pagina/escrever.ts'
import { andarPor } from '../../lib/pagina/setas.ts'
import { meuNome, useConfig } from '../../lib/preferencias/configuracao.ts'
import { useAtividadeServidores } from '../../lib/servidores/useAtividadeServidores.ts'
import { useServidorAberto, useServidores } from '../../lib/servidores/useServidores.ts'
import { IconeServidor } from '../base/IconeServidor.tsx'
import { Avatar } from '../base/pessoa/Avatar.tsx'
import { IconCompass, IconGear, IconLoja, IconPlus, IconSparkles } from '../icons/index.ts'
import { BotaoDoPrivado } from './BotaoDoPrivado.tsx'
import { BotaoDoTrilho } from './BotaoDoTrilho.tsx'
import './ServerRail.css'

/** What stands for the official server until the list is there, and for who has left it. */
const MUREL: Servidor = { id: OFICIAL, nome: 'Murel', oficial: true, souDono: false }
const MARCAS = { mencao: 'menção a você', naoLida: 'mensagens novas' }

const andar = andarPor('button')

interface PropsDoServidor {
  servidor: Servidor
  aberto: boolean
  /** Tab stops at one server of the list; the arrows reach the others. */
  parada?: boolean
}

const BotaoDeServidor = memo(function BotaoDeServidor({ servidor, aberto, parada = true }: PropsDoServidor) {
  const { id, nome, oficial } = servidor
  const marca = useAtividadeServidores((a) => a.marcas[id])
  const abrirServidor = useNavegacao((n) => n.abrirServidor)
  const botao = useRef<HTMLButtonElement>(null)
  useEffect(() => {
    if (!aberto) return
    // With the frame: any sooner, it lays out a screen that the service's answers are about to change.
    const quadro = requestAnimationFrame(() => botao.current?.scrollIntoView({ block: 'nearest' }))
    return () => cancelAnimationFrame(quadro)
  }, [aberto])

  return (
    <BotaoDoTrilho
      ref={botao}
      rotulo={oficial ? 'Servidor oficial do Murel' : `Servidor ${nome}`}
      title={oficial ? 'Murel (oficial)' : nome}
      aria-description={marca && MARCAS[marca]}
      aria-current={aberto || undefined}
      tabIndex={parada ? 0 : -1}
      onClick={() => {
        abrirServidor(id)
        escreverNaSala()
      }}
      marca={
        marca && (
          <span className="trilho-marca" data-marca={marca} role="img" aria-label={MARCAS[marca]}>
            {marca === 'mencao' && '@'}
          </span>
        )
      }
    >
      <IconeServidor servidor={servidor} />
    </BotaoDoTrilho>
  )
})

/** The id of the server on the screen; Descobrir and the shop have buttons of their own, which say where the user is. */
function useServidorNaTela(): string | null {
  const aberto = useNavegacao((n) => (n.privado ? null : n.servidorAtual))
  return useCentro((c) => c.tela === 'descobrir' || c.tela === 'loja') ? null : aberto
}

function Oficial() {
  const noOficial = useServidorAberto((s) => s.noOficial)
  const servidor = useServidores((s) => s.servidores.find(({ oficial }) => oficial)) ?? MUREL
  const aberto = useServidorNaTela() === OFICIAL
  if (noOficial) return <BotaoDeServidor servidor={servidor} aberto={aberto} />
  return <IconeServidor servidor={MUREL} className="trilho-fora" />
}

function Retrato() {
  const nome = useConfig(meuNome)
  const avatar = useConfig((c) => c.avatar)
  const cor = useConfig((c) => c.cor)
  const conta = useConfig((c) => c.name ?? '')
  const mudar = useNavegacao((n) => n.mudar)
  return (
    <BotaoDoTrilho
      rotulo="Seu perfil e o que jogar hoje"
      // The hint names it: a label would have to repeat the initials of somebody without a photo.
      aria-label={undefined}
      data-redondo
      onClick={() => mudar({ popup: { tipo: 'card', nome: conta, completo: true } })}
    >
      <Avatar name={nome} src={avatar} cor={cor} size={44} />
    </BotaoDoTrilho>
  )
}

function SeusServidores() {
  const servidores = useServidores((s) => s.servidores).filter(({ oficial }) => !oficial)
  const aberto = useServidorNaTela()
  const parada = servidores.find(({ id }) => id === aberto) ?? servidores[0]
  if (!parada) return null
  return (
    <ul className="trilho-lista" aria-label="Seus servidores">
      {servidores.map((servidor) => (
        <li key={servidor.id}>
          <BotaoDeServidor servidor={servidor} aberto={servidor.id === aberto} parada={servidor === parada} />
        </li>
      ))}
    </ul>
  )
}

function Descobrir() {
  const aberto = useCentro((c) => c.tela === 'descobrir')
  const abrir = useNavegacao((n) => n.abrirTela)
  return (
    <BotaoDoTrilho rotulo="Descobrir servidores" aria-pressed={aberto} onClick={() => abrir('descobrir')}>
      <IconCompass size={20} />
    </BotaoDoTrilho>
  )
}

function Loja() {
  const aberta = useCentro((c) => c.tela === 'loja')
  const abrir = useNavegacao((n) => n.abrirTela)
  return (
    <BotaoDoTrilho rotulo="Loja" aria-pressed={aberta} onClick={() => abrir('loja')}>
      <IconLoja size={20} />
    </BotaoDoTrilho>
  )
}

function Novidades() {
  const novidadeNaoLida = useNovidades((n) => n.naoLida && n.atual?.version)
  const mudar = useNavegacao((n) => n.mudar)
  return (
    <BotaoDoTrilho
      rotulo={novidadeNaoLida ? `Novidades, versão ${novidadeNaoLida} não vista` : 'Novidades'}
      title={novidadeNaoLida ? `Novidades da versão ${novidadeNaoLida}` : 'Novidades'}
      marca={novidadeNaoLida && <span className="trilho-ponto" />}
      onClick={() => mudar({ novidadesAbertas: true })}
    >
      <IconSparkles size={20} />
    </BotaoDoTrilho>
  )
}

/** The narrow column at the left edge: every server of the user's, and the places that belong to none. */
export function ServerRail() {
  const mudar = useNavegacao((n) => n.mudar)
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  const carregado = useServidores((s) => s.carregado)
  return (
    <nav className="trilho" aria-label="Servidores" onKeyDown={andar}>
      <Oficial />
      <Retrato />
      <BotaoDoPrivado />
      <hr />
      <SeusServidores />
      {/* Any sooner, the servers would push them down, and come under the pointer in their place. */}
      {carregado && (
        <>
          <BotaoDoTrilho rotulo="Adicionar um servidor" onClick={() => mudar({ servidorDialog: 'novo' })}>
            <IconPlus size={20} />
          </BotaoDoTrilho>
          <Descobrir />
          <Loja />
        </>
      )}
      <footer>
        <Novidades />
        <BotaoDoTrilho rotulo="Configurações" onClick={() => abrirAjustes()}>
          <IconGear size={20} />
        </BotaoDoTrilho>
      </footer>
    </nav>
  )
}
