import {
  FORMATOS,
  type FormaDeTorneio,
  type Formato,
  MAIOR_NOME_DE_TORNEIO,
  MAIORES_REGRAS,
  MAXIMOS_DE_TIMES,
  SERIES,
  TAMANHOS_DE_TIME,
} from '#comum/tipos/torneios.ts'
import { type DiaEHora, dosCampos, emCampos, proximaNoite } from '../../../lib/eventos/tempo.ts'
import { maximoDeTimes } from '../../../lib/eventos/torneio.ts'
import { CampoDeEscolha, CampoDeTexto, CampoLongo } from '../../base/controles/Campo.tsx'
import {
  CampoDeSala,
  CamposDoInicio,
  EscolhaDeJogo,
  EscolhaEmChips,
  LadoALado,
  OPCOES_DE_JOGO,
  useCampos,
  useSalas,
} from '../campos.tsx'
import { FormDaAgenda, type PropsDoForm } from '../FormDaAgenda.tsx'

const OPCOES_DE_FORMATO: [Formato, string][] = [
  ['eliminatoria', FORMATOS.eliminatoria],
  ['pontos', FORMATOS.pontos],
]

const padrao = (): Omit<FormaDeTorneio, 'inicio' | 'canalVoz'> & DiaEHora & { sala: string } => ({
  nome: '',
  jogo: 'lol',
  formato: 'eliminatoria',
  melhorDe: 1,
  tamanhoTime: 5,
  maxTimes: 8,
  ...emCampos(proximaNoite()),
  sala: '',
  regras: '',
})

export function FormTorneio(envio: PropsDoForm<FormaDeTorneio>) {
  const [campos, mudar] = useCampos(padrao)
  const { nome, jogo, formato, melhorDe, tamanhoTime, sala, regras } = campos
  const maxTimes = maximoDeTimes(formato, campos.maxTimes)
  const { canalVoz } = useSalas(sala)

  return (
    <FormDaAgenda
      {...envio}
      forma={{ nome, jogo, formato, tamanhoTime, maxTimes, melhorDe, inicio: dosCampos(campos), canalVoz, regras }}
      nome={nome}
      acao="Criar campeonato"
      fazendo="Criando…"
      dica="Vira também um evento, com cartão no chat. Até a hora de começar, os capitães montam os times; o check-in abre 2 horas antes. A chave é semeada pelo elo vinculado de cada jogador."
    >
      <CampoDeTexto
        rotulo="Nome do campeonato"
        data-initial-focus
        required
        maxLength={MAIOR_NOME_DE_TORNEIO}
        placeholder="Copa da Tolva"
        value={nome}
        onMudar={(nome) => mudar({ nome })}
      />
      <EscolhaDeJogo valor={jogo} opcoes={OPCOES_DE_JOGO} onMudar={(jogo) => mudar({ jogo })} />
      <LadoALado>
        <EscolhaEmChips
          rotulo="Formato"
          valor={formato}
          opcoes={OPCOES_DE_FORMATO}
          onMudar={(formato) => mudar({ formato })}
        />
        <EscolhaEmChips
          titulo="Série"
          rotulo="Melhor de"
          valor={melhorDe}
          opcoes={SERIES.map((n) => [n, `MD${n}`])}
          onMudar={(melhorDe) => mudar({ melhorDe })}
        />
      </LadoALado>
      <LadoALado>
        <EscolhaEmChips
          titulo="Tamanho do time"
          rotulo="Jogadores por time"
          valor={tamanhoTime}
          opcoes={TAMANHOS_DE_TIME.map((n) => [n, `${n}x${n}`])}
          onMudar={(tamanhoTime) => mudar({ tamanhoTime })}
        />
        <CampoDeEscolha
          rotulo="Máximo de times"
          valor={maxTimes}
          opcoes={MAXIMOS_DE_TIMES[formato].map((n) => [n, `${n} times`])}
          onMudar={(maxTimes) => mudar({ maxTimes })}
        />
      </LadoALado>
      <LadoALado>
        <CamposDoInicio rotuloDaHora="Hora de começar" valor={campos} mudar={mudar} />
        <CampoDeSala valor={sala} onMudar={(sala) => mudar({ sala })} />
      </LadoALado>
      <CampoLongo
        rotulo="Regras"
        dica="opcional"
        maxLength={MAIORES_REGRAS}
        placeholder="Draft, mapas, horário de tolerância, o que vale como prova…"
        value={regras}
        onMudar={(regras) => mudar({ regras })}
      />
    </FormDaAgenda>
  )
}
