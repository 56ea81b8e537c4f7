import type { Build } from '#comum/lol/patch.ts'
import { ROTAS, type Rota, rotaDoCliente } from '#comum/lol/rotas.ts'
import { insistir } from '../../../api/insistir.ts'
import { definirStore, type Ler } from '../../../estado/escopo.ts'
import { adversarioDaRota, designarRotas } from '../rotas.ts'
import { campeaoPeloNome } from '../tabela.ts'
import { useCliente } from './cliente.ts'
import { useAoVivo } from './partida.ts'
import { aguardar } from './sondar.ts'
import { useTabela } from './tabela.ts'

/** A guess at the other team's lanes that is less sure than this names no opponent. */
const MENOR_CONFIANCA = 0.55

/** `adversario` is the champion that it was chosen against. */
export type MinhaBuild = Build & { adversario: number | null }

/** The user's champion and lane, their opponent in the match, and the enemies of champion select. */
function escolhaDe(ler: Ler) {
  const [{ selecao }, { aoVivo }, { tabela }] = [ler(useCliente), ler(useAoVivo), ler(useTabela)]
  const naSelecao = selecao?.time.find(({ eu }) => eu)
  const noJogo = aoVivo?.jogadores.find(({ eu, posicaoCrua }) => eu && posicaoCrua)
  return [
    campeaoPeloNome(tabela, noJogo?.campeao)?.id ?? naSelecao?.championId,
    rotaDoCliente(noJogo?.posicaoCrua) ?? rotaDoCliente(naSelecao?.rota),
    aoVivo && campeaoPeloNome(tabela, adversarioDaRota(aoVivo)?.campeao)?.id,
    ...(selecao?.inimigos ?? []).map(({ championId }) => championId),
  ] as const
}

const SEM_BUILD: { build: MinhaBuild | null } = { build: null }

export const useBuild = definirStore(SEM_BUILD, ({ set, escopo: { api, fim, observar } }) => {
  let ultimaChave = ''

  /** An answer is dropped only when another build was asked for since: the same one won't be asked for again. */
  async function pedir(campeao: number, rota: Rota, contra: number | null | undefined) {
    const chave = [campeao, rota, contra].join(':')
    if (chave === ultimaChave) return
    ultimaChave = chave
    const buscar = async () => {
      const resposta = await api.lolBuild({ campeao, rota, ...(contra && { contra }) })
      if (resposta !== null || chave !== ultimaChave) return resposta
      set(SEM_BUILD)
      throw new Error('A build não veio.')
    }
    const build = await insistir(buscar, fim).catch(() => null)
    if (chave === ultimaChave) set({ build: build ? { ...build, adversario: contra ?? null } : null })
  }

  observar(escolhaDe, ([campeao, rota, adversario, ...inimigos]) => {
    if (!campeao || !rota) {
      ultimaChave = ''
      return set(SEM_BUILD)
    }
    if (adversario || inimigos.length !== ROTAS.length) return pedir(campeao, rota, adversario)
    return aguardar(api.lolRotas(inimigos), (chances) => {
      const designacao = designarRotas(inimigos, chances)
      pedir(campeao, rota, designacao && designacao.confianca >= MENOR_CONFIANCA ? designacao[rota] : null)
    })
  })
  return {}
})
