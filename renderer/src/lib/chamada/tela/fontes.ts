import { useEffect, useState } from 'react'
import type { ScreenSource } from '#comum/tipos/captura.ts'
import { murelApp } from '../../../ponte.ts'
import { repetir } from '../../estado/gatilhos.ts'

/** Each answer may be the shell's last list, which it makes anew behind it. */
const DE_NOVO_MS = 3000

let ultimaLista: readonly ScreenSource[] | null = null

/** Never fails: what can't be listed is no source. */
async function listar(): Promise<readonly ScreenSource[]> {
  const lista = await murelApp.listScreens().catch(() => null)
  if (!Array.isArray(lista)) return []
  ultimaLista = lista
  return lista
}

/** Lists the sources ahead of the picker, so that it opens with their pictures. */
export const aquecerTelas = (): void => void listar()

/** What can be shared: the last list at once, then fresh ones. Null until there is any. */
export function useFontes(): readonly ScreenSource[] | null {
  const [fontes, setFontes] = useState(ultimaLista)
  useEffect(() => {
    const atualizar = () => void listar().then(setFontes)
    atualizar()
    return repetir(atualizar, DE_NOVO_MS)
  }, [])
  return fontes
}
