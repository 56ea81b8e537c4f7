import type { ColegaDeSelecao, SelecaoLol } from '#comum/lol/cliente.ts'
import type { EloDoColega, Forma } from '#comum/lol/jogadores.ts'
import { resumoDeElo } from '../../../../lib/jogos/elo.ts'
import { num } from '../../../../lib/jogos/formato.ts'
import { nomeDoSinal, resumirComposicao, sugerirContra } from '../../../../lib/jogos/lol/composicao.ts'
import type { MinhaBuild } from '../../../../lib/jogos/lol/motor/build.ts'
import { idsDe } from '../../../../lib/jogos/lol/tabela.ts'
import { useTracker } from '../../../../lib/jogos/lol/useTracker.ts'
import { CartaoDeBuild, Elo, Fileira, Icone, IconeCampeao } from '../pecas.tsx'
import { Importar } from './Importar.tsx'
import './Tracker.css'

function FormaRecente({ f }: { f: Forma | undefined }) {
  if (!f?.partidas || f.erro) return null
  const { partidas, vitorias, derrotas, noCampeao, etiquetas } = f
  return (
    <p className="lolsel-forma">
      <span title={`Últimas ${partidas} ranqueadas`}>
        {vitorias}V {derrotas}D{noCampeao?.partidas ? ` · ${noCampeao.partidas} no campeão (${noCampeao.taxa}%)` : ''}
      </span>
      {etiquetas.map(({ tipo, texto }) => (
        <b key={texto} className="lol-tom" data-tom={tipo}>
          {texto}
        </b>
      ))}
    </p>
  )
}

function Ranque({ dele, carregando }: { dele: EloDoColega | undefined; carregando: boolean }) {
  const resumo = resumoDeElo(dele?.elo)
  if (resumo) return <Elo resumo={resumo} />
  return <span className="lol-miudo">{carregando ? '…' : dele?.elo ? 'Sem ranqueada' : '—'}</span>
}

function Colega({ colega: { puuid, eu, championId, campeao, travado, posicao } }: { colega: ColegaDeSelecao }) {
  const dele = useTracker((t) => t.elos.find((elo) => elo.puuid === puuid))
  const forma = useTracker((t) => t.formas[puuid ?? ''])
  return (
    <li className="kit-cartao lolsel-colega" data-eu={eu || undefined}>
      <IconeCampeao id={championId} nome={campeao} incerto={!travado} />
      <p className="lolsel-nome">
        <strong>{eu ? 'Você' : dele?.nome || 'Escolhendo…'}</strong>
        {posicao && <span className="ficha">{posicao}</span>}
      </p>
      <p className="lol-miudo">{campeao ?? 'sem campeão ainda'}</p>
      <FormaRecente f={forma} />
      <Ranque dele={dele} carregando={Boolean(puuid) && !dele} />
    </li>
  )
}

function Build({ build, meu }: { build: MinhaBuild; meu: ColegaDeSelecao | undefined }) {
  const { adversario, vitorias, partidas, inicio, botas, nucleo, finais = [], runas, feiticos, habilidades } = build
  return (
    <CartaoDeBuild
      adversario={adversario}
      resumo={typeof vitorias === 'number' && `${vitorias}% de vitória em ${num(partidas)} partidas`}
      linhas={{
        Começo: <Fileira ids={inicio?.ids} />,
        Botas: botas && <Fileira ids={botas.ids} />,
        Núcleo: <Fileira ids={nucleo?.ids} seta />,
        Depois: finais.length > 0 && <Fileira ids={idsDe(finais).slice(0, 3)} />,
        Runas: runas && (
          <>
            <Fileira ids={runas.principaisIds} tipo="runas" />
            <Fileira ids={runas.secundariasIds} tipo="runas" />
          </>
        ),
        Feitiços: feiticos && <Fileira ids={feiticos} tipo="invocador" />,
        Ordem: habilidades?.slice(0, 6).join(' '),
      }}
    >
      {meu?.travado && <Importar build={build} meu={meu} />}
    </CartaoDeBuild>
  )
}

function Contra({ selecao, meu }: { selecao: SelecaoLol; meu: ColegaDeSelecao | undefined }) {
  const tabela = useTracker((t) => t.tabela)
  const build = useTracker((t) => t.build)
  const inimigos = selecao.inimigos.flatMap(({ championId }) => tabela?.campeoes[championId] ?? [])
  if (!tabela || !inimigos.length) {
    return <p className="kit-cartao lol-miudo">O cliente ainda não revelou os campeões do outro time.</p>
  }
  const jaNaBuild = build ? idsDe([build.inicio, build.botas, build.nucleo, ...(build.finais ?? [])]) : []
  const itens = sugerirContra({ inimigos, jaNaBuild, eu: tabela.campeoes[meu?.championId ?? 0], itens: tabela.itens })
  if (!itens.length) return null
  return (
    <section className="kit-cartao lolsel-contra" aria-label="Contra esse time">
      <strong>Contra esse time</strong>
      <p className="lol-miudo">{resumirComposicao(inimigos)}</p>
      <ul>
        {itens.map((item) => (
          <li key={item.id}>
            <Icone figura={item} />
            <div>
              <strong>{item.nome}</strong>
              <p className="lol-miudo">{item.motivos.map(nomeDoSinal).join(' · ')}</p>
            </div>
            <b>{item.preco}</b>
          </li>
        ))}
      </ul>
    </section>
  )
}

/** The companion of champion select. */
export function Tracker({ selecao }: { selecao: SelecaoLol }) {
  const build = useTracker((t) => t.build)
  const meu = selecao.time.find(({ eu }) => eu)
  return (
    <div className="lolsel">
      <header>
        <span>LOL</span>
        <h2>{selecao.fila || 'Seleção de campeões'}</h2>
      </header>
      <ul aria-label="Seu time">
        {selecao.time.map((colega) => (
          <Colega key={colega.cellId} colega={colega} />
        ))}
      </ul>
      {build && <Build build={build} meu={meu} />}
      <Contra selecao={selecao} meu={meu} />
    </div>
  )
}
