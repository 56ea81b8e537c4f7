import {
  type Evento,
  type FormaDeEvento,
  MAIOR_DESCRICAO,
  MAIOR_TITULO,
  MAIS_VAGAS,
  MENOS_VAGAS,
} from '../../../../comum/tipos/eventos.ts'
import { DURACOES } from '../../lib/eventos/tabelas.ts'
import { dosCampos, duracaoTexto, emCampos, proximaHoraCheia } from '../../lib/eventos/tempo.ts'
import { useOperacao } from '../../lib/pagina/useOperacao.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { CampoDeEscolha, CampoDeTexto, CampoLongo } from '../base/controles/Campo.tsx'
import { Formulario } from '../base/dialogos/Formulario.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import {
  CampoDeSala,
  CamposDoInicio,
  EscolhaDeJogo,
  LadoALado,
  OPCOES_DE_JOGO,
  useCampos,
  useSalas,
} from './campos.tsx'

interface Props {
  /** The event to edit; null for a new one. */
  inicial: Evento | null
  onSalvar: (forma: FormaDeEvento) => Promise<unknown>
  onVoltar: () => void
}

export function FormEvento({ inicial, onSalvar, onVoltar }: Props) {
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
  const { ocupado, erro, fazer } = useOperacao()
  const duracoes = [...new Set([...DURACOES, duracaoMin])].sort((a, b) => a - b)
  const rotuloDoEnvio = inicial ? 'Salvar' : 'Criar evento'

  const salvar = () =>
    onSalvar({
      titulo,
      jogo: jogo || null,
      inicio: dosCampos(campos),
      duracaoMin,
      canalVoz,
      vagas: vagas ? Number(vagas) : null,
      descricao,
    })

  return (
    <Formulario ocupado={ocupado} onEnviar={() => fazer(salvar)}>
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
      {erro && <Alerta aVista>{erro}</Alerta>}
      <div className="acoes">
        <Botao onClick={onVoltar}>Voltar</Botao>
        <Botao
          type="submit"
          estilo="cheio"
          data-initial-focus={erro || undefined}
          ocupado={ocupado}
          disabled={!titulo.trim()}
        >
          {ocupado ? 'Salvando…' : rotuloDoEnvio}
        </Botao>
      </div>
      {!inicial && (
        <p className="agenda-dica">
          O cartão vai para o primeiro canal de texto, e 15 minutos antes{' '}
          {salas.length ? 'o mascote (ou o Murel) chama' : 'o Murel chama'} quem confirmou.
        </p>
      )}
    </Formulario>
  )
}
