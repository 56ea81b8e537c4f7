import { ehRegistro, type Registro } from '#comum/json.ts'
import type { PrefsPainelLol } from '#comum/lol/painel.ts'
import type { PrefsPainelRobrun } from '#comum/robrun/painel.ts'
import type { PrefsDaSobreposicao } from '#comum/tipos/sobreposicao.ts'
import { anotarConfig, loadConfig, saveConfig } from './config.ts'

const com = (chave: string, valor: unknown) => ({ ...loadConfig(), [chave]: valor })

/** A row of one value. Another type than the default's counts as absent when stored, and as no request when asked for. */
const valor =
  <T>(padrao: T) =>
  (chave: string) => {
    const serve = (dito: unknown): dito is T => typeof dito === typeof padrao
    function ler(): T {
      const guardado = loadConfig()[chave]
      return serve(guardado) ? guardado : padrao
    }
    function mudar(pedido: unknown): T {
      if (serve(pedido)) saveConfig(com(chave, pedido))
      return ler()
    }
    return { ler, mudar }
  }

/** A row of several fields: what is stored is laid over the defaults, then put in order by `arrumar`. */
const registro =
  <T extends object>(padrao: T, arrumar = (prefs: T): T => prefs) =>
  (chave: string) => {
    function ler(): T {
      const guardado = loadConfig()[chave]
      return arrumar({ ...padrao, ...(ehRegistro(guardado) && guardado) })
    }
    const juntar = (mudanca: Partial<T>): T => arrumar({ ...ler(), ...mudanca })
    /** A request reaches the fields that have a default; whatever it says of a mark counts as yes or no. */
    function mudar(pedido: unknown): T {
      const mudanca: Registro = {}
      for (const [campo, antes] of Object.entries(padrao)) {
        if (!ehRegistro(pedido) || !(campo in pedido)) continue
        mudanca[campo] = typeof antes === 'boolean' ? Boolean(pedido[campo]) : pedido[campo]
      }
      const novas = juntar(mudanca as Partial<T>)
      saveConfig(com(chave, novas))
      return novas
    }
    /** For what nobody waits for, such as the end of a drag: a disk that refuses is only told of. */
    function anotar(mudanca: Partial<T>): void {
      anotarConfig(com(chave, juntar(mudanca))).catch((erro) => console.error(`[ajustes] ${chave} não guardado:`, erro))
    }
    return { ler, mudar, anotar }
  }

/** Older files call the holding mode "f8". */
const comModo = (prefs: PrefsPainelRobrun): PrefsPainelRobrun => ({
  ...prefs,
  modo: ['segurar', 'f8'].includes(prefs.modo) ? 'segurar' : 'sempre',
})

/** A key each, with its defaults. The file has them in this order. */
const LINHAS = {
  lolAutoAceitar: valor(false),
  lolSoPresente: valor(false),
  cs2AutoAceitar: valor(false),
  cs2SoPresente: valor(false),
  cs2GsiToken: valor(''),
  sobreposicao: registro<PrefsDaSobreposicao>({ ativa: true, soFalando: false, telaCheia: true }),
  painelLol: registro<PrefsPainelLol>({ ativo: true }),
  painelRobrun: registro<PrefsPainelRobrun>({ ativo: true, modo: 'sempre' }, comModo),
  robrunAuto: registro({ lerTela: true }),
  fecharParaBandeja: valor(true),
  avisoBandeja: valor(false),
  robloxCompartilhar: valor(true),
}

/** The settings that the privileged process owns. No other code writes these keys. */
export const ajustes = Object.fromEntries(Object.entries(LINHAS).map(([chave, linha]) => [chave, linha(chave)])) as {
  [C in keyof typeof LINHAS]: ReturnType<(typeof LINHAS)[C]>
}

/** The page's record with the key of every row taken from `current` instead, present or absent as it is there. */
export function preserveGamePreferences(snapshot: Registro, current: Registro): Registro {
  const novo: Registro = { ...snapshot }
  for (const chave of Object.keys(LINHAS)) {
    delete novo[chave]
    if (Object.hasOwn(current, chave)) novo[chave] = current[chave]
  }
  return novo
}
