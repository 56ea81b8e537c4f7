import { useState } from 'react'
import { type DecisaoDeDenuncia, type Denuncia, EM_RISCO, PARA_AUTORIDADES } from '#comum/tipos/denuncias.ts'
import { useApi } from '../../lib/estado/escopo.ts'
import { formatoLocal } from '../../lib/pagina/formatoLocal.ts'
import { plural } from '../../lib/pagina/plural.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { IconFlag } from '../icons/index.ts'
import { AnexoDaDenuncia } from './AnexoDaDenuncia.tsx'
import { DecisaoDialog } from './DecisaoDialog.tsx'
import { Fila } from './Fila.tsx'

type Tipo = DecisaoDeDenuncia['decisao']

const PRIORIDADE = ['Urgente', 'Alta', 'Normal', 'Baixa']

const TEXTOS = {
  carregando: 'Carregando as denúncias…',
  codigo: 'Confirme o segundo fator para ver as denúncias.',
  vazia: 'Nenhuma denúncia esperando. Bom sinal.',
}

const PARA_TODAS = 'A decisão vale para as outras denúncias abertas sobre o mesmo alvo.'
const DECISOES = {
  improcedente: {
    titulo: 'Marcar como improcedente',
    texto: `Nada acontece com a conta denunciada. ${PARA_TODAS}`,
    rotulo: 'Improcedente',
  },
  procedente: { titulo: 'Denúncia procedente', texto: `Escolha o que fazer. ${PARA_TODAS}`, rotulo: 'Confirmar' },
  encaminhada: {
    titulo: 'Encaminhar às autoridades',
    texto:
      'Denuncie à Polícia Federal ou à SaferNet e anote o protocolo no motivo. A prova fica guardada por 5 anos para ser entregue.',
    rotulo: 'Encaminhar',
  },
}

const quando = formatoLocal({ day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' })

interface Props {
  denuncia: Denuncia
  onFeito: () => void
}

function Decisao({ denuncia, tipo, onFeito, onFechar }: Props & { tipo: Tipo; onFechar: () => void }) {
  const api = useApi()
  const pune = tipo !== 'improcedente'
  const podeApagar = pune && denuncia.alvo === 'message'
  const [apagar, setApagar] = useState(podeApagar)
  const [suspender, setSuspender] = useState(pune && denuncia.prioridade === 0 && denuncia.categoria !== EM_RISCO)
  return (
    <DecisaoDialog
      {...DECISOES[tipo]}
      perigo={pune}
      fazer={(motivo) => api.decidirDenuncia(denuncia.id, { decisao: tipo, motivo, apagar, suspender })}
      onFeito={onFeito}
      onFechar={onFechar}
    >
      {podeApagar && (
        <label className="denuncia-opcao">
          <input type="checkbox" checked={apagar} onChange={(e) => setApagar(e.target.checked)} />
          Apagar a mensagem para todos
        </label>
      )}
      {pune && (
        <label className="denuncia-opcao">
          <input type="checkbox" checked={suspender} onChange={(e) => setSuspender(e.target.checked)} />
          Suspender a conta de {denuncia.alvoConta?.etiqueta || 'quem foi denunciado'}: sai de todas as sessões e não
          entra mais
        </label>
      )}
    </DecisaoDialog>
  )
}

function Prova({ denuncia: { id, privada, servidor, mensagem } }: { denuncia: Denuncia }) {
  if (!mensagem) return null
  const { enviadaEm, editadaEm, encaminhada, texto, gif, autor, anexo } = mensagem
  return (
    <>
      <p className="denuncia-dica">
        {privada
          ? 'Conversa privada: só esta mensagem, mostrada por quem denunciou.'
          : `No servidor ${servidor?.nome || 'desconhecido'}.`}{' '}
        Enviada em {quando(enviadaEm)}
        {editadaEm !== undefined && ', editada depois'}
        {encaminhada && ', encaminhada'}.
      </p>
      {(texto || gif) && (
        <blockquote className="denuncia-citacao">
          <b>{autor?.nome || 'Autor'}</b>
          {texto || `GIF: ${gif?.name || gif?.title || 'sem nome'}`}
        </blockquote>
      )}
      {anexo && <AnexoDaDenuncia denuncia={id} anexo={anexo} />}
    </>
  )
}

function Caso({ denuncia, onFeito }: Props) {
  const { prioridade, motivoTexto, categoria, alvo, alvoConta, denunciante, criadaEm, outras, detalhes } = denuncia
  const [tipo, setTipo] = useState<Tipo>()
  const encaminha = categoria === PARA_AUTORIDADES
  return (
    <article className="fila-item" aria-label={motivoTexto} data-prioridade={prioridade}>
      <header>
        <span className="ficha">
          <IconFlag size={13} />
          {PRIORIDADE[prioridade]}
        </span>
        <h2>{motivoTexto}</h2>
      </header>
      <p>
        {alvo === 'message' ? 'Mensagem' : 'Conta'} de{' '}
        <b>{alvoConta?.etiqueta || alvoConta?.nome || 'conta removida'}</b> · denunciada por{' '}
        {denunciante?.etiqueta || 'alguém'} · {quando(criadaEm)}
        {outras > 0 && ` · mais ${plural(outras, 'pessoa denunciou', 'pessoas denunciaram')}`}
      </p>
      <Prova denuncia={denuncia} />
      {detalhes && (
        <p>
          <b>Quem denunciou contou:</b> {detalhes}
        </p>
      )}
      <div className="acoes">
        <Botao tamanho="pequeno" onClick={() => setTipo('improcedente')}>
          Improcedente
        </Botao>
        <Botao tamanho="pequeno" estilo="perigo" onClick={() => setTipo(encaminha ? 'encaminhada' : 'procedente')}>
          {encaminha ? 'Encaminhar às autoridades' : 'Procedente'}
        </Botao>
      </div>
      {tipo && <Decisao denuncia={denuncia} tipo={tipo} onFeito={onFeito} onFechar={() => setTipo(undefined)} />}
    </article>
  )
}

export function FilaDenuncias() {
  const api = useApi()
  return (
    <Fila carregar={async () => (await api.filaDenuncias()).denuncias} textos={TEXTOS} icone={<IconFlag size={28} />}>
      {(denuncia, recarregar) => <Caso key={denuncia.id} denuncia={denuncia} onFeito={recarregar} />}
    </Fila>
  )
}
