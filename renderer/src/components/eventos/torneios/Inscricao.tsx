import { useState } from 'react'
import { CHECKIN_MS, MAIOR_NOME_DE_TIME, type Time } from '#comum/tipos/torneios.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { horaDoServico } from '../../../lib/estado/horaDoServico.ts'
import { quando } from '../../../lib/eventos/tempo.ts'
import { vagasDoTime } from '../../../lib/eventos/torneio.ts'
import { useTorneio } from '../../../lib/eventos/useTorneio.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { useNoTempo } from '../../../lib/pagina/useNoTempo.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useMembrosDoServidor } from '../../../lib/presenca/useMembrosDoServidor.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { SemRotulo } from '../../base/controles/Campo.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Etiqueta, Rosto } from '../pecas.tsx'

/** The registration does one thing at a time, and has one line for its failures. */
interface Parte {
  fazer: ReturnType<typeof useOperacao>['fazer']
}

interface DoTime extends Parte {
  time: Time
}

function NovoTime({ fazer }: Parte) {
  const { t, acao } = useTorneio()
  const [nome, setNome] = useState('')
  const sozinho = t.tamanhoTime === 1
  return (
    <>
      <header>
        <h3>{sozinho ? 'Entre no campeonato' : 'Monte o seu time'}</h3>
        <small>
          {t.times.length} de {t.maxTimes} vagas ocupadas.
        </small>
      </header>
      <form className="torneio-linha" onSubmit={aoEnviar(() => fazer(() => acao.criarTime(nome)))}>
        {!sozinho && (
          <SemRotulo>
            <input
              required
              maxLength={MAIOR_NOME_DE_TIME}
              aria-label="Nome do time"
              placeholder="Nome do time"
              value={nome}
              onChange={(e) => setNome(e.target.value)}
            />
          </SemRotulo>
        )}
        <Botao type="submit" estilo="cheio" disabled={t.times.length >= t.maxTimes}>
          {sozinho ? 'Me inscrever' : 'Criar time'}
        </Botao>
      </form>
    </>
  )
}

function Escalacao({ time, fazer }: DoTime) {
  const { t, acao } = useTorneio()
  const eu = useApi().name
  return (
    <ul className="torneio-jogadores torneio-escalacao">
      {time.jogadores.map((jogador) => (
        <li key={jogador.id}>
          <Rosto pessoa={jogador} size={24} />
          {jogador.nome}
          {jogador.id === time.capitao?.id && <small>capitão</small>}
          {(t.souCapitao || jogador.id === eu) && (
            <Botao
              tamanho="pequeno"
              estilo="nu"
              data-perigo
              onClick={() => fazer(() => acao.tirar(time.id, jogador.id))}
            >
              {jogador.id === eu ? 'Sair' : 'Tirar'}
            </Botao>
          )}
        </li>
      ))}
      {[...Array(vagasDoTime(t, time)).keys()].map((vaga) => (
        <li key={vaga} data-vaga>
          vaga aberta
        </li>
      ))}
    </ul>
  )
}

function Convite({ time, fazer }: DoTime) {
  const { t, acao } = useTorneio()
  const membros = useMembrosDoServidor((m) => m.membrosDaTela)
  const [escolha, setEscolha] = useState('')
  const escalados = new Set(t.times.flatMap(({ jogadores }) => jogadores.map(({ id }) => id)))
  const livres = membros.filter(({ name, bot }) => !bot && !escalados.has(name))
  // Another captain may have been quicker.
  const conta = escalados.has(escolha) ? '' : escolha

  async function chamar() {
    await acao.chamar(time.id, conta)
    setEscolha('')
  }

  return (
    <form className="torneio-linha" onSubmit={aoEnviar(() => fazer(chamar))}>
      <select aria-label="Chamar alguém do servidor" value={conta} onChange={(e) => setEscolha(e.target.value)}>
        <option value="">Chamar alguém do servidor…</option>
        {livres.map(({ name, exibicao }) => (
          <option key={name} value={name}>
            {exibicao || name}
          </option>
        ))}
      </select>
      <Botao type="submit" disabled={!conta}>
        Chamar
      </Botao>
    </form>
  )
}

function Checkin({ time, fazer }: DoTime) {
  const { t, acao } = useTorneio()
  const faltam = vagasDoTime(t, time)
  const abre = t.inicio - CHECKIN_MS
  const espera = useNoTempo(() => horaDoServico() < abre && `O check-in abre 2 horas antes (${quando(abre)}).`)
  const impedimento = faltam ? `${faltam === 1 ? 'Falta' : 'Faltam'} ${faltam} para fechar o time.` : espera
  return (
    <div className="torneio-linha">
      <Botao
        estilo={time.checkin ? 'leve' : 'cheio'}
        disabled={Boolean(impedimento)}
        onClick={() => fazer(acao.checkin)}
      >
        {time.checkin ? 'Desfazer check-in' : 'Fazer check-in'}
      </Botao>
      <small>{impedimento || 'Sem check-in, o time fica fora da chave.'}</small>
    </div>
  )
}

/** The user's way into the tournament, and then their team. */
export function Inscricao() {
  const { t, times } = useTorneio()
  const { ocupado, erro, fazer } = useOperacao()
  const time = times.get(t.meuTime)
  return (
    <section>
      <fieldset className="torneio-bloco" aria-label="Inscrição" disabled={ocupado}>
        {time ? (
          <>
            <header>
              <h3>{time.nome}</h3>
              {time.checkin && <Etiqueta cor="var(--success)">check-in feito</Etiqueta>}
            </header>
            <Escalacao time={time} fazer={fazer} />
            {t.souCapitao && vagasDoTime(t, time) > 0 && <Convite time={time} fazer={fazer} />}
            {t.souCapitao && <Checkin time={time} fazer={fazer} />}
          </>
        ) : (
          <NovoTime fazer={fazer} />
        )}
        {erro && <Alerta aVista>{erro}</Alerta>}
      </fieldset>
    </section>
  )
}
