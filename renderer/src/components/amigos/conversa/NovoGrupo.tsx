import { useState } from 'react'
import { type Amigo, MAX_GRUPO } from '#comum/tipos/amigos.ts'
import { contem, nomeDoAmigo, termoDe, useConversa } from '../../../lib/amigos/nomes.ts'
import { useConversas } from '../../../lib/amigos/useConversas.ts'
import { usePrivado } from '../../../lib/amigos/usePrivado.ts'
import { ouAcharNaLista } from '../../../lib/api/ouAchar.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import type { Navegacao } from '../../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { escreverNaSala } from '../../../lib/pagina/escrever.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CampoDeTexto } from '../../base/controles/Campo.tsx'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { Formulario } from '../../base/dialogos/Formulario.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Foto } from '../../base/pessoa/Foto.tsx'
import { Busca } from '../pecas.tsx'
import './NovoGrupo.css'

const MAIOR_NOME = 48

interface PropsDaEscolha {
  /** The friends who aren't inside. */
  livres: readonly Amigo[]
  escolhidos: readonly string[]
  vagas: number
  /** What it says when nobody is left to choose. */
  esgotados: string
  onMudar: (escolhidos: string[]) => void
}

function Escolha({ livres, escolhidos, vagas, esgotados, onMudar }: PropsDaEscolha) {
  const semAmigos = usePrivado((p) => !p.amigos.length)
  const porConta = useMembros((m) => m.porConta)
  const [busca, setBusca] = useState('')
  const termo = termoDe(busca)
  const achados = livres.filter((amigo) => contem(nomeDoAmigo(amigo, porConta), termo))

  function nota() {
    if (semAmigos) return 'Adicione amigos primeiro: grupo é feito só com amigos.'
    return termo ? 'Nenhum amigo disponível com esse nome.' : esgotados
  }

  function linha(amigo: Amigo) {
    const { id, etiqueta } = amigo
    const nome = nomeDoAmigo(amigo, porConta)
    const escolhido = escolhidos.includes(id)
    return (
      <label key={id}>
        <Foto conta={id} nome={nome} size={30} />
        <span>
          {nome} <small>{etiqueta}</small>
        </span>
        <input
          type="checkbox"
          aria-label={`Escolher ${nome}`}
          checked={escolhido}
          disabled={!escolhido && escolhidos.length >= vagas}
          onChange={() => onMudar(escolhido ? escolhidos.filter((outro) => outro !== id) : [...escolhidos, id])}
        />
      </label>
    )
  }

  return (
    <div className="novo-grupo-escolha">
      <Busca rotulo="Buscar amigo" data-initial-focus value={busca} onMudar={setBusca} />
      <div className="novo-grupo-lista">{achados.length ? achados.map(linha) : <p>{nota()}</p>}</div>
    </div>
  )
}

/** Makes a group, changes one, or calls more friends into a conversation's call. */
export default function NovoGrupo({ grupo: id, chamada }: NonNullable<Navegacao['novoGrupo']>) {
  const { api, ler } = useEscopo()
  const { mudar, abrirConversa } = ler(useNavegacao)
  const { refresh } = ler(usePrivado)
  const grupo = useConversa(id)
  const amigos = usePrivado((p) => p.amigos)
  const { ocupado, erro, fazer } = useOperacao()
  const [marcados, setMarcados] = useState<readonly string[]>([])
  const [texto, setTexto] = useState('')

  const inclui = chamada?.inclui ?? []
  const dentro = new Set([api.name, ...inclui, ...(grupo?.membros.map((membro) => membro.id) ?? [])])
  const vagas = Math.max(0, MAX_GRUPO - dentro.size)
  // After a try that failed halfway, some of them are inside already.
  const escolhidos = marcados.filter((conta) => !dentro.has(conta))
  const nome = texto.trim()
  const renomear = Boolean(grupo && nome && nome !== grupo.nome)
  const temOQueFazer = escolhidos.length > 0 || renomear
  const fechar = () => mudar({ novoGrupo: null })

  async function alterar(qual: string) {
    if (renomear) await api.renomearGrupo(qual, nome)
    for (const conta of escolhidos) await api.adicionarNoGrupo(qual, conta)
    if (chamada && escolhidos.length) api.ligar(qual).catch(() => {})
  }

  async function criar() {
    const todos = [...inclui, ...escolhidos]
    const conversa = await ouAcharNaLista(async () => (await api.criarGrupo(todos, nome)).conversa, {
      ver: () => ler(usePrivado).conversas,
      reler: refresh,
      serve: ({ tipo, membros }) =>
        tipo === 'grupo' && todos.every((conta) => membros.some((membro) => membro.id === conta)),
    })
    refresh()
    if (chamada) ler(useConversas).ligar(conversa.id)
    else abrirConversa(conversa.id)
  }

  async function salvar() {
    if (id) await alterar(id).finally(refresh)
    else await criar()
    fechar()
    if (!id && !chamada) escreverNaSala()
  }

  const [titulo, botao] = chamada
    ? ['Chamar para a ligação', 'Chamar']
    : grupo
      ? [grupo.nome, 'Salvar']
      : ['Criar grupo', 'Criar grupo']

  return (
    <CommunityDialog title={titulo} busy={ocupado} onClose={fechar}>
      <Formulario ocupado={ocupado} onEnviar={() => temOQueFazer && fazer(salvar)}>
        <p className="novo-grupo-nota">
          {chamada &&
            (grupo
              ? 'Quem você escolher entra no grupo e o Murel liga para a pessoa.'
              : 'Vira um grupo com quem já está na ligação, e a chamada passa para ele.')}
          <span role="status">
            {escolhidos.length
              ? `${escolhidos.length} de ${vagas} escolhidos`
              : `Você pode escolher até ${plural(vagas, 'amigo', 'amigos')}.`}
          </span>
        </p>
        <CampoDeTexto
          rotulo={grupo ? 'Renomear o grupo' : 'Nome do grupo (opcional)'}
          placeholder={grupo?.nome ?? 'Sem nome, o grupo mostra quem está nele'}
          maxLength={MAIOR_NOME}
          autoComplete="off"
          value={texto}
          onMudar={setTexto}
        />
        <Escolha
          livres={amigos.filter((amigo) => !dentro.has(amigo.id))}
          escolhidos={escolhidos}
          vagas={vagas}
          esgotados={chamada ? 'Todos os seus amigos já estão aqui.' : 'Todos os seus amigos já estão no grupo.'}
          onMudar={setMarcados}
        />
        <div className="modal-pe">
          {erro && <Alerta>{erro}</Alerta>}
          <div className="acoes">
            <Botao onClick={fechar}>Cancelar</Botao>
            <Botao type="submit" estilo="cheio" ocupado={ocupado} disabled={!temOQueFazer}>
              {ocupado ? 'Salvando…' : botao}
            </Botao>
          </div>
        </div>
      </Formulario>
    </CommunityDialog>
  )
}
