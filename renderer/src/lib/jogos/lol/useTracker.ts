import { derivar, type Escopo } from '../../estado/escopo.ts'
import { useNavegacao } from '../../navegacao/useNavegacao.ts'
import { usePosPartida } from './motor/analise.ts'
import { useBuild } from './motor/build.ts'
import { useCliente } from './motor/cliente.ts'
import { useColegas } from './motor/colegas.ts'
import { useGrupo } from './motor/grupo.ts'
import { useAoVivo, useElenco } from './motor/partida.ts'
import { useTabela } from './motor/tabela.ts'

/**
 * All that is known of the user's League, from champion select to the analysis. Tips, counter items and lanes follow from
 * it on the screens that show them, so a match costs next to nothing while those are closed.
 */
export const useTracker = derivar((ler) => {
  const { selecao, emJogo } = ler(useCliente)
  return {
    selecao,
    selecionando: selecao !== null,
    emJogo,
    ...ler(useColegas),
    ...ler(useTabela),
    ...ler(useBuild),
    ...ler(useAoVivo),
    ...ler(useElenco),
    ...ler(useGrupo),
    ...ler(usePosPartida),
  }
})

/** The user is in champion select or in a match. */
export const useJogandoLol = (): boolean => useTracker((t) => t.selecionando || t.emJogo)

/** Starts the engine, and opens the League screen once for each new match and each finished analysis. */
export function acompanharLol({ observar, ler }: Escopo): void {
  const abrirUmaVez = () => {
    let vista: string | undefined
    return (chave: string | false | null | undefined) => {
      if (!chave || chave === vista) return
      vista = chave
      ler(useNavegacao).mudar({ telaPartidas: 'lol' })
    }
  }
  observar((ler) => {
    const { posPartida } = ler(useTracker)
    return posPartida?.status === 'pronto' && posPartida.gameId
  }, abrirUmaVez())
  observar((ler) => {
    const { emJogo, tabela, partida } = ler(useTracker)
    return emJogo && tabela && partida?.jogadores?.map(({ championId }) => championId).join()
  }, abrirUmaVez())
}
