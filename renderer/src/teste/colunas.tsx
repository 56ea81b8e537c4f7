import type { ReactNode } from 'react'
import { Colunas } from '../components/RoomView/Colunas.tsx'
import type { Escopo } from '../lib/estado/escopo.ts'
import { mostrar } from './tela.tsx'

/** The main screen's columns, as high as the window, and what floats over them. */
export const mostrarColunas = (escopo: Escopo, camadas?: ReactNode) =>
  mostrar(
    escopo,
    <div style={{ height: '100vh' }}>
      <Colunas />
      {camadas}
    </div>,
  )
