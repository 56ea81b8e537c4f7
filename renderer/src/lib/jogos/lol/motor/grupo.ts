import { limpar, listaDe } from '#comum/limpeza.ts'
import { type PartidaDoGrupo, type PartidaLolAoVivo, partidaDoGrupo } from '#comum/lol/partida.ts'
import { abrirSocket } from '../../../api/socket.ts'
import { definirStore } from '../../../estado/escopo.ts'
import { repetir } from '../../../estado/gatilhos.ts'
import { igual } from '../../../estado/igual.ts'
import { useChamada } from '../../../sala/estado.ts'
import { useAoVivo } from './partida.ts'

const RITMO_MS = 3000
const LISTA = listaDe(partidaDoGrupo)

function criarPartidasClient({ url, onPartidas }: { url: string; onPartidas: (partidas: PartidaDoGrupo[]) => void }) {
  let minha: PartidaLolAoVivo | null = null
  const socket = abrirSocket({
    base: url,
    path: '/partidas',
    aoReceber: ({ t, partidas }) => t === 'partidas' && onPartidas(limpar(LISTA, partidas) ?? []),
  })
  const parar = repetir(() => minha && socket.enviar({ t: 'estado', id: minha.id, estado: minha }), RITMO_MS)
  return {
    /** The next beat sends it; null ends the match at once. */
    publicar(estado: PartidaLolAoVivo | null) {
      if (minha && !estado) socket.enviar({ t: 'fim', id: minha.id })
      minha = estado
    },
    fechar() {
      parar()
      socket.fechar()
    },
  }
}

const NENHUMA: { doGrupo: PartidaDoGrupo[] } = { doGrupo: [] }

/** Friends' live matches, in exchange for the user's own. It runs from the first call that the user joins. */
export const useGrupo = definirStore(NENHUMA, ({ set, get, escopo: { api, ler, observar } }) => {
  let cliente: ReturnType<typeof criarPartidasClient> | undefined
  observar(
    (ler) => ler(useChamada).murelToken,
    (murelToken) => {
      if (!murelToken) return
      cliente = criarPartidasClient({
        url: api.tokenUrl,
        onPartidas: (doGrupo) => igual(doGrupo, get().doGrupo) || set({ doGrupo }),
      })
      cliente.publicar(ler(useAoVivo).aoVivo)
      return cliente.fechar
    },
  )
  observar(
    (ler) => [ler(useAoVivo).aoVivo],
    ([aoVivo]) => cliente?.publicar(aoVivo),
  )
  return {}
})
