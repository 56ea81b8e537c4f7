// What the forms of events and of tournaments share.

import { type ReactNode, useId, useState } from 'react'
import { horaDoServico } from '../../lib/estado/horaDoServico.ts'
import { corDoJogo, DESTAQUE, JOGOS } from '../../lib/eventos/tabelas.ts'
import { type DiaEHora, dataLocal } from '../../lib/eventos/tempo.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { CampoDeEscolha, CampoDeTexto, type Escolha } from '../base/controles/Campo.tsx'
import { tingido } from '../perfil/selos/tingido.ts'
import './campos.css'

/** A form's values, and a change of some of them. */
export function useCampos<C extends object>(inicial: () => C) {
  const [campos, setCampos] = useState(inicial)
  return [campos, (patch: Partial<C>) => setCampos((antes) => ({ ...antes, ...patch }))] as const
}

interface PropsDosChips<V> extends Escolha<V> {
  /** What stands above the chips, where that is shorter than their name. */
  titulo?: string
  corDe?: (valor: V) => string
}

export function EscolhaEmChips<V>({ rotulo, titulo = rotulo, valor, opcoes, corDe, onMudar }: PropsDosChips<V>) {
  const grupo = useId()
  return (
    <div className="marcar-chips" role="radiogroup" aria-label={rotulo}>
      <span>{titulo}</span>
      {opcoes.map(([opcao, texto]) => (
        <label key={texto} {...tingido(corDe?.(opcao) ?? DESTAQUE)}>
          <input type="radio" name={grupo} checked={opcao === valor} onChange={() => onMudar(opcao)} />
          {texto}
        </label>
      ))}
    </div>
  )
}

export const OPCOES_DE_JOGO = [...JOGOS].map(([jogo, { nome }]) => [jogo ?? '', nome] as const)

export const EscolhaDeJogo = (props: Omit<Escolha<string>, 'rotulo'>) => (
  <EscolhaEmChips rotulo="Jogo" corDe={corDoJogo} {...props} />
)

/** The server's voice rooms, and the chosen one while it is among them. */
export function useSalas(escolhida: string) {
  const voice = useCommunity((c) => c.voice)
  const nomes = useCommunity((c) => c.voiceNames)
  return {
    salas: voice.map((id) => [id, nomes[id] ?? id] as const),
    canalVoz: voice.includes(escolhida) ? escolhida : null,
  }
}

export function CampoDeSala({ valor, onMudar }: Pick<Escolha<string>, 'valor' | 'onMudar'>) {
  const { salas, canalVoz } = useSalas(valor)
  return (
    <CampoDeEscolha
      rotulo="Sala de voz"
      valor={canalVoz ?? ''}
      opcoes={[['', 'Sem sala'], ...salas]}
      onMudar={onMudar}
    />
  )
}

interface PropsDoInicio {
  rotuloDaHora: string
  valor: DiaEHora
  mudar: (patch: Partial<DiaEHora>) => void
}

export const CamposDoInicio = ({ rotuloDaHora, valor, mudar }: PropsDoInicio) => (
  <>
    <CampoDeTexto
      rotulo="Dia"
      type="date"
      required
      min={dataLocal(horaDoServico())}
      max="9999-12-31"
      value={valor.dia}
      onMudar={(dia) => mudar({ dia })}
    />
    <CampoDeTexto
      rotulo={rotuloDaHora}
      type="time"
      required
      value={valor.horaLocal}
      onMudar={(horaLocal) => mudar({ horaLocal })}
    />
  </>
)

export const LadoALado = ({ children }: { children: ReactNode }) => <div className="marcar-lado">{children}</div>
