import type { Registro } from '#comum/json.ts'
import { CAMPOS_DO_PERFIL, comoTexto } from '#comum/perfil.ts'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import type { Banco } from '../banco.ts'

export type Perfil = Pick<PresenceUser, (typeof CAMPOS_DO_PERFIL)[number]>

/**
 * The one profile of an account with several devices. Each says all of its own at every heartbeat, so only a value that
 * differs both from what it said before and from what it was told is a change that somebody made there.
 */
export function criarPerfis(banco: Banco) {
  const ler = (conta: string): Perfil =>
    JSON.parse(banco.um<{ dados: string }>('SELECT dados FROM perfil WHERE conta = ?', conta)?.dados ?? '{}')

  return {
    ler,
    /** Takes what a session says; answers the profile that holds from now on. */
    ouvir(conta: string, sessao: string, corpo: Registro): Perfil {
      const guardado = ler(conta)
      const antes = banco.um<{ dito: string; ouvido: string }>('SELECT * FROM perfilDaSessao WHERE sessao = ?', sessao)
      const dito = JSON.parse(antes?.dito ?? '{}')
      const ouvido = JSON.parse(antes?.ouvido ?? '{}')
      const perfil = { ...guardado }
      for (const campo of CAMPOS_DO_PERFIL) {
        if (corpo[campo] === undefined) continue
        const valor = comoTexto(corpo[campo])
        // A new machine knows nothing of the account: at first it only fills what nobody has set.
        const mudou = antes
          ? valor !== comoTexto(dito[campo]) && valor !== comoTexto(ouvido[campo])
          : !comoTexto(guardado[campo])
        if (mudou) Object.assign(perfil, { [campo]: corpo[campo] })
        dito[campo] = corpo[campo]
      }
      const dados = JSON.stringify(perfil)
      banco.fazer('INSERT OR REPLACE INTO perfil VALUES (?, ?)', conta, dados)
      banco.fazer('INSERT OR REPLACE INTO perfilDaSessao VALUES (?, ?, ?)', sessao, JSON.stringify(dito), dados)
      return perfil
    },
  }
}

export type Perfis = ReturnType<typeof criarPerfis>
