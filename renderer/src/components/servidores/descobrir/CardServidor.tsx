import type { Servidor } from '#comum/tipos/servidores.ts'
import { useServidores } from '../../../lib/servidores/useServidores.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Capa, IconeServidor } from '../../base/IconeServidor.tsx'
import { IconUsers } from '../../icons/index.ts'
import { SeloServidor } from '../SeloServidor.tsx'

interface Props {
  servidor: Servidor
  busy: boolean
  /** It is this one that is being joined or opened. */
  entrando: boolean
  onEntrar: (servidor: Servidor) => void
  onRevogar: (servidor: Servidor) => void
}

export function CardServidor({ servidor, busy, entrando, onEntrar, onRevogar }: Props) {
  const { nome, selo, descricao, membros, jaMembro, oficial, souDono } = servidor
  const equipe = useServidores((s) => s.equipe)
  return (
    <article className="descobrir-card" aria-label={nome}>
      <Capa servidor={servidor} className="descobrir-capa" />
      <IconeServidor servidor={servidor} className="descobrir-icone" />
      <header>
        <h2 title={nome}>{nome}</h2>
        <SeloServidor selo={selo} />
      </header>
      <p title={descricao} data-vazia={!descricao || undefined}>
        {descricao || 'Sem apresentação.'}
      </p>
      <footer>
        {typeof membros === 'number' && (
          <span>
            <IconUsers />
            {membros.toLocaleString('pt-BR')} {membros === 1 ? 'membro' : 'membros'}
          </span>
        )}
        <Botao
          tamanho="pequeno"
          estilo={jaMembro ? 'leve' : 'cheio'}
          disabled={busy}
          ocupado={entrando}
          onClick={() => onEntrar(servidor)}
        >
          {jaMembro ? 'Abrir' : 'Entrar'}
        </Botao>
      </footer>
      {equipe && !oficial && !souDono && (
        <Botao tamanho="pequeno" estilo="nu" className="descobrir-revogar" onClick={() => onRevogar(servidor)}>
          Revogar verificação
        </Botao>
      )}
    </article>
  )
}
