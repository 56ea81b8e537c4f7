export const titulo = 'Cores'

const SUPERFICIES = ['bg-0', 'bg-1', 'bg-2', 'bg-3', 'bg-hover', 'accent-soft']
const TEXTOS = [
  'text',
  'text-2',
  'texto-fraco',
  'accent-2',
  'texto-certo',
  'texto-alerta',
  'texto-perigo',
  'texto-ouro',
]

/** Every colour that may carry words, on every surface that it may lie on. */
export default function Cores() {
  return (
    <div className="cores">
      {SUPERFICIES.map((superficie) => (
        <div key={superficie} style={{ background: `var(--${superficie})` }}>
          <small>{superficie}</small>
          {TEXTOS.map((texto) => (
            <p key={texto} style={{ color: `var(--${texto})` }}>
              {texto}
            </p>
          ))}
        </div>
      ))}
    </div>
  )
}
