/*
 * Shows `Campo` around many kinds of native control, with its hint, error and disabled looks.
 * `Campo` takes a function as its child and calls it with `ligacao`, the props that tie the
 * control to the field, which the function spreads on whatever element it returns.
 */
import { Campo } from '../../../renderer/src/components/base/controles/Campo.tsx'

export const titulo = 'Campos'

export default function Campos() {
  // `ligacao` is spread first, so an attribute written after it wins if both set the same one. The
  // controls keep their own values, `defaultValue` being only the start, so no state is needed
  // here. The textarea's text stands in braces because a plain JSX attribute wouldn't read \n as a
  // line break.
  return (
    <div className="grade">
      <Campo rotulo="Apelido" dica="Como os outros te veem.">
        {(ligacao) => <input {...ligacao} placeholder="Seu apelido" />}
      </Campo>
      <Campo rotulo="E-mail" erro="Este e-mail não parece certo.">
        {(ligacao) => <input {...ligacao} type="email" defaultValue="ana@" />}
      </Campo>
      <Campo rotulo="Etiqueta" dica="Não dá para trocar.">
        {(ligacao) => <input {...ligacao} disabled defaultValue="ana#0042" />}
      </Campo>
      <Campo rotulo="Microfone">
        {(ligacao) => (
          <select {...ligacao}>
            <option>Padrão do Windows</option>
            <option>Headset USB</option>
            <option disabled>Webcam (em uso)</option>
          </select>
        )}
      </Campo>
      <Campo rotulo="Recado">
        {(ligacao) => <textarea {...ligacao} defaultValue={'Cresce com\no que se escreve.'} />}
      </Campo>
      <Campo rotulo="Foto">{(ligacao) => <input {...ligacao} type="file" />}</Campo>
      <Campo rotulo="Volume">{(ligacao) => <input {...ligacao} type="range" defaultValue={70} />}</Campo>
      <Campo rotulo="Volume parado">
        {(ligacao) => <input {...ligacao} type="range" disabled defaultValue={30} />}
      </Campo>
      <Campo rotulo="Sua cor">{(ligacao) => <input {...ligacao} type="color" defaultValue="#7e58ff" />}</Campo>
      <Campo rotulo="Quando">{(ligacao) => <input {...ligacao} type="datetime-local" />}</Campo>
    </div>
  )
}
