import { nomeDoMapa } from '#comum/cs2/aoVivo.ts'
import type { AtuacaoCs2, CarreiraCs2, PartidaLeetify } from '#comum/cs2/leetify.ts'
import { contra } from '../../../../lib/jogos/cs2/analise.ts'
import {
  comSinal,
  decimal,
  EMPATE,
  FONTE,
  graus,
  ms,
  nota,
  pct1,
  porcento,
  quando,
  RESULTADO,
  TRACO,
  umaCasa,
} from '../../../../lib/jogos/cs2/formato.ts'
import { emLinha } from '../../../../lib/jogos/formato.ts'
import { Cabeca, Selo } from '../../Cabeca.tsx'
import { Recado } from '../../kit.tsx'
import { Aviso, Nota, Numero, Numeros } from '../pecas.tsx'
import { Placar } from './Placar.tsx'

const MENOR = { melhorMenor: true }

interface Props {
  cru: AtuacaoCs2
  carreira: CarreiraCs2
}

/** A match's fraction, shown and held against the career as the percentage that the career is in. */
const parte = (fracao: number | undefined, media?: number) => ({
  valor: porcento(pct1(fracao)),
  comparacao: contra(pct1(fracao), media),
})

function ComoVoceFoi({ cru }: Pick<Props, 'cru'>) {
  const { multi2k = 0, multi3k = 0, multi4k = 0, multi5k = 0 } = cru
  return (
    <Numeros titulo="Como você foi">
      <Numero
        rotulo="Nota Leetify"
        valor={<Nota de={cru.leetify_rating} />}
        detalhe={`CT ${comSinal(nota(cru.ct_leetify_rating))} · TR ${comSinal(nota(cru.t_leetify_rating))}`}
        ajuda="Quanto a sua atuação somou (ou tirou) do time, na escala da Leetify."
      />
      <Numero
        rotulo="Abates"
        valor={[cru.total_kills, cru.total_deaths, cru.total_assists].map(decimal).join('/')}
        detalhe={`K/D ${decimal(cru.kd_ratio)}`}
      />
      <Numero rotulo="Dano por round" valor={decimal(cru.dpr)} detalhe={`${decimal(cru.total_damage)} no total`} />
      <Numero
        rotulo="Sobreviveu"
        {...parte(cru.rounds_survived_percentage)}
        detalhe={`${decimal(cru.rounds_survived)} de ${decimal(cru.rounds_count)} rounds`}
      />
      <Numero rotulo="MVPs" valor={cru.mvps ?? 0} />
      <Numero
        rotulo="Multi-kills"
        valor={multi3k + multi4k + multi5k}
        detalhe={`2k ${multi2k} · 3k ${multi3k} · 4k ${multi4k} · 5k ${multi5k}`}
      />
    </Numeros>
  )
}

function Mira({ cru, carreira }: Props) {
  const reacaoMs = cru.reaction_time && cru.reaction_time * 1000
  return (
    <Numeros titulo="Mira">
      <Numero
        rotulo="Mira prévia"
        valor={graus(cru.preaim)}
        comparacao={contra(cru.preaim, carreira.preaim, MENOR)}
        ajuda="Distância entre onde a sua mira estava e a cabeça do inimigo quando ele apareceu. Menor é melhor."
      />
      <Numero
        rotulo="Reação"
        valor={ms(reacaoMs)}
        comparacao={contra(reacaoMs, carreira.reaction_time_ms, MENOR)}
        ajuda="Tempo até o primeiro tiro depois de ver o inimigo. Menor é melhor."
      />
      <Numero rotulo="Na cabeça" {...parte(cru.accuracy_head, carreira.accuracy_head)} />
      <Numero
        rotulo="Precisão com inimigo à vista"
        {...parte(cru.accuracy_enemy_spotted, carreira.accuracy_enemy_spotted)}
      />
      <Numero
        rotulo="Rajada"
        {...parte(cru.spray_accuracy, carreira.spray_accuracy)}
        ajuda="Precisão do 5º tiro em diante."
      />
      <Numero
        rotulo="Counter-strafe"
        {...parte(cru.counter_strafing_shots_good_ratio, carreira.counter_strafing_good_shots_ratio)}
        ajuda="Tiros dados já parado, como deve ser."
      />
    </Numeros>
  )
}

