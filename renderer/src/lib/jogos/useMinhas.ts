import { useApi } from '../estado/escopo.ts'
import { useResposta } from './useResposta.ts'

/** The user's linked game accounts, asked for each time a screen opens. */
export const useMinhas = () => useResposta(useApi().jogosMinhas)
