import { useMemo } from 'react'
import type { Api } from '../api/index.ts'
import { ehPassageira } from '../api/insistir.ts'
import type { Escopo } from '../estado/escopo.ts'
import { useCarga } from '../pagina/useCarga.ts'
import { useConfig } from '../preferencias/configuracao.ts'

type Midia = Pick<Api, 'mediaBlobUrl'>

const CAPAS_MAX = 24
const ESPERAS_MS = [800, 2500]

/** The address of each cover by its media id, the one that was asked for last at the end. */
const capas = new Map<string, Promise<string>>()

async function baixar(api: Midia, id: string): Promise<string> {
  for (const espera of ESPERAS_MS) {
    try {
      return await api.mediaBlobUrl(id)
    } catch (erro) {
      if (!ehPassageira(erro)) throw erro
      await new Promise((pronto) => setTimeout(pronto, espera))
    }
  }
  return api.mediaBlobUrl(id)
}

/** A cover's address, which the cache owns. Everybody who asks for the same one shares one fetch. */
export function buscarCapa(api: Midia, id: string): Promise<string> {
  const capa = capas.get(id) ?? baixar(api, id)
  if (!capas.delete(id)) capa.catch(() => capas.get(id) === capa && capas.delete(id))
  capas.set(id, capa)
  for (const [antiga, endereco] of capas) {
    if (capas.size <= CAPAS_MAX) break
    capas.delete(antiga)
    endereco.then(URL.revokeObjectURL, () => {})
  }
  return capa
}

export function precarregarCapa(api: Midia, id: string | undefined): void {
  if (id) buscarCapa(api, id).catch(() => {})
}

/** Keeps the user's own cover at hand, so that their card opens with it. */
export const precarregarCapaPropria = ({ api, observar }: Escopo): void =>
  observar(
    (ler) => ler(useConfig).capa,
    (capa) => precarregarCapa(api, capa),
  )

/** A cover's address; null while it is on its way, and when it can't be had. */
export const useCapa = (api: Midia, id: string | undefined): string | null =>
  useCarga(useMemo(() => (id ? () => buscarCapa(api, id) : undefined), [api, id])).dado ?? null
