import { createContext, use, useEffect, useMemo, useState } from 'react'
import { textoDaFalha } from '../../../../comum/ponte/falha.ts'
import type { Placar, Torneio } from '../../../../comum/tipos/torneios.ts'
import type { Api } from '../api/index.ts'
import { useApi } from '../estado/escopo.ts'
import { umaPorVez } from '../estado/gatilhos.ts'
import { aoMudar } from './acompanhar.ts'
import type { TimesPorId } from './torneio.ts'

/** Each shows the tournament that it is answered with; a failure goes back to the caller. */
function criarAcoes(api: Api, server: string, id: string, mostrar: (resposta: { torneio: Torneio }) => void) {
  return {
    criarTime: (nome: string) => api.criarTime(server, id, nome).then(mostrar),
    chamar: (time: string, conta: string) => api.chamarParaTime(server, id, time, conta).then(mostrar),
    tirar: (time: string, conta: string) => api.tirarDoTime(server, id, time, conta).then(mostrar),
    checkin: () => api.checkinTorneio(server, id).then(mostrar),
    reportar: (partida: string, placar: Placar) => api.reportarPartida(server, id, partida, placar).then(mostrar),
    confirmar: (partida: string) => api.confirmarPartida(server, id, partida).then(mostrar),
    contestar: (partida: string) => api.contestarPartida(server, id, partida).then(mostrar),
    iniciar: (opcoes: { soComCheckin?: false }) => api.iniciarTorneio(server, id, opcoes).then(mostrar),
    cancelar: () => api.cancelarTorneio(server, id),
  }
}

interface TorneioAberto {
  t: Torneio
  times: TimesPorId
  acao: ReturnType<typeof criarAcoes>
}

/** One tournament, kept current while it is shown. */
export function useCargaDoTorneio(server: string, id: string) {
  const api = useApi()
  const [t, setTorneio] = useState<Torneio>()
  const [falha, setFalha] = useState('')

  const { acao, recarregar } = useMemo(() => {
    function mostrar({ torneio }: { torneio: Torneio }) {
      setTorneio(torneio)
      setFalha('')
    }
    return {
      acao: criarAcoes(api, server, id, mostrar),
      recarregar: umaPorVez(() => api.torneio(server, id).then(mostrar, (erro) => setFalha(textoDaFalha(erro)))),
    }
  }, [api, server, id])

  useEffect(() => {
    recarregar()
    return aoMudar(api, 'torneios', recarregar)
  }, [api, recarregar])

  const aberto = useMemo(
    (): TorneioAberto | undefined => t && { t, times: new Map(t.times.map((time) => [time.id, time])), acao },
    [t, acao],
  )
  return { aberto, falha, recarregar }
}

export const TorneioContext = createContext<TorneioAberto | null>(null)

export function useTorneio(): TorneioAberto {
  const aberto = use(TorneioContext)
  if (!aberto) throw new Error('Esta peça só funciona dentro de um campeonato.')
  return aberto
}
