import { memo, type ReactNode } from 'react'
import type { EstadoCs2, JogadorCs2, RoundCs2, StatusCs2AoVivo } from '#comum/cs2/aoVivo.ts'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { nomeDaArma } from '../../../../lib/jogos/cs2/armas.ts'
import { TRACO } from '../../../../lib/jogos/cs2/formato.ts'
import { emLinha, kda } from '../../../../lib/jogos/formato.ts'
import { Botao } from '../../../base/controles/Botao.tsx'
import './AoVivo.css'

const FASES = new Map([
  ['warmup', 'aquecimento'],
  ['live', 'ao vivo'],
  ['intermission', 'intervalo'],
  ['gameover', 'acabou'],
])

const BOMBAS = new Map([
  ['planted', 'bomba plantada'],
  ['exploded', 'bomba explodiu'],
  ['defused', 'bomba desarmada'],
])

function convitePara({ instalado, atualizado, recusados, pasta }: StatusCs2AoVivo) {
  if (instalado && atualizado === false) {
    return {
      titulo: 'Atualize o tempo real',
      texto: (
        <>
          O arquivo na pasta do jogo é de uma versão anterior e não manda o histórico de rounds nem o relógio. Atualize
          e <b>reinicie o CS2</b> — ele só lê esse arquivo ao abrir.
        </>
      ),
      botao: 'Atualizar',
      andando: 'Atualizando…',
    }
  }
  if (instalado === false) {
    return {
      titulo: 'Acompanhe a partida ao vivo',
      texto: (
        <>
          O CS2 pode mandar o placar, a sua vida, o dinheiro e os abates para o Murel enquanto você joga. É o recurso
          oficial da Valve (Game State Integration): o Murel só escreve um arquivo de configuração na pasta do jogo.
          {!pasta && <b> Não achei a instalação do CS2 nesta máquina.</b>}
        </>
      ),
      botao: 'Ativar tempo real',
      andando: 'Ativando…',
      impedido: !pasta,
    }
  }
  if (!recusados) return null
  return {
    titulo: 'O CS2 está mandando dados, mas com outra chave',
    texto: (
      <>
        Acontece quando o arquivo de configuração do jogo ficou de uma instalação anterior. Ative de novo — o Murel
        escreve uma chave nova — e <b>reinicie o CS2</b>, que só lê esse arquivo ao abrir.
      </>
    ),
    botao: 'Ativar de novo',
    andando: 'Ativando…',
  }
}

const Dado = ({ valor, legenda, ruim }: { valor: ReactNode; legenda: string; ruim?: boolean }) => (
  <li data-ruim={ruim || undefined}>
    <b>{valor}</b> <small>{legenda}</small>
  </li>
)

function Jogador({ eu }: { eu: JogadorCs2 }) {
  const { arma } = eu
  const protecao = eu.capacete ? 'colete e capacete' : 'colete'
  return (
    <ul className="cs-vivo-dados">
      <Dado valor={eu.vivo ? `${eu.vida} HP` : 'morto'} legenda={eu.colete > 0 ? protecao : ''} ruim={!eu.vivo} />
      <Dado valor={eu.dinheiro === null ? TRACO : `$${eu.dinheiro}`} legenda="em mãos" />
      <Dado valor={kda(eu)} legenda="na partida" />
      <Dado valor={eu.abatesNoRound} legenda="neste round" />
      <Dado valor={eu.mvps} legenda="MVPs" />
      {arma && <Dado valor={nomeDaArma(arma)} legenda={arma.balas === null ? 'na mão' : `${arma.balas} balas`} />}
    </ul>
  )
}

const Marca = memo(({ round, lado, meu, como }: RoundCs2) => (
  <li data-meu={meu ?? undefined} title={`Round ${round}: ${lado ?? '?'}${como ? ` por ${como}` : ''}`} />
))

function Placar({ estado, jogo }: { estado: EstadoCs2; jogo: NonNullable<EstadoCs2['jogo']> }) {
  const { placar, round, eu, observando, rounds } = estado
  const rolando = jogo.fase === 'live'
  const momento = emLinha(
    FASES.get(jogo.fase ?? '') ?? jogo.fase,
    rolando && `round ${jogo.round}`,
    BOMBAS.get(round?.bomba ?? ''),
  )
  return (
    <section className="kit-cartao cs-vivo" aria-label="Partida ao vivo">
      <header>
        <span className="cs-vivo-ponto" data-rolando={rolando || undefined} />
        <p className="cs-vivo-mapa">
          <b>{jogo.mapa}</b> <small>{momento}</small>
        </p>
        <p className="cs-vivo-placar">
          <b>{`${placar.meu ?? jogo.ct ?? 0} – ${placar.deles ?? jogo.tr ?? 0}`}</b>
          <small>{placar.meuLado && ` você de ${placar.meuLado}`}</small>
        </p>
      </header>
      {eu && <Jogador eu={eu} />}
      {observando && (
        <ul className="cs-vivo-dados">
          <Dado valor={`assistindo ${observando}`} legenda="você está morto ou de espectador" />
        </ul>
      )}
      {rounds.length > 0 && (
        <ol className="cs-vivo-fita" aria-label="Como cada round terminou">
          {rounds.map((um) => (
            <Marca key={um.round} {...um} />
          ))}
        </ol>
      )}
    </section>
  )
}

interface Props {
  vivo: StatusCs2AoVivo
  instalando: boolean
  onAtivar: () => void
}

/** What stands between the user and live data, or else the match itself. */
export function AoVivo({ vivo, instalando, onAtivar }: Props) {
  const { estado, erro, instalacao } = vivo
  const convite = convitePara(vivo)
  if (convite) {
    return (
      <div className="kit-cartao kit-vincular cs-vivo-convite">
        <div>
          <strong>{convite.titulo}</strong>
          <p>{convite.texto}</p>
          {instalacao?.ok === false && instalacao.motivo === 'sem-permissao' && (
            <p role="alert">Sem permissão para escrever na pasta do jogo.</p>
          )}
        </div>
        <Botao estilo="cheio" ocupado={instalando} disabled={convite.impedido} onClick={onAtivar}>
          {instalando ? convite.andando : convite.botao}
        </Botao>
      </div>
    )
  }
  if (estado?.jogo) return <Placar estado={estado} jogo={estado.jogo} />
  return (
    <div className="kit-cartao cs-vivo-espera" role="status">
      <span className="cs-vivo-ponto" />
      <p>
        Tempo real ligado. Abra o CS2 e entre numa partida — o placar aparece aqui.
        {erro && <b> ({textoDaFalha(erro)})</b>}
      </p>
    </div>
  )
}
