const PASSOS = [
  { id: 'pagar', nome: 'Pagamento' },
  { id: 'confirmar', nome: 'Confirmação' },
  { id: 'pronto', nome: 'Pronto' },
] as const

export function Passos({ etapa }: { etapa: (typeof PASSOS)[number]['id'] }) {
  const atual = PASSOS.findIndex(({ id }) => id === etapa)
  return (
    <ol className="checkout-passos" aria-label="Etapas">
      {PASSOS.map(({ id, nome }, i) => (
        <li key={id} data-feito={i < atual || undefined} aria-current={i === atual ? 'step' : undefined}>
          <span>{i + 1}</span>
          {nome}
        </li>
      ))}
    </ol>
  )
}
