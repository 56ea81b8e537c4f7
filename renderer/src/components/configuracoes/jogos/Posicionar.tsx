import { useEffect, useState } from 'react'
import type { MurelApp } from '#comum/ponte/index.ts'
import { Botao } from '../../base/controles/Botao.tsx'

interface Props {
  janela: Pick<MurelApp['sobreposicao'], 'posicionar' | 'onEditando'>
  rotulo: string
  dica: string
  dicaEditando: string
}

/** Starts and ends the placing of a window that is drawn over games. Placing doesn't outlive its button. */
export function Posicionar({ janela, rotulo, dica, dicaEditando }: Props) {
  const [editando, setEditando] = useState(false)

  useEffect(() => {
    let ligado = false
    const parar = janela.onEditando((agora) => {
      ligado = agora
      setEditando(agora)
    })
    return () => {
      parar()
      if (ligado) janela.posicionar(false).catch(() => {})
    }
  }, [janela])

  return (
    <div className="cfg-jogos-posicao" data-editando={editando || undefined}>
      <Botao estilo={editando ? 'cheio' : 'leve'} onClick={() => janela.posicionar(!editando).catch(() => {})}>
        {editando ? 'Concluir posição' : rotulo}
      </Botao>
      <p aria-live="polite">{editando ? dicaEditando : dica}</p>
    </div>
  )
}
