import { useRef } from 'react'
import { type ItemDoCatalogo, PLANOS, PRECISA_SERVIDOR } from '#comum/loja/catalogo.ts'
import type { Resultado } from '#comum/loja/pedido.ts'
import { useCopia } from '../../../lib/pagina/useCopia.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { IconCopy } from '../../icons/index.ts'

const ESTACAS = [0, 1, 2, 3, 4]
const ENTRE_ESTACAS_MS = 90

/** Five stakes that grow, and the two rails that join them. */
const Tolva = () => (
  <svg className="checkout-tolva" viewBox="0 0 120 96" width={120} height={96} aria-hidden="true">
    {ESTACAS.map((k) => (
      <path
        key={k}
        d={`M${6 + 23 * k} 92v-${k % 2 ? 64 : 52}l9-8 9 8V92z`}
        style={{ animationDelay: `${k * ENTRE_ESTACAS_MS}ms` }}
      />
    ))}
    <rect y={54} width={120} height={5} rx={2} />
    <rect y={74} width={120} height={5} rx={2} />
  </svg>
)

function dizeres({ id, nome }: ItemDoCatalogo): [titulo: string, linha: string] {
  if (PLANOS.includes(id)) return [`O ${nome} está ligado.`, 'Os benefícios já valem na sua conta, aqui e no celular.']
  return [
    `${nome}: feito.`,
    PRECISA_SERVIDOR.has(id) ? 'Já está valendo no servidor escolhido.' : 'Já está na sua conta.',
  ]
}

/** For what the user does next: no screen shows a gift code again. */
const FOCO = { autoFocus: true, 'data-initial-focus': true }

interface Props {
  item: ItemDoCatalogo
  resultado: Resultado
  onConcluir: () => void
}

export function Pronto({ item, resultado: { codigoPresente }, onConcluir }: Props) {
  const { copiado, copiar } = useCopia()
  const codigo = useRef<HTMLElement>(null)
  const [titulo, linha] = dizeres(item)

  async function copiarCodigo(presente: string) {
    if (!(await copiar(presente)) && codigo.current) getSelection()?.selectAllChildren(codigo.current)
  }

  return (
    <div className="checkout-painel" data-centro>
      <Tolva />
      <div role="status">
        <h3>{titulo}</h3>
        <p>{linha}</p>
      </div>
      {codigoPresente && (
        <div className="checkout-presente">
          <p>Mande este código para quem vai ganhar o presente:</p>
          <code ref={codigo}>{codigoPresente}</code>
          <Botao icone={<IconCopy size={16} />} {...FOCO} onClick={() => copiarCodigo(codigoPresente)}>
            {copiado ? 'Código copiado' : 'Copiar código'}
          </Botao>
          <p>Ele também vai no recibo, por e-mail.</p>
        </div>
      )}
      <Botao estilo="cheio" {...(!codigoPresente && FOCO)} onClick={onConcluir}>
        Concluir
      </Botao>
    </div>
  )
}
