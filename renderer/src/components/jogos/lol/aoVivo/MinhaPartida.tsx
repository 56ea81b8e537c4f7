// What only the user's own match has.
import type { JogadorAoVivo, PartidaLolAoVivo } from '#comum/lol/partida.ts'
import { kda, num } from '../../../../lib/jogos/formato.ts'
import { conselhos, meuConfronto } from '../../../../lib/jogos/lol/conselhos.ts'
import { campeaoPeloNome, idsDe } from '../../../../lib/jogos/lol/tabela.ts'
import { useTracker } from '../../../../lib/jogos/lol/useTracker.ts'
import { Coach, Vincular } from '../../kit.tsx'
import { CartaoDeBuild, Fileira, IconeCampeao, Nota } from '../pecas.tsx'

function Lado({ jogador }: { jogador: JogadorAoVivo }) {
  const id = useTracker((t) => campeaoPeloNome(t.tabela, jogador.campeao)?.id ?? null)
  return (
    <div>
      <IconeCampeao id={id} nome={jogador.campeao} />
      <p>
        <strong>{jogador.campeao}</strong>
        <span>
          {jogador.cs} CS · nível {jogador.nivel}
        </span>
        <span>{kda(jogador)}</span>
      </p>
    </div>
  )
}

function Confronto({ aoVivo }: { aoVivo: PartidaLolAoVivo }) {
  const c = meuConfronto(aoVivo)
  if (!c) return null
  const vantagem = c.eu.cs - c.dele.cs
  return (
    <section className="kit-cartao lolvivo-duelo" aria-label="Sua rota">
      <Lado jogador={c.eu} />
      <p className="lol-tom" data-tom={vantagem < 0 ? 'ruim' : 'bom'}>
        <span>{c.rota}</span>
        <b>
          {vantagem > 0 && '+'}
          {vantagem} CS
        </b>
      </p>
      <Lado jogador={c.dele} />
    </section>
  )
}

const itens = (ids: number[] = []) => ids.length > 0 && <Fileira ids={ids} noJogo />

function BuildFixa() {
  const build = useTracker((t) => t.build)
  if (!build) return null
  const { principaisIds = [], secundariasIds = [] } = build.runas ?? {}
  return (
    <CartaoDeBuild
      adversario={build.adversario}
      resumo={typeof build.vitorias === 'number' && `${build.vitorias}% em ${num(build.partidas)} partidas`}
      linhas={{
        Começo: itens(build.inicio?.ids),
        Botas: itens(build.botas?.ids),
        Núcleo: itens(build.nucleo?.ids),
        Depois: itens(idsDe(build.finais).slice(0, 3)),
        Runas: principaisIds.length > 0 && (
          <Fileira ids={[...principaisIds, ...secundariasIds].slice(0, 6)} tipo="runas" noJogo />
        ),
        Ordem: build.habilidades?.slice(0, 9).join(' '),
      }}
    />
  )
}

export function MinhaPartida({ aoVivo }: { aoVivo: PartidaLolAoVivo }) {
  const tabela = useTracker((t) => t.tabela)
  return (
    <div className="lolvivo-minha">
      <Confronto aoVivo={aoVivo} />
      <Coach dicas={conselhos(aoVivo, tabela)} />
      <BuildFixa />
    </div>
  )
}

/** Why the players have no ranks. A later failure takes none from those who have. */
export function SemElo() {
  const motivo = useTracker((t) => !t.partida && t.porQueSemElo)
  if (!motivo) return null
  if (motivo === 'nao-vinculado') {
    return (
      <Vincular
        conta="riot"
        titulo="Vincule sua conta da Riot para ver os elos"
        texto="Configurações → Conexões → Meu elo no League. É a sua conta que deixa o servidor achar a partida — sem ela ninguém aparece com elo, nem os outros nove."
        botao="Vincular Riot"
      />
    )
  }
  return motivo === 'limite' ? (
    <Nota titulo="A Riot pediu para esperar">Muitas consultas em pouco tempo. Volta sozinho em instantes.</Nota>
  ) : (
    <Nota titulo="Não consegui buscar os elos">
      O servidor não respondeu. O placar da partida continua funcionando.
    </Nota>
  )
}
