import type { Evento, RespostaAoEvento } from '#comum/tipos/eventos.ts'
import { AO_VIVO, corDoJogo, ESTADO, JOGOS } from '../../lib/eventos/tabelas.ts'
import { duracaoTexto, falta, folhinha } from '../../lib/eventos/tempo.ts'
import { ativo } from '../../lib/eventos/useEventos.ts'
import { plural } from '../../lib/pagina/plural.ts'
import { useNoTempo } from '../../lib/pagina/useNoTempo.ts'
import { useOperacao } from '../../lib/pagina/useOperacao.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { Hora } from '../base/Hora.tsx'
import { IconCalendario, IconSpeaker } from '../icons/index.ts'
import { tingido } from '../perfil/selos/tingido.ts'
import { Etiqueta, Quando, Rostos } from './pecas.tsx'
import './EventoCartao.css'

interface Props {
  evento: Evento
  /** In the chat: without the description. */
  compacto?: boolean
  onResponder: (id: string, resposta: RespostaAoEvento) => Promise<unknown>
  onEntrarNaSala: (id: string) => void
  onEditar?: (evento: Evento) => void
  onCancelar?: (evento: Evento) => void
}

const Falta = ({ ms }: { ms: number }) => <span className="evento-falta">{useNoTempo(() => falta(ms))}</span>

/** Another day, maybe, once the machine is in another time zone. */
function Folhinha({ ms }: { ms: number }) {
  useNoTempo(() => new Date(ms).getDate())
  const { semana, dia, mes } = folhinha(ms)
  return (
    <div className="evento-dia" aria-hidden="true">
      {semana}
      <b>{dia}</b>
      {mes}
    </div>
  )
}

function Presencas({ evento: { presencas, vagas, estado, inicio } }: { evento: Evento }) {
  const { vou, talvez, espera } = presencas
  return (
    <p className="evento-presencas">
      <Rostos pessoas={vou} />
      <span>
        <b>{vou.length}</b>
        {vou.length === 1 ? ' vai' : ' vão'}
        {vagas !== null && ` de ${plural(vagas, 'vaga', 'vagas')}`}
        {talvez.length > 0 && ` · ${talvez.length} talvez`}
        {espera.length > 0 && ` · ${espera.length} na espera`}
      </span>
      {estado === 'agendado' && <Falta ms={inicio} />}
    </p>
  )
}

function rotuloDoVou({ minha, vagas, presencas }: Evento): string {
  if (minha === 'vou') return '✓ Vou'
  if (minha === 'espera') return 'Na espera'
  return vagas !== null && presencas.vou.length >= vagas ? 'Entrar na espera' : 'Vou'
}

/** Pressing one's own answer withdraws it. */
function Acoes({ evento, onResponder, onEntrarNaSala, onEditar, onCancelar }: Props) {
  const { id, minha, estado, canalVoz, podeEditar } = evento
  const { ocupado, erro, fazer } = useOperacao()
  const resposta = (dita: RespostaAoEvento, dada: boolean) => ({
    'aria-pressed': dada,
    // Not `disabled`, which would drop the keyboard's focus at every answer.
    'aria-disabled': ocupado,
    onClick: () => ocupado || fazer(() => onResponder(id, dada ? null : dita)),
  })
  return (
    <>
      <div className="evento-acoes" data-deixa-escrever>
        <Botao tamanho="pequeno" {...resposta('vou', minha === 'vou' || minha === 'espera')}>
          {rotuloDoVou(evento)}
        </Botao>
        <Botao tamanho="pequeno" {...resposta('talvez', minha === 'talvez')}>
          {minha === 'talvez' ? '✓ Talvez' : 'Talvez'}
        </Botao>
        {estado === 'ao_vivo' && canalVoz && (
          <Botao tamanho="pequeno" estilo="cheio" icone={<IconSpeaker />} onClick={() => onEntrarNaSala(canalVoz.id)}>
            Entrar na sala
          </Botao>
        )}
        {estado === 'agendado' && podeEditar && onEditar && onCancelar && (
          <span>
            <Botao tamanho="pequeno" estilo="nu" onClick={() => onEditar(evento)}>
              Editar
            </Botao>
            <Botao tamanho="pequeno" estilo="nu" className="agenda-perigo" onClick={() => onCancelar(evento)}>
              Cancelar evento
            </Botao>
          </span>
        )}
      </div>
      {erro && <Alerta aVista>{erro}</Alerta>}
    </>
  )
}

export function EventoCartao(props: Props) {
  const { evento, compacto = false } = props
  const { titulo, jogo, estado, inicio, fim, duracaoMin, canalVoz, descricao } = evento
  const rotulo = ESTADO.get(estado)
  const nomeDoJogo = JOGOS.get(jogo)?.nome
  // In the chat it stands right under the screen's title; in the agenda, under a group's.
  const Titulo = compacto ? 'h2' : 'h4'
  return (
    <article className="evento" aria-label={titulo} data-estado={estado} {...tingido(corDoJogo(jogo))}>
      <Folhinha ms={inicio} />
      <div className="evento-corpo">
        <header>
          <Titulo>{titulo}</Titulo>
          {rotulo && <Etiqueta cor={estado === 'ao_vivo' ? AO_VIVO : 'var(--text-2)'}>{rotulo}</Etiqueta>}
        </header>
        <p className="evento-dados">
          <span>
            <IconCalendario size={14} />
            <Quando ms={inicio} /> – <Hora ms={fim} /> ({duracaoTexto(duracaoMin)})
          </span>
          {nomeDoJogo && <b>{nomeDoJogo}</b>}
          {canalVoz && (
            <span>
              <IconSpeaker size={14} />
              {canalVoz.nome || 'sala de voz'}
            </span>
          )}
        </p>
        {!compacto && descricao && <p className="evento-descricao">{descricao}</p>}
        <Presencas evento={evento} />
        {ativo(evento) && <Acoes {...props} />}
      </div>
    </article>
  )
}
