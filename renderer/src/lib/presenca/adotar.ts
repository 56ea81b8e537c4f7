import { cortar } from '#comum/letras.ts'
import { CAMPOS_DO_PERFIL, comoTexto, LIMITES_DO_PERFIL } from '#comum/perfil.ts'

type Perfil = Record<string, unknown>

/** Whatever is adopted is sent again, and a longer one would be refused each time. */
const LIMITES: Partial<Record<string, number>> = LIMITES_DO_PERFIL

/**
 * The fields that another device has changed: what the service holds differently from what was just sent. A photo missing
 * there never removes the one here.
 */
export function perfilParaAdotar(enviado: Perfil, doServico: Perfil | undefined): Perfil | null {
  if (!doServico) return null
  const novos: Perfil = {}
  for (const campo of CAMPOS_DO_PERFIL) {
    if (!(campo in doServico)) continue
    const texto = cortar(comoTexto(doServico[campo]), LIMITES[campo] ?? Infinity)
    if (texto === comoTexto(enviado[campo]) || (campo === 'avatar' && !texto)) continue
    const objeto = campo === 'efeitoOpcoes' || campo === 'nomeEstilo'
    novos[campo] = objeto ? (doServico[campo] ?? {}) : texto
  }
  return Object.keys(novos).length ? novos : null
}
