import { useState } from 'react'
import type { PedidoDeVerificacao } from '#comum/tipos/denuncias.ts'
import { useApi } from '../../lib/estado/escopo.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { IconeServidor } from '../base/IconeServidor.tsx'
import { IconCompass } from '../icons/index.ts'
import { DecisaoDialog } from './DecisaoDialog.tsx'
import { Fila } from './Fila.tsx'

const TEXTOS = {
  carregando: 'Carregando a fila…',
  codigo: 'Confirme o segundo fator para ver a fila.',
  vazia: 'Nenhum pedido de verificação esperando.',
}

const DECISOES = {
  aprovar: {
    rotulo: 'Aprovar',
    texto: 'Aprovado, o servidor ganha o selo Verificado e aparece no Descobrir.',
    perigo: false,
  },
  negar: { rotulo: 'Negar', texto: 'O dono vê o motivo e pode pedir de novo depois.', perigo: true },
}

function Pedido({ pedido, onFeito }: { pedido: PedidoDeVerificacao; onFeito: () => void }) {
  const api = useApi()
  const [decisao, setDecisao] = useState<keyof typeof DECISOES>()
  const { id, servidor, pedidoEm, tipo, criterios } = pedido
  return (
    <article className="fila-item" aria-label={servidor.nome}>
      <header>
        <IconeServidor servidor={servidor} />
        <div>
          <h2>{servidor.nome}</h2>
          <p className="denuncia-dica">
            Dono: {servidor.dono} · pedido em {new Date(pedidoEm).toLocaleDateString('pt-BR')}
            {tipo === 'apelacao' && ' · apelação'}
          </p>
        </div>
      </header>
      <p>{servidor.descricao}</p>
      <ul className="fila-criterios">
        {criterios.map(({ id, ok, texto }) => (
          <li key={id} data-ok={ok}>
            {ok ? '✓' : '✗'} {texto}
          </li>
        ))}
      </ul>
      <div className="acoes">
        <Botao tamanho="pequeno" estilo="perigo" onClick={() => setDecisao('negar')}>
          Negar
        </Botao>
        <Botao tamanho="pequeno" estilo="cheio" onClick={() => setDecisao('aprovar')}>
          Aprovar
        </Botao>
      </div>
      {decisao && (
        <DecisaoDialog
          {...DECISOES[decisao]}
          titulo={`${DECISOES[decisao].rotulo} ${servidor.nome}`}
          fazer={(motivo) => api.decidirVerificacao(id, decisao, motivo)}
          onFeito={onFeito}
          onFechar={() => setDecisao(undefined)}
        />
      )}
    </article>
  )
}

export function FilaVerificacao() {
  const api = useApi()
  return (
    <Fila
      carregar={async () => (await api.filaVerificacao()).pedidos}
      textos={TEXTOS}
      icone={<IconCompass size={28} />}
    >
      {(pedido, recarregar) => <Pedido key={pedido.id} pedido={pedido} onFeito={recarregar} />}
    </Fila>
  )
}
