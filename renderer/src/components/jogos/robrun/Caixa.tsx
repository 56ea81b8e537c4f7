interface Props {
  rotulo: string
  marcada: boolean
  disabled?: boolean
  onMudar: (marcada: boolean) => void
}

export const Caixa = ({ rotulo, marcada, disabled, onMudar }: Props) => (
  <label className="robrun-caixa">
    <input type="checkbox" checked={marcada} disabled={disabled} onChange={(e) => onMudar(e.target.checked)} />
    {rotulo}
  </label>
)
