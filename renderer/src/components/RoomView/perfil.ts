import type { ConfiguracaoDaPagina } from '../../lib/preferencias/carga.ts'
import type { PerfilProprio } from '../../lib/presenca/laco.ts'

/** The user's profile, as the record holds it. */
export function perfilDe(config: ConfiguracaoDaPagina): PerfilProprio {
  const texto = (chave: string) => (config[chave] as string | undefined) ?? ''
  const objeto = (chave: string) => (config[chave] as object | undefined) ?? {}
  return {
    avatar: texto('avatar'),
    status: texto('status'),
    steamId: (config['steamId'] as string | undefined) ?? undefined,
    apelido: texto('apelido'),
    cor: texto('cor'),
    bio: texto('bio'),
    capa: texto('capa'),
    presenca: texto('presenca') || 'disponivel',
    efeito: texto('efeito'),
    efeitoOpcoes: objeto('efeitoOpcoes'),
    nomeEstilo: objeto('nomeEstilo'),
  }
}
