import { useApi } from '../estado/escopo.ts'
import { useCarga } from '../pagina/useCarga.ts'
import { useVinculos } from './vinculos.ts'

/** The user's linked game accounts, asked for each time a screen opens and a link changes. */
export const useMinhas = () => useCarga(useApi().jogosMinhas, useVinculos())
