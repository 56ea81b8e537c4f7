import { useCallback, useEffect, useMemo } from 'react'
import type { EstadoDaLoja } from '#comum/loja/estado.ts'
import { OFICIAL } from '#comum/tipos/servidores.ts'
import { useEscopo } from '../estado/escopo.ts'
import { naJanela } from '../estado/gatilhos.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { useCarga } from '../pagina/useCarga.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { useMembro } from '../presenca/useMembros.ts'

/** What the user owns and what the open server has. The last answer stays until a newer one comes; failures are silent. */
export function useEstadoDaLoja() {
  const { api, ler } = useEscopo()
  const servidorAtual = useNavegacao((n) => n.servidorAtual) || OFICIAL

  // The same function for every server: another one would start from nothing.
  const carregar = useCallback(async () => {
    const estado = await api.lojaEstado(ler(useNavegacao).servidorAtual || OFICIAL)
    if (!estado) throw new Error('A Loja não respondeu.')
    return estado
  }, [api, ler])
  const { dado, carregando, recarregar: carregarEstado } = useCarga(carregar, servidorAtual)
  // Whoever closed the checkout and paid in the browser comes back to what is theirs.
  useEffect(() => naJanela(['focus'], carregarEstado), [carregarEstado])
  // Until then the badge alone tells of a plan.
  const plano = useMembro(useConfig((c) => c.name))?.plano
  const estado = useMemo<EstadoDaLoja>(
    () => dado ?? { assinatura: plano ? { ativo: true, plano } : undefined },
    [dado, plano],
  )
  return { servidorAtual, estado, conhecido: Boolean(dado), carregando, carregarEstado }
}
