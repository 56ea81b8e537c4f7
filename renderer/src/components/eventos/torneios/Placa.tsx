import type { ResumoDeTorneio } from '#comum/tipos/torneios.ts'
import { JOGOS } from '../../../lib/eventos/tabelas.ts'
import { ESTADO } from '../../../lib/eventos/torneio.ts'
import { IconTrofeu } from '../../icons/index.ts'
import { Etiqueta, Quando } from '../pecas.tsx'

interface Props {
  t: Pick<ResumoDeTorneio, 'nome' | 'jogo' | 'tamanhoTime' | 'inicio' | 'estado'>
  formato: string
  /** One more fact, before the start. */
  fato: string
  /** Stands in place of the state. */
  campeao?: string
}

/** A tournament in two lines: a row of the list, and the head of its detail. */
export function Placa({ t: { nome, jogo, tamanhoTime, inicio, estado }, formato, fato, campeao }: Props) {
  const fatos = [JOGOS.get(jogo)?.nome, formato, tamanhoTime && `${tamanhoTime}x${tamanhoTime}`, fato]
  const situacao = ESTADO.get(estado)
  return (
    <>
      <span className="torneio-trofeu">
        <IconTrofeu size={22} />
      </span>
      <span className="torneio-nome">
        <strong>{nome}</strong>
        <small>
          {fatos.filter(Boolean).join(' · ')} · <Quando ms={inicio} />
        </small>
      </span>
      {campeao ? (
        <Etiqueta cor="var(--gold)">👑 {campeao}</Etiqueta>
      ) : (
        situacao && <Etiqueta cor={situacao.cor}>{situacao.rotulo}</Etiqueta>
      )}
    </>
  )
}
