import './SeloServidor.css'

const NOMES = new Map<string | undefined, string>([
  ['oficial', 'Oficial'],
  ['verificado', 'Verificado'],
])

export const nomeDoSelo = (selo: string | undefined): string => NOMES.get(selo) ?? 'Não verificado'

/** Whether the platform answers for a server. */
export const SeloServidor = ({ selo }: { selo: string | undefined }) => (
  <span className="selo-servidor" data-selo={selo}>
    {nomeDoSelo(selo)}
  </span>
)
