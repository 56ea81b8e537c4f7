import { Botao } from '../../base/controles/Botao.tsx'
import { Bloco } from '../Bloco.tsx'

export interface Sessao {
  id: string
  current: boolean
  createdAt: number | string
  seenAt: number | string
}

interface Props {
  sessions: readonly Sessao[]
  busy: boolean
  onEncerrar: (sessao: Sessao) => void
  onEncerrarTodas: () => void
}

const quando = (momento: number | string) => new Date(momento).toLocaleString('pt-BR')

export function Sessoes({ sessions, busy, onEncerrar, onEncerrarTodas }: Props) {
  return (
    <Bloco titulo="Sessões abertas" descricao="Encerre o acesso de um aparelho que você não reconhece.">
      <ul className="seg-lista">
        {sessions.map((sessao) => (
          <li key={sessao.id}>
            <div>
              <strong>{sessao.current ? 'Este aparelho' : 'Outro acesso'}</strong>
              <small>
                Entrada: {quando(sessao.createdAt)}
                <br />
                Última renovação: {quando(sessao.seenAt)}
              </small>
            </div>
            <Botao tamanho="pequeno" disabled={busy} onClick={() => onEncerrar(sessao)}>
              Encerrar
            </Botao>
          </li>
        ))}
      </ul>
      <Botao data-perigo disabled={busy} onClick={onEncerrarTodas}>
        Sair de todos os aparelhos
      </Botao>
    </Bloco>
  )
}
