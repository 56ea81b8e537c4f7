import { FASES } from '#comum/mascote/gatos.ts'
import type { Vida } from '#comum/mascote/registro.ts'
import { plural } from '../../lib/pagina/plural.ts'
import { fotoDoGato } from '../../lib/presenca/fotoDoGato.ts'
import { Avatar } from '../base/pessoa/Avatar.tsx'
import './VidaDoMascote.css'

/** A sliver of the bar always shows. */
const MENOR_BARRA = 2

function Fases({ gato, atual }: { gato: string; atual: number }) {
  return (
    <ol className="vida-fases">
      {FASES.map(({ id, nome, nivel, traz }, i) => (
        <li
          key={id}
          data-estado={i < atual ? 'feita' : i === atual ? 'atual' : 'futura'}
          aria-current={i === atual ? 'step' : undefined}
        >
          <Avatar name={nome} src={fotoDoGato(gato, id) ?? undefined} size={40} />
          <p>
            <b>{nome}</b> {i < atual && <span className="vida-feita">✓</span>} <small>nível {nivel}</small>
          </p>
          <small>{traz}</small>
        </li>
      ))}
    </ol>
  )
}

/** How far the pet has grown, and what is still to come. */
export function VidaDoMascote({ vida, gato, nome }: { vida: Vida; gato: string; nome: string }) {
  const { fase, faseNome, nivel, progresso = 0, humor, carinhos, petiscos } = vida
  const porcento = Math.round(100 * progresso)
  return (
    <section className="vida" data-fase={fase} aria-label={`A vida de ${nome}`}>
      <p className="vida-nivel">
        <small>nível</small> <b>{nivel}</b>
      </p>
      <div className="vida-andamento">
        <p>
          <b>{faseNome}</b>
          <span>
            {porcento}% para o nível {nivel + 1}
          </span>
        </p>
        <div
          className="vida-barra"
          role="progressbar"
          aria-label={`Experiência até o nível ${nivel + 1}`}
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuenow={porcento}
        >
          <span style={{ width: `${Math.max(porcento, MENOR_BARRA)}%` }} />
        </div>
        <p>
          <small>{humor?.texto}</small>
          <small>
            {plural(carinhos, 'carinho', 'carinhos')} · {plural(petiscos, 'petisco', 'petiscos')}
          </small>
        </p>
      </div>
      <Fases gato={gato} atual={FASES.findIndex(({ id }) => id === fase)} />
      <small className="vida-dica">
        Conversa, call (a cada 5 minutos), gente nova, eventos e campeonatos dão experiência. Cada pessoa tem um teto
        por dia: quem faz o mascote crescer é a turma inteira, não uma pessoa só.
      </small>
    </section>
  )
}
