import {
  type Evento,
  type FormaDeEvento,
  MAIOR_DESCRICAO,
  MAIOR_TITULO,
  MAIS_VAGAS,
  MENOS_VAGAS,
} from '#comum/tipos/eventos.ts'
import { DURACOES } from '../../lib/eventos/tabelas.ts'
import { dosCampos, duracaoTexto, emCampos, proximaHoraCheia } from '../../lib/eventos/tempo.ts'
import { CampoDeEscolha, CampoDeTexto, CampoLongo } from '../base/controles/Campo.tsx'
import {
  CampoDeSala,
  CamposDoInicio,
  EscolhaDeJogo,
  LadoALado,
  OPCOES_DE_JOGO,
  useCampos,
  useSalas,
} from './campos.tsx'
import { FormDaAgenda, type PropsDoForm } from './FormDaAgenda.tsx'

interface Props extends PropsDoForm<FormaDeEvento> {
  /** The event to edit; null for a new one. */
  inicial: Evento | null
}

export function FormEvento({ inicial, ...envio }: Props) {
  const [campos, mudar] = useCampos(() => ({
    titulo: inicial?.titulo ?? '',
    jogo: inicial?.jogo ?? '',
    ...emCampos(inicial?.inicio ?? proximaHoraCheia()),
    duracaoMin: inicial?.duracaoMin ?? 120,
    sala: inicial?.canalVoz?.id ?? '',
    vagas: String(inicial?.vagas ?? ''),
    descricao: inicial?.descricao ?? '',
  }))
  const { titulo, jogo, duracaoMin, sala, vagas, descricao } = campos
  const { salas, canalVoz } = useSalas(sala)
  const duracoes = [...new Set([...DURACOES, duracaoMin])].sort((a, b) => a - b)
  const inicio = dosCampos(campos)
  const quemChama = salas.length ? 'o mascote (ou o Murel) chama' : 'o Murel chama'

  return (
    <FormDaAgenda
      {...envio}
      forma={{
        titulo,
        jogo: jogo || null,
        inicio,
        duracaoMin,
        canalVoz,
        vagas: vagas ? Number(vagas) : null,
        descricao,
      }}
      nome={titulo}
      acao={inicial ? 'Salvar' : 'Criar evento'}
      fazendo="Salvando…"
      dica={!inicial && `O cartão vai para o primeiro canal de texto, e 15 minutos antes ${quemChama} quem confirmou.`}
    >
      <CampoDeTexto
        rotulo="Nome do evento"
        data-initial-focus
        required
        maxLength={MAIOR_TITULO}
        placeholder="Inhouse de sexta"
        value={titulo}
        onMudar={(titulo) => mudar({ titulo })}
      />
      <EscolhaDeJogo valor={jogo} opcoes={[['', 'Nenhum'], ...OPCOES_DE_JOGO]} onMudar={(jogo) => mudar({ jogo })} />
      <LadoALado>
        <CamposDoInicio rotuloDaHora="Hora" valor={campos} mudar={mudar} />
        <CampoDeEscolha
          rotulo="Duração"
          valor={duracaoMin}
          opcoes={duracoes.map((min) => [min, duracaoTexto(min)])}
          onMudar={(duracaoMin) => mudar({ duracaoMin })}
        />
      </LadoALado>
      <LadoALado>
        <CampoDeSala valor={sala} onMudar={(sala) => mudar({ sala })} />
        <CampoDeTexto
          rotulo="Vagas"
          type="number"
          min={MENOS_VAGAS}
          max={MAIS_VAGAS}
          placeholder="Sem limite"
          value={vagas}
          onMudar={(vagas) => mudar({ vagas })}
        />
      </LadoALado>
      <CampoLongo
        rotulo="Descrição"
        dica="opcional"
        maxLength={MAIOR_DESCRICAO}
        placeholder="Regras, formato, quem chama a partida…"
        value={descricao}
        onMudar={(descricao) => mudar({ descricao })}
      />
    </FormDaAgenda>
  )
}
