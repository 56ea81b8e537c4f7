import type { Hoje } from '#comum/tipos/atividade.ts'
import { hora } from '../../../lib/eventos/tempo.ts'
import { type Comparacao, feedbackDoDia, totaisDoDia } from '../../../lib/perfil/atividade/dia.ts'
import { duracao } from '../../../lib/perfil/atividade/textos.ts'
import { useNomeDoCanal } from '../../../lib/perfil/atividade/useNomeDoCanal.ts'
import { useMembro } from '../../../lib/presenca/useMembros.ts'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { Bloco, Numero } from './pecas.tsx'
import './SeuDia.css'

function Ritmo({ voz, usual, tom }: { voz: number; usual: number; tom: Comparacao['tom'] | undefined }) {
  const barra = (minutos: number) => ({ width: `${Math.round((100 * minutos) / Math.max(voz, usual, 1))}%` })
  return (
    <div
      className="atv-dia-ritmo"
      role="img"
      aria-label={`Hoje ${duracao(voz)} em chamada; o seu normal é ${duracao(usual)}`}
    >
      <small>hoje</small>
      <i data-tom={tom ?? 'igual'} style={barra(voz)} />
      <small>seu normal</small>
      <i style={barra(usual)} />
    </div>
  )
}

function Companhia({ quem, nome, minutos }: Hoje['com'][number]) {
  const membro = useMembro(quem)
  return (
    <li title={`${nome} · ${duracao(minutos)}`}>
      <Avatar name={nome} src={membro?.avatar ?? undefined} cor={membro?.cor} size={26} />
      <b>{nome}</b> <small>{duracao(minutos)}</small>
    </li>
  )
}

export function SeuDia({ hoje }: { hoje: Hoje }) {
  const { titulo, frases, comparacao, vazio } = feedbackDoDia(hoje, { nomeDoCanal: useNomeDoCanal() })
  const { voz, jogo, msgs } = totaisDoDia(hoje)
  const { lol, com, normal, ate } = hoje
  const usual = normal?.vozPorDia ?? 0
  return (
    <Bloco titulo="Seu dia até agora" nota={`ATÉ ${hora(ate)}`}>
      <p className="atv-dia-titulo" data-vazio={vazio || undefined}>
        {titulo}
      </p>
      <ul className="atv-numeros">
        <Numero valor={duracao(voz)} rotulo="em chamada" apagado={!voz} />
        <Numero valor={duracao(jogo)} rotulo="jogando" apagado={!jogo} />
        <Numero valor={msgs} rotulo={msgs === 1 ? 'mensagem' : 'mensagens'} apagado={!msgs} />
        {lol && (
          <Numero
            valor={lol.partidas ? `${lol.vitorias}V ${lol.partidas - lol.vitorias}D` : '—'}
            rotulo="no LoL"
            apagado={!lol.partidas}
          />
        )}
      </ul>
      {usual > 0 && !vazio && <Ritmo voz={voz} usual={usual} tom={comparacao?.tom} />}
      {com.length > 0 && (
        <div className="atv-dia-com">
          <h4 className="rubrica">COM VOCÊ HOJE</h4>
          <ul>
            {com.map((pessoa) => (
              <Companhia key={pessoa.quem} {...pessoa} />
            ))}
          </ul>
        </div>
      )}
      {frases.length > 0 && (
        <ul className="atv-dia-frases">
          {frases.map((frase) => (
            <li key={frase}>{frase}</li>
          ))}
        </ul>
      )}
    </Bloco>
  )
}
