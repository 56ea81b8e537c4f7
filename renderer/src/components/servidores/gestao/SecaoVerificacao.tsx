import type { Verificacao } from '#comum/tipos/gestao.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { SeloServidor } from '../SeloServidor.tsx'

interface Props {
  verificacao: Verificacao
  listado: boolean
  onListar: (listado: boolean) => void
  onPedir: () => void
}

/** How far a server is from the seal, and once it has it, whether Descobrir shows it. */
export function SecaoVerificacao({ verificacao, listado, onListar, onPedir }: Props) {
  const { estado, criterios, pedido, ultimaDecisao } = verificacao
  if (estado === 'verificado') {
    return (
      <>
        <p className="perfil-sv-linha">
          <SeloServidor selo="verificado" /> Este servidor é verificado.
        </p>
        <label className="perfil-sv-linha">
          <input type="checkbox" checked={listado} onChange={(e) => onListar(e.target.checked)} />
          Aparecer no Descobrir, para qualquer pessoa do Murel encontrar e entrar sem convite.
        </label>
      </>
    )
  }
  return (
    <>
      <p className="gestao-nota">
        Só servidores verificados aparecem no Descobrir. A equipe do Murel analisa o pedido.
      </p>
      {ultimaDecisao?.estado === 'negado' && (
        <p className="perfil-sv-recusa">Pedido anterior negado: {ultimaDecisao.motivo}</p>
      )}
      {estado === 'revogado' && (
        <p className="perfil-sv-recusa">A verificação foi revogada. Você pode pedir de novo (apelação).</p>
      )}
      {ultimaDecisao?.estado === 'revogado' && ultimaDecisao.motivo && (
        <p className="perfil-sv-recusa">Motivo: {ultimaDecisao.motivo}</p>
      )}
      <ul className="perfil-sv-criterios">
        {criterios.map(({ id, texto, ok, obrigatorio }) => (
          <li key={id}>
            <b data-ok={ok}>{ok ? '✓' : '✗'}</b> {texto}
            {!obrigatorio && <small> (conta na análise)</small>}
          </li>
        ))}
      </ul>
      {pedido ? (
        <p className="gestao-nota">Pedido em análise pela equipe do Murel.</p>
      ) : (
        <Botao estilo="cheio" disabled={criterios.some(({ ok, obrigatorio }) => obrigatorio && !ok)} onClick={onPedir}>
          Pedir verificação
        </Botao>
      )}
    </>
  )
}
