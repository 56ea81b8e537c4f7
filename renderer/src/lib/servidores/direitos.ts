import type { Permissao, Servidor } from '#comum/tipos/servidores.ts'
import type { DialogoDoServidor } from '../navegacao/navegacao.ts'

export const editaMascote = (servidor: Servidor | null): boolean =>
  Boolean(servidor?.oficial ? servidor.editaPerfil : servidor?.souDono)

/** Who is offered a dialog of a server, and may stay in it. */
export function podeAbrir(
  dialogo: DialogoDoServidor,
  servidor: Servidor,
  can: (permissao: Permissao) => boolean,
): boolean {
  switch (dialogo) {
    case 'convidar':
      return !servidor.oficial && can('invites.create')
    case 'banidos':
      return !servidor.oficial && can('members.ban')
    case 'perfil':
      return servidor.editaPerfil ?? servidor.souDono
    case 'mascote':
      return editaMascote(servidor)
    default:
      return true
  }
}
