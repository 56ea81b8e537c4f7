import { useApi } from '../estado/escopo.ts'
import { useCarga } from '../pagina/useCarga.ts'

/** The user's linked game accounts, asked for each time a screen opens. */
export const useMinhas = () => useCarga(useApi().jogosMinhas)
