import { CAMPOS_DO_PERFIL } from '#comum/perfil.ts'
import type { Configuracao } from '#comum/tipos/configuracao.ts'
import type { Conta } from '#comum/tipos/sessao.ts'
import { murelApp } from '../../ponte.ts'

/** The record as the page holds it: the file's, and the signed-in account, which is never stored. */
export interface ConfiguracaoDaPagina extends Configuracao {
  account?: Conta | null
}

export const PREFS_VERSION = 4

/** Old records brought up to date, one step at a time: a step answers the new record, or nothing when none is due. */
const MIGRACOES: ((antes: Configuracao) => Configuracao | undefined)[] = [
  ({ audio: _, video: __, ...resto }) =>
    resto.prefsVersion === PREFS_VERSION ? undefined : { ...resto, prefsVersion: PREFS_VERSION },
  (antes) => (antes.audio?.noise === 'ia' ? { ...antes, audio: { ...antes.audio, noise: 'max' } } : undefined),
  (antes) => {
    if (antes.videoCodecAuto === true) return undefined
    const { video } = antes
    return {
      ...antes,
      ...(video?.codec === 'vp8' && { video: { ...video, codec: 'auto' } }),
      videoCodecAuto: true,
    }
  },
]

let gravacao: Promise<unknown> = Promise.resolve()

/** Saves the whole record; the page goes on with it even when the file can't take it. */
export const salvar = (registro: Configuracao): void => {
  gravacao = murelApp.saveConfig(registro).catch((erro) => console.warn('[murel] configuração não salva:', erro))
}

/** Settles once the file has the last change, or couldn't take it. */
export const salvo = (): Promise<unknown> => gravacao

/**
 * What a sign-in changes in the record: the same person finds their nickname again, and the next person on this machine
 * takes nothing of the last one's profile.
 */
export function entrarComo(
  antes: ConfiguracaoDaPagina,
  entrada: Partial<ConfiguracaoDaPagina>,
): Partial<ConfiguracaoDaPagina> {
  const { account } = entrada
  if (!account) return entrada
  if (account.id === antes.name) return { ...entrada, apelido: antes.apelido || account.displayName }
  const vazio = Object.fromEntries([...CAMPOS_DO_PERFIL, 'steamId'].map((campo) => [campo, undefined]))
  return { ...vazio, apelido: account.displayName, ...entrada }
}

/** The configuration as the page starts with it, and who is signed in. Fails when the record can't be had at all. */
export async function carregar(): Promise<ConfiguracaoDaPagina> {
  let registro = (await murelApp.loadConfig()) ?? {}
  for (const migrar of MIGRACOES) {
    const novo = migrar(registro)
    if (!novo) continue
    registro = novo
    salvar(registro)
  }
  const sessao = registro.tokenUrl ? await murelApp.authRestore(registro.tokenUrl).catch(() => null) : null
  if (!sessao) return { ...registro, account: null }
  const { account } = sessao
  // The record may still be the last person's: the program can end between a sign-in and the page's save.
  const dele = registro.name ? { ...registro, ...entrarComo(registro, { account }) } : registro
  return { ...dele, account, name: account.id, apelido: dele.apelido || account.displayName }
}