const Trocas = ({ cru, carreira }: Props) => (
  <Numeros titulo="Trocas e aberturas">
    <Numero
      rotulo="Trocou o abate"
      {...parte(cru.trade_kills_success_percentage)}
      detalhe={`${decimal(cru.trade_kills_succeed)} de ${decimal(cru.trade_kill_attempts)} tentativas`}
      ajuda="Quando um companheiro cai, você mata quem matou ele."
    />
    <Numero
      rotulo="Sua morte foi trocada"
      {...parte(cru.traded_deaths_success_percentage)}
      detalhe={`${decimal(cru.traded_deaths_succeed)} de ${decimal(cru.traded_death_attempts)}`}
      ajuda="Morreu, mas o time matou quem te matou — morte que não sai de graça."
    />
    <Numero
      rotulo="Oportunidades de troca"
      valor={decimal(cru.trade_kill_opportunities_per_round)}
      detalhe="por round"
      comparacao={contra(cru.trade_kill_opportunities_per_round, carreira.trade_kill_opportunities_per_round)}
    />
    <Numero rotulo="Rounds ganhos" valor={`${decimal(cru.rounds_won)} – ${decimal(cru.rounds_lost)}`} />
  </Numeros>
)

function Utilitario({ cru, carreira }: Props) {
  const { he_thrown: he = 0, molotov_thrown: molotov = 0, smoke_thrown: fumaca = 0 } = cru
  return (
    <Numeros titulo="Utilitário">
      <Numero
        rotulo="Flashes jogadas"
        valor={cru.flashbang_thrown ?? 0}
        detalhe={`${cru.flashbang_hit_foe ?? 0} cegaram inimigo`}
      />
      <Numero
        rotulo="Cegou por"
        valor={`${umaCasa(cru.flashbang_hit_foe_avg_duration) ?? 0}s`}
        detalhe={`${cru.flashbang_leading_to_kill ?? 0} viraram abate`}
        comparacao={contra(cru.flashbang_hit_foe_avg_duration, carreira.flashbang_hit_foe_avg_duration)}
      />
      <Numero
        rotulo="Cegou o próprio time"
        valor={cru.flashbang_hit_friend ?? 0}
        detalhe={`${cru.flash_assist ?? 0} assistências de flash`}
      />
      <Numero
        rotulo="Dano de granada"
        valor={umaCasa(cru.he_foes_damage_avg) ?? 0}
        detalhe={`${umaCasa(cru.he_friends_damage_avg) ?? 0} no próprio time`}
        ajuda="Média por granada."
      />
      <Numero
        rotulo="Jogou fora ao morrer"
        valor={umaCasa(cru.utility_on_death_avg) ?? 0}
        detalhe="de utilitário, em média"
        comparacao={contra(cru.utility_on_death_avg, carreira.utility_on_death_avg, MENOR)}
        ajuda="Valor do utilitário que morreu com você sem ser usado. Menor é melhor."
      />
      <Numero
        rotulo="Granadas"
        valor={he + molotov + fumaca}
        detalhe={`HE ${he} · molo ${molotov} · fumaça ${fumaca}`}
      />
    </Numeros>
  )
}

export function Partida({ partida, carreira = {} }: { partida: PartidaLeetify; carreira: CarreiraCs2 | undefined }) {
  const { placar, mapa = TRACO, fonte = '', meuLado } = partida
  const { texto, tom } = RESULTADO.get(partida.resultado ?? '') ?? EMPATE
  const cru = partida.eu?.cru
  return (
    <>
      <Cabeca
        tom={tom}
        figura={
          <Selo>
            <small>{texto}</small> <b>{placar ? `${placar.meu} – ${placar.deles}` : TRACO}</b>
          </Selo>
        }
        titulo={<span className="cs-mapa">{nomeDoMapa(mapa)}</span>}
        linha={emLinha(FONTE.get(fonte) ?? fonte, quando(partida.fim), meuLado && `você começou de ${meuLado}`)}
      />
      {partida.temBanido && <Aviso>Alguém desta partida foi banido depois</Aviso>}
      <div className="cs-placar-times">
        <Placar time={partida.meuTime} titulo="Seu time" classe="meu" />
        <Placar time={partida.outroTime} titulo="Adversário" classe="deles" />
      </div>
      {cru ? (
        <>
          <ComoVoceFoi cru={cru} />
          <Mira cru={cru} carreira={carreira} />
          <Trocas cru={cru} carreira={carreira} />
          <Utilitario cru={cru} carreira={carreira} />
        </>
      ) : (
        <Recado>Você não jogou esta partida — aqui está só o placar dela.</Recado>
      )}
    </>
  )
}
