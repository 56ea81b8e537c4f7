import { memo, useState } from 'react'
import type { Conversa } from '#comum/tipos/amigos.ts'
import { temChamada } from '../../../lib/amigos/estado.ts'
import { contem, nomeDaConversa, termoDe } from '../../../lib/amigos/nomes.ts'
import { usePrivado } from '../../../lib/amigos/usePrivado.ts'
import { useApi, useEscopo } from '../../../lib/estado/escopo.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { escreverNaSala } from '../../../lib/pagina/escrever.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { andarPor } from '../../../lib/pagina/setas.ts'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { Botao, BotaoIcone } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Esqueleto } from '../../base/estados/Estado.tsx'
import { Contagem, GrupoDeLinhas, Linha } from '../../base/tela/Linha.tsx'
import { IconPhone, IconPlus, IconUsers } from '../../icons/index.ts'
import { Busca, Retrato, RetratoDeGrupo } from '../pecas.tsx'
import './DmSidebar.css'

const RETRATO_PX = 32
const MAIOR_CONTAGEM = 99

const andar = andarPor('.linha-botao')

function Situacao({ conversa }: { conversa: Conversa }) {
  const { id, tipo, com, membros } = conversa
  const { name } = useApi()
  const dentro = useChamada((c) => c.channel === id)
  const online = useMembros((m) => m.porConta.get(com?.id ?? '')?.online)
  if (dentro || temChamada(conversa, name)) {
    return (
      <span className="diretas-em-chamada">
        <IconPhone size={11} /> Em chamada
      </span>
    )
  }
  if (tipo === 'grupo') return plural(membros.length, 'membro', 'membros')
  return online ? 'Online' : 'Offline'
}

const LinhaDeConversa = memo(function LinhaDeConversa({ conversa }: { conversa: Conversa }) {
  const { id, tipo, com, naoLidas } = conversa
  const { ler } = useEscopo()
  const nome = useMembros((m) => nomeDaConversa(conversa, m.porConta))
  const aberta = useNavegacao((n) => n.privado?.conversa === id)
  const retrato =
    tipo === 'grupo' ? <RetratoDeGrupo size={RETRATO_PX} /> : <Retrato conta={com?.id} nome={nome} size={RETRATO_PX} />
  return (
    <Linha
      icone={retrato}
      nome={nome}
      detalhe={<Situacao conversa={conversa} />}
      aberta={aberta}
      forte={naoLidas > 0}
      onClick={() => {
        ler(useNavegacao).abrirConversa(id)
        escreverNaSala()
      }}
    >
      {naoLidas > 0 && (
        <Contagem role="img" aria-label={plural(naoLidas, 'mensagem não lida', 'mensagens não lidas')}>
          {naoLidas > MAIOR_CONTAGEM ? `${MAIOR_CONTAGEM}+` : naoLidas}
        </Contagem>
      )}
    </Linha>
  )
})

function Conversas({ termo }: { termo: string }) {
  const conversas = usePrivado((p) => p.conversas)
  const loading = usePrivado((p) => p.loading)
  const error = usePrivado((p) => p.error)
  const achadas = conversas.filter(({ nome }) => contem(nome, termo))
  return (
    <>
      {error && <Alerta>{error}</Alerta>}
      {loading && <Esqueleto linhas={4} />}
      {!loading && !conversas.length && (
        <p className="canais-nota">
          Suas conversas aparecem aqui. Abra a de um amigo pela tela <b>Amigos</b>.
        </p>
      )}
      {termo && !achadas.length && <p className="canais-nota">Nenhuma conversa com esse nome.</p>}
      {achadas.map((conversa) => (
        <LinhaDeConversa key={conversa.id} conversa={conversa} />
      ))}
    </>
  )
}

function Amigos() {
  const pendentes = usePrivado((p) => p.pendentes)
  const aberta = useNavegacao((n) => !n.privado?.conversa)
  const abrirAmigos = useNavegacao((n) => n.abrirAmigos)
  return (
    <Linha icone={<IconUsers size={18} />} nome="Amigos" aberta={aberta} onClick={abrirAmigos}>
      {pendentes > 0 && (
        <Contagem role="img" aria-label={plural(pendentes, 'pedido de amizade', 'pedidos de amizade')}>
          {pendentes}
        </Contagem>
      )}
    </Linha>
  )
}

/** The list of conversations, which takes the channels' place in their column. */
export function DmSidebar() {
  const mudar = useNavegacao((n) => n.mudar)
  const [busca, setBusca] = useState('')
  const criar = (
    <BotaoIcone rotulo="Criar grupo" onClick={() => mudar({ novoGrupo: {} })}>
      <IconPlus size={15} />
    </BotaoIcone>
  )
  return (
    <>
      <header className="diretas-cabeca">
        <Botao
          estilo="nu"
          tamanho="pequeno"
          aria-label="Fechar a lista"
          onClick={() => mudar({ directListOpen: false })}
        >
          ← Voltar
        </Botao>
        <Busca rotulo="Buscar conversa" value={busca} onMudar={setBusca} />
      </header>
      <nav className="canais-lista diretas" aria-label="Conversas" onKeyDown={andar}>
        <Amigos />
        <GrupoDeLinhas titulo="Mensagens diretas" acao={criar}>
          <Conversas termo={termoDe(busca)} />
        </GrupoDeLinhas>
      </nav>
    </>
  )
}
