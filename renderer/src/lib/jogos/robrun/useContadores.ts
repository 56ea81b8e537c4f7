import { useEffect, useReducer, useRef, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { AcaoRobrun, RegistroRobrun } from '#comum/robrun/contadores.ts'
import { murelApp } from '../../../ponte.ts'
import { useEscopo } from '../../estado/escopo.ts'
import { useOperacao } from '../../pagina/useOperacao.ts'
import { atualizarPresenca } from '../../presenca/useMembros.ts'
import { ROBRUN_ATUALIZADO } from './repasse.ts'

/** The user's counters: loaded once, then changed by the screen's own actions and by those that are relayed. */
export function useContadores() {
  const { api, fim } = useEscopo()
  const [carregando, setCarregando] = useState(true)
  const [vez, recarregar] = useReducer((antes: number) => antes + 1, 0)
  const [dados, setDados] = useState<RegistroRobrun | null>(null)
  const { ocupado: salvando, erro, setErro, fazer } = useOperacao()
  /** What is shown, for an answer that comes after other changes. */
  const mostrado = useRef(dados)
  useEffect(() => {
    mostrado.current = dados
  }, [dados])

  // biome-ignore lint/correctness/useExhaustiveDependencies: `vez` is there to ask again
  useEffect(() => {
    const aberta = new AbortController()
    const { signal } = aberta
    window.addEventListener(
      ROBRUN_ATUALIZADO,
      ({ detail }) => detail && setDados((antes) => ({ ...antes, ...detail })),
      {
        signal,
      },
    )
    api
      .robrunPainel()
      .then((registro) => {
        if (signal.aborted) return
        setErro('')
        setDados(registro)
        murelApp.painelRobrun.dados(registro)
      })
      .catch((falha) => signal.aborted || setErro(textoDaFalha(falha)))
      .finally(() => signal.aborted || setCarregando(false))
    return () => aberta.abort()
  }, [api, setErro, vez])

  function receber(resposta: RegistroRobrun) {
    if (fim.aborted) return
    const juntos = { ...mostrado.current, ...resposta }
    setDados(juntos)
    murelApp.painelRobrun.dados(juntos)
    atualizarPresenca()
  }

  function aplicarAcao(acao: AcaoRobrun) {
    if (salvando) return
    fazer(async () => {
      try {
        receber(await api.robrunContador(acao))
      } catch (falha) {
        await api.robrunPainel().then(receber, () => {})
        throw falha
      }
    })
  }

  return { carregando, dados, erro, salvando, aplicarAcao, recarregar }
}
