import * as todos from '../../../renderer/src/components/icons/index.ts'

export const titulo = 'Ícones'

const TAMANHOS = [16, 18, 24, 48]

export default function Icones() {
  return (
    <div className="icones">
      {Object.entries(todos).map(([nome, Icone]) => (
        <figure key={nome}>
          {TAMANHOS.map((size) => (
            <Icone key={size} size={size} />
          ))}
          <figcaption>{nome.replace('Icon', '')}</figcaption>
        </figure>
      ))}
    </div>
  )
}
