import { CAMPOS_DO_PERFIL, comoTexto } from '#comum/perfil.ts'

type Perfil = Record<string, unknown>

/**
 * The fields that another device has changed: what the service holds differently from what was just sent. A photo missing
 * there never removes the one here.
 */
export function perfilParaAdotar(enviado: Perfil, doServico: Perfil | undefined): Perfil | null {
  if (!doServico) return null
  const novos: Perfil = {}
  for (const campo of CAMPOS_DO_PERFIL) {
    if (!(campo in doServico)) continue
    const texto = comoTexto(doServico[campo])
    if (texto === comoTexto(enviado[campo]) || (campo === 'avatar' && !texto)) continue
    const objeto = campo === 'efeitoOpcoes' || campo === 'nomeEstilo'
    novos[campo] = objeto ? (doServico[campo] ?? {}) : texto
  }
  return Object.keys(novos).length ? novos : null
}
