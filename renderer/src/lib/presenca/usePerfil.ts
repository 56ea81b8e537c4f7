import { useShallow } from 'zustand/shallow'
import { useMembros } from './useMembros.ts'

export const SEM_NOME = 'Alguém'

/** How a person looks in rows and tiles; the component is drawn again only when that changes. */
export const usePerfil = (conta: string) =>
  useMembros(
    useShallow(({ porConta }) => {
      const membro = porConta.get(conta)
      return {
        exibicao: membro?.exibicao || null,
        cor: membro?.cor || '',
        avatar: membro?.avatar || null,
        spotify: membro?.spotify ?? null,
        verified: membro?.verified === true,
        nomeEstilo: membro?.nomeEstilo ?? null,
      }
    }),
  )

/** The shown name of somebody in a call, who may not be among the known people yet. */
export const nomeDe = (perfil: { exibicao: string | null }, participante?: { name?: string | undefined }): string =>
  perfil.exibicao || participante?.name || SEM_NOME
