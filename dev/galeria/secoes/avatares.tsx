/*
 * Lays out avatars in two rows: one by name alone, the other by size, speaking state, photo and
 * colour.
 */
import foto from '../../../renderer/src/assets/scene.webp'
import { Avatar } from '../../../renderer/src/components/base/pessoa/Avatar.tsx'

export const titulo = 'Avatares'

/**
 * Covers one and two words, lower case, an accent and an empty name. The names are also the React
 * keys, so no two may be equal.
 */
const NOMES = ['Ana Lima', 'bia', 'Caio Prado', 'Duda', 'Enzo Reis', 'fê', 'Gil', 'hugo silva', '']

export default function Avatares() {
  // In the second row `size > 22` leaves the smallest avatar silent, while 34, 48 and 96 are shown
  // speaking.
  return (
    <>
      <div className="fila">
        {NOMES.map((nome) => (
          <Avatar key={nome} name={nome} />
        ))}
      </div>
      <div className="fila">
        {[22, 34, 48, 96].map((size) => (
          <Avatar key={size} name="Ana Lima" size={size} speaking={size > 22} />
        ))}
        <Avatar name="Ana" size={96} src={foto} />
        <Avatar name="Ana" size={48} cor="#c8326a" />
      </div>
    </>
  )
}
