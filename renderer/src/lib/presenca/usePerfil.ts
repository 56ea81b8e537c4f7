import { useRef } from 'react'
import { igual } from '../estado/igual.ts'
import type { Membro } from './membros.ts'
import { useMembros } from './useMembros.ts'

export const SEM_NOME = 'Alguém'

const perfilDe = (membro: Membro | undefined) => ({
  exibicao: membro?.exibicao || null,
  cor: membro?.cor || '',
  avatar: membro?.avatar || null,
  spotify: membro?.spotify ?? null,
  verified: membro?.verified === true,
  nomeEstilo: membro?.nomeEstilo ?? null,
})

/** How a person looks in rows and tiles; the component is drawn again only when that changes. */
export function usePerfil(conta: string) {
  const visto = useRef(perfilDe(undefined))
  return useMembros(({ porConta }) => {
    const perfil = perfilDe(porConta.get(conta))
    // By value: any news of a person brings their music and their name's style as new objects.
    if (!igual(perfil, visto.current)) visto.current = perfil
    return visto.current
  })
}

/** The shown name of somebody in a call, who may not be among the known people yet. */
export const nomeDe = (perfil: { exibicao: string | null }, participante?: { name?: string | undefined }): string =>
  perfil.exibicao || participante?.name || SEM_NOME
