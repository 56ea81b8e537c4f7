import type { PartidaLolAoVivo } from '#comum/lol/partida.ts'
import { emAndamento, type PartidaNaLista } from '../../../../lib/jogos/lol/emAndamento.ts'
import { confrontosPorRota } from '../../../../lib/jogos/lol/rotas.ts'
import { useTracker } from '../../../../lib/jogos/lol/useTracker.ts'
import { Secao } from '../../kit.tsx'
import { Jogador, type NoCartao } from './Jogador.tsx'
import { MinhaPartida, SemElo } from './MinhaPartida.tsx'
import './AoVivo.css'

const doJogo = (vivo: PartidaLolAoVivo | null): NoCartao[] =>
  (vivo?.jogadores ?? []).map(({ campeao, riotId, aliado, eu, posicaoCrua }) => ({
    ...{ riotId, aliado, eu, posicaoCrua },
    campeaoNome: campeao,
  }))

/** Without `escolhida` the match is the user's, known only by its roster. */
function Times({ escolhida }: { escolhida: PartidaNaLista | undefined }) {
  const { minha = true, estado: vivo = null, dono } = escolhida ?? {}
  const tabela = useTracker((t) => t.tabela)
  const elenco = useTracker((t) => t.partida?.jogadores)
  const jogadores: NoCartao[] = minha && tabela && elenco?.length ? elenco : doJogo(vivo)
  const { linhas, semRota } = confrontosPorRota(jogadores, vivo, tabela)
  const soltos = Object.entries({ Aliados: semRota.aliados, Inimigos: semRota.inimigos }).filter(
    ([, lado]) => lado.length,
  )
  const cartao = (j: NoCartao, espelhado = false) => (
    <Jogador key={jogadores.indexOf(j)} j={j} aoVivo={vivo} minha={minha} espelhado={espelhado} />
  )
  return (
    <>
      <div className="lolvivo-times">
        <header>
          <h3 className="rubrica">{minha ? 'Seu time' : dono ? `Time de ${dono}` : 'Time de quem transmite'}</h3>
          <h3 className="rubrica">Time inimigo</h3>
        </header>
        {linhas.map(({ rota, nome, aliado, inimigo }) => (
          <section key={rota} aria-label={nome}>
            <h3 className="rubrica">{nome}</h3>
            {aliado ? cartao(aliado) : <p className="lolvivo-vago">Aliado ainda sem rota identificada</p>}
            {inimigo ? cartao(inimigo, true) : <p className="lolvivo-vago">Adversário ainda sem rota identificada</p>}
          </section>
        ))}
      </div>
      {soltos.length > 0 && (
        <Secao titulo="Rota ainda não identificada">
          <p className="lol-miudo">Os confrontos serão alinhados quando o jogo informar as rotas.</p>
          <div className="lolvivo-soltos">
            {soltos.map(([titulo, lado]) => (
              <div key={titulo}>
                <h4 className="rubrica">{titulo}</h4>
                {lado.map((j) => cartao(j))}
              </div>
            ))}
          </div>
        </Secao>
      )}
    </>
  )
}

/** `atual` is a place among the live matches. */
export function AoVivo({ atual }: { atual: number }) {
  const aoVivo = useTracker((t) => t.aoVivo)
  const doGrupo = useTracker((t) => t.doGrupo)
  const escolhida = emAndamento(aoVivo, doGrupo)[atual]
  const minha = escolhida?.minha ?? true
  return (
    <>
      {escolhida?.minha && <MinhaPartida aoVivo={escolhida.estado} />}
      {minha && <SemElo />}
      <Times escolhida={escolhida} />
      {/* A friend's match comes without all these, whoever hides their profile. */}
      {minha && (
        <p className="lol-miudo">
          Elo, maestria e runas vêm da partida ao vivo — são o que cada um levou de verdade. Quem está com o perfil
          oculto aparece sem dados.
        </p>
      )}
    </>
  )
}
