import './SeloPlano.css'

const NOMES: ReadonlyMap<string | undefined, { nome: string; pro: boolean }> = new Map([
  ['murel-plus', { nome: 'Murel+', pro: false }],
  ['murel-pro', { nome: 'Murel+', pro: true }],
  ['zelvo-pro', { nome: 'Murel+', pro: true }],
])

interface Props {
  plano: string | undefined
  /** For rows of people. */
  compacto?: boolean
  /** Of somebody who is offline: faint and still. */
  apagado?: boolean
}

/** The mark of somebody who subscribes to a paid plan. */
export function SeloPlano({ plano, compacto = false, apagado = false }: Props) {
  const assinado = NOMES.get(plano)
  if (!assinado) return null
  const { nome, pro } = assinado
  const rotulo = pro ? 'Assina o Murel+ PRO' : 'Assina o Murel+'
  return (
    <span
      className="plano"
      role="img"
      aria-label={rotulo}
      title={rotulo}
      data-pro={pro || undefined}
      data-compacto={compacto || undefined}
      data-apagado={apagado || undefined}
    >
      <span className="plano-fundo" />
      <svg viewBox="0 0 16 16" aria-hidden="true">
        <path d="M4.5 2.5h7L15 6.5 8 14 1 6.5zM1 6.5h14M6.5 2.5 5 6.5 8 14l3-7.5-1.5-4" />
      </svg>
      {!(compacto && pro) && <b>{compacto ? 'M+' : nome}</b>}
      {pro && <span className="plano-pro">PRO</span>}
    </span>
  )
}
