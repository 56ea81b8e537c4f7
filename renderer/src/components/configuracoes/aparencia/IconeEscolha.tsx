import { ICONES_DO_APP, iconeDoApp } from '../../../lib/tema/index.ts'
import { Opcao } from './Opcao.tsx'
import './IconeEscolha.css'

interface Props {
  /** The configured variant; an unknown one counts as the first. */
  icone: string | undefined
  onIcone: (id: string) => void
}

export function IconeEscolha({ icone, onIcone }: Props) {
  const atual = iconeDoApp(icone)
  return (
    <>
      <div className="icones">
        {ICONES_DO_APP.map(({ id, nome, imagem }) => (
          <Opcao key={id} nome={nome} escolhida={id === atual.id} onClick={() => onIcone(id)}>
            <span className="opcao-amostra">
              <img src={imagem} alt="" width={56} height={56} draggable={false} />
            </span>
          </Opcao>
        ))}
      </div>
      <p className="cfg-dica">
        Muda na barra de tarefas, no Alt+Tab e nos atalhos do Murel. Se o ícone fixado na barra demorar a trocar, é o
        Windows guardando o antigo: ele atualiza sozinho depois de um tempo ou ao reiniciar o computador.
      </p>
    </>
  )
}
