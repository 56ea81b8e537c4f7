import { useEffect } from 'react'
import type { StatusValorant } from '#comum/tipos/conexoes.ts'
import { type PerfilValorantLocal, RIOT_CALADA } from '#comum/tipos/valorant.ts'
import { murelApp } from '../../ponte.ts'
import { useApi } from '../estado/escopo.ts'
import { useCarga } from '../pagina/useCarga.ts'
import { registroDe, useRiot } from './useRiot.ts'
import { useVinculo } from './useVinculo.ts'

const lerDoJogo = (): Promise<PerfilValorantLocal> => murelApp.valorantLocal().catch(() => ({ disponivel: false }))

const temDados = ({ valorant }: StatusValorant) => Boolean(valorant?.tier || valorant?.partidas?.length)

/** The VALORANT link, fed by the Riot Client of this computer where it runs. */
export function useValorant() {
  const api = useApi()
  const mostrarValorant = useRiot((r) => r.mostrarValorant)
  const { dado: status, mostrar: setConta } = useCarga(api.valorantStatus)
  // Not read again after a failure: a link that can't be read counts as none.
  const { ocupado, mensagem, fazer } = useVinculo()

  useEffect(() => {
    if (status) mostrarValorant(registroDe(status))
  }, [status, mostrarValorant])

  async function vincular(riotId: string) {
    const local = await lerDoJogo()
    const doMesmo = local.disponivel && local.perfil.riotId.toLowerCase() === riotId.toLowerCase()
    const novo = await api.valorantVincular(riotId, doMesmo ? { perfil: local.perfil } : undefined)
    setConta(novo)
    return temDados(novo)
      ? 'Conta VALORANT vinculada! Ranque, estatísticas e últimas partidas já aparecem no seu perfil.'
      : 'Conta VALORANT vinculada! Abra o VALORANT e clique em Atualizar dados para sincronizar partidas do cliente.'
  }

  async function sincronizar() {
    const local = await lerDoJogo()
    if (local.disponivel) {
      const { perfil } = local
      const novo = await api.valorantSincronizar(perfil)
      // A service may keep nothing of an account that isn't linked; the notice is only true once it is.
      setConta(novo.linked ? novo : await api.valorantVincular(perfil.riotId, { perfil }))
      return 'Dados sincronizados direto do seu VALORANT (ranque, estatísticas e últimas partidas atualizados).'
    }
    // In an outage the service has nothing newer either, and what it keeps would pass for an update.
    if (!status?.linked || local.motivo === RIOT_CALADA) {
      throw new Error(local.motivo || 'Abra o Riot Client ou o VALORANT no PC, ou digite seu Nome#TAG abaixo.')
    }
    const novo = await api.valorantSincronizar()
    setConta(novo)
    return temDados(novo)
      ? 'Dados de VALORANT atualizados no perfil.'
      : 'Perfil conferido. Para puxar partidas direto do jogo, deixe o Riot Client / VALORANT aberto e atualize.'
  }

  async function desvincular() {
    await api.valorantDesvincular()
    setConta({ sugeridoRiotId: status?.sugeridoRiotId ?? null, linked: false, riotId: null, valorant: null })
    return 'VALORANT desvinculado. Os dados saíram do seu perfil.'
  }

  return {
    status,
    ocupado,
    mensagem,
    vincular: (riotId: string) => fazer(() => vincular(riotId.trim()), 'Não consegui vincular o VALORANT.'),
    sincronizarPeloJogo: () => fazer(sincronizar, 'Não consegui sincronizar os dados de VALORANT.'),
    desvincular: () => fazer(desvincular, 'Não consegui desvincular o VALORANT.'),
  }
}
