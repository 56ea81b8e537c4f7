/*
 * Shows the controls for choosing: switches, native checkboxes and radios, tabs, and pills that
 * act as filters or as plain labels. Three states keep the live ones working, and the disabled
 * ones are fixed.
 */
import { useState } from 'react'
import { Abas } from '../../../renderer/src/components/base/controles/Abas.tsx'
import { Interruptor } from '../../../renderer/src/components/base/controles/Campo.tsx'

export const titulo = 'Escolhas'

/**
 * `as const` keeps the ids literal, so the type of `aba` is the union of these three and follows
 * the list when a tab is added.
 */
const ABAS = [
  { id: 'online', rotulo: 'Online' },
  { id: 'todos', rotulo: 'Todos' },
  { id: 'pedidos', rotulo: 'Pedidos' },
] as const

export default function Escolhas() {
  const [aba, setAba] = useState<(typeof ABAS)[number]['id']>('online')
  // Drives two switches, the second showing the opposite. Turning that one on passes `sim` as
  // true, which sets this to false and turns the first off.
  const [ligado, setLigado] = useState(true)
  // Serves both filter pills with opposite `aria-pressed` values, and a click on either flips it.
  const [filtro, setFiltro] = useState(true)
  // Inputs of one type share a name, so the first two radios form a group. The disabled one needs
  // a name of its own, because a radio group holds a single checked input and its `defaultChecked`
  // would compete with the first.
  return (
    <>
      <Interruptor
        rotulo="Iniciar com o Windows"
        explicacao="Abre na bandeja quando você entra."
        ligado={ligado}
        onMudar={setLigado}
      />
      <Interruptor rotulo="Continuar na bandeja" ligado={!ligado} onMudar={(sim) => setLigado(!sim)} />
      <Interruptor
        rotulo="Só quem está falando"
        explicacao="Ligue a sobreposição para escolher."
        ligado
        disabled
        onMudar={() => {}}
      />
      <div className="fila">
        {['checkbox', 'radio'].map((type) => (
          <fieldset key={type} className="fila">
            <legend className="so-leitor">{type}</legend>
            <label>
              <input type={type} name={type} defaultChecked /> Marcado
            </label>
            <label>
              <input type={type} name={type} /> Livre
            </label>
            <label>
              <input type={type} name={`${type}-parado`} disabled defaultChecked /> Parado
            </label>
          </fieldset>
        ))}
      </div>
      <div className="fila">
        <Abas rotulo="Amigos" abas={ABAS} atual={aba} onTrocar={setAba} />
        <button type="button" className="ficha" aria-pressed={filtro} onClick={() => setFiltro(!filtro)}>
          Só os meus
        </button>
        <button type="button" className="ficha" aria-pressed={!filtro} onClick={() => setFiltro(!filtro)}>
          De todos
        </button>
        <span className="ficha">moderador</span>
        <span className="ficha">12</span>
      </div>
    </>
  )
}
