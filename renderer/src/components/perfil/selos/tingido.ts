import type { CSSProperties } from 'react'
import './tingido.css'

/** The attributes of an element in a rank's colour: `--cor` as it is, and `--cor-legivel` for text in any theme. */
export const tingido = (cor: string) => ({ 'data-tingido': '', style: { '--cor': cor } as CSSProperties })
