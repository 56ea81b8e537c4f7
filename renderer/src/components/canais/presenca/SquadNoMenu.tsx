import { useState } from 'react'
import { JOGOS_SQUAD, MAIOR_RECADO, nomeDoJogoSquad } from '#comum/squad.ts'
import { horaDoServico } from '../../../lib/estado/horaDoServico.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { guardado } from '../../../lib/pagina/guardado.ts'
import { DURACOES, definirSquad, meuSquad, type Squad, tempoQueFalta } from '../../../lib/presenca/squad.ts'
import { Botao } from '../../base/controles/Botao.tsx'

const ULTIMO_JOGO = guardado('murel:squad-ultimo')

function jogoDeAntes(): string {
  const jogo = ULTIMO_JOGO.ler() ?? ''
  return JOGOS_SQUAD.has(jogo) ? jogo : 'fortnite'
}

type Anunciar = (squad: Squad | null) => void

function Procurando({ squad: { jogo, recado, ate }, anunciar }: { squad: Squad; anunciar: Anunciar }) {
  return (
    <div className="presenca-menu-squad" data-ativo>
      <span className="presenca-menu-pulso" />
      <p>
        <strong>Procurando squad · {nomeDoJogoSquad(jogo)}</strong>
        <small>
          {recado && `"${recado}" · `}
          {tempoQueFalta(ate - horaDoServico())}
        </small>
      </p>
      <Botao tamanho="pequeno" onClick={() => anunciar(null)}>
        Parar
      </Botao>
    </div>
  )
}

function Formulario({ anunciar }: { anunciar: Anunciar }) {
  const [jogo, setJogo] = useState(jogoDeAntes)
  const [duracaoMs, setDuracaoMs] = useState<number>(DURACOES[1].ms)
  const [recado, setRecado] = useState('')

  function avisar() {
    ULTIMO_JOGO.gravar(jogo)
    anunciar({ jogo, recado: recado.trim().slice(0, MAIOR_RECADO), ate: horaDoServico() + duracaoMs })
  }

  return (
    <form className="presenca-menu-squad" onSubmit={aoEnviar(avisar)}>
      <p>
        <strong>Procurando squad</strong>
        <small>A galera vê na lista e pode te chamar.</small>
      </p>
      <select aria-label="Jogo" value={jogo} onChange={(e) => setJogo(e.target.value)}>
        {[...JOGOS_SQUAD].map(([id, nome]) => (
          <option key={id} value={id}>
            {nome}
          </option>
        ))}
      </select>
      <select aria-label="Por quanto tempo" value={duracaoMs} onChange={(e) => setDuracaoMs(Number(e.target.value))}>
        {DURACOES.map(({ ms, rotulo }) => (
          <option key={ms} value={ms}>
            {rotulo}
          </option>
        ))}
      </select>
      <input
        aria-label="Recado"
        placeholder="Recado (opcional): duo rank, falta 1…"
        maxLength={MAIOR_RECADO}
        value={recado}
        onChange={(e) => setRecado(e.target.value)}
      />
      <Botao type="submit" estilo="cheio" tamanho="pequeno">
        Avisar a galera
      </Botao>
    </form>
  )
}

/** Says that the user looks for company in a game, or takes that back. */
export function SquadNoMenu({ onFechar }: { onFechar: () => void }) {
  const [squad] = useState(meuSquad)
  const anunciar: Anunciar = (novo) => {
    definirSquad(novo)
    onFechar()
  }
  return squad ? <Procurando squad={squad} anunciar={anunciar} /> : <Formulario anunciar={anunciar} />
}
