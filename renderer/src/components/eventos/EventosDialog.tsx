import { useState } from 'react'
import type { Evento, FormaDeEvento } from '#comum/tipos/eventos.ts'
import type { Servidor } from '#comum/tipos/servidores.ts'
import { ouAcharNaLista } from '../../lib/api/ouAchar.ts'
import { useControles } from '../../lib/chamada/controles.ts'
import { useEscopo } from '../../lib/estado/escopo.ts'
import { useEventos } from '../../lib/eventos/useEventos.ts'
import { plural } from '../../lib/pagina/plural.ts'
import { trazer } from '../../lib/pagina/trazer.ts'
import { useOperacao } from '../../lib/pagina/useOperacao.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { CommunityDialog } from '../base/dialogos/CommunityDialog.tsx'
import { Confirmar } from '../base/dialogos/Confirmar.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { Carregando, Vazio } from '../base/estados/Estado.tsx'
import { TentarNovamente } from '../base/estados/TentarNovamente.tsx'
import { IconCalendario, IconPlus } from '../icons/index.ts'
import { EventoCartao } from './EventoCartao.tsx'
import { FormEvento } from './FormEvento.tsx'
import { Resumo } from './pecas.tsx'

const SECOES = { ao_vivo: 'Acontecendo agora', agendado: 'Próximos', encerrado: 'Acabaram há pouco' }

interface PropsDaLista {
  onEditar: (evento: Evento) => void
  onCancelar: (evento: Evento) => void
  onEntrarNaSala: (id: string) => void
}

function Lista(acoes: PropsDaLista) {
  const { eventos, carregado, erro, podeCriar, responder } = useEventos()
  const secoes = Object.entries(SECOES)
    .map(([estado, titulo]) => ({ titulo, daSecao: eventos.filter((evento) => evento.estado === estado) }))
    .filter(({ daSecao }) => daSecao.length)

  if (!carregado) return !erro && <Carregando />
  if (!secoes.length) {
    const texto = podeCriar
      ? 'Marque a próxima jogatina: a turma confirma presença e o lembrete chega na hora.'
      : 'Quando alguém marcar um evento, ele aparece aqui e no chat.'
    return <Vazio icone={<IconCalendario size={28} />} titulo="Nenhum evento por aqui" texto={texto} />
  }
  return secoes.map(({ titulo, daSecao }) => (
    <section key={titulo} className="agenda" aria-label={titulo}>
      <h3 className="rubrica agenda-titulo">{titulo}</h3>
      {daSecao.map((evento) => (
        <EventoCartao key={evento.id} evento={evento} onResponder={responder} {...acoes} />
      ))}
    </section>
  ))
}

/** A server's agenda, and the form of one event. */
export default function EventosDialog({ servidor, onFechar }: { servidor: Servidor; onFechar: () => void }) {
  const { api, ler } = useEscopo()
  const { ativos, carregado, podeCriar, erro, recarregar } = useEventos()
  const envio = useOperacao()
  const [form, setForm] = useState<{ inicial: Evento | null }>()
  const [aCancelar, setACancelar] = useState<Evento>()
  const [recado, setRecado] = useState('')

  function criar() {
    setRecado('')
    setForm({ inicial: null })
  }

  function voltar() {
    envio.setErro('')
    setForm(undefined)
  }

  async function salvar(forma: FormaDeEvento) {
    const id = form?.inicial?.id
    if (id) await api.editarEvento(servidor.id, id, forma).finally(recarregar)
    else {
      await ouAcharNaLista(() => api.criarEvento(servidor.id, forma), {
        ver: () => ler(useEventos).eventos,
        reler: recarregar,
        serve: ({ titulo, inicio }) => titulo === forma.titulo.trim() && inicio === forma.inicio,
      })
      await recarregar()
    }
    setRecado(id ? 'Evento salvo.' : 'Evento criado. O cartão já está no chat.')
    setForm(undefined)
  }

  async function cancelar({ id }: Evento) {
    await api.cancelarEvento(servidor.id, id).finally(recarregar)
    setRecado('Evento cancelado.')
  }

  function entrarNaSala(id: string) {
    ler(useControles).entrarNaSala(id)
    onFechar()
  }

  const doForm = form && (form.inicial ? 'Editar evento' : 'Novo evento')
  return (
    <CommunityDialog
      title={doForm ?? `Eventos · ${servidor.nome || 'servidor'}`}
      wide
      busy={envio.ocupado}
      onClose={onFechar}
    >
      {form ? (
        <FormEvento
          inicial={form.inicial}
          ocupado={envio.ocupado}
          erro={envio.erro}
          onSalvar={(forma) => envio.fazer(() => salvar(forma))}
          onVoltar={voltar}
        />
      ) : (
        <div className="agenda">
          <Resumo
            texto={ativos ? plural(ativos, 'evento marcado', 'eventos marcados') : carregado && 'Nada marcado ainda.'}
          >
            {podeCriar && (
              <Botao estilo="cheio" icone={<IconPlus />} onClick={criar}>
                Criar evento
              </Botao>
            )}
          </Resumo>
          {recado && (
            <p key={recado} ref={trazer} className="agenda-recado" role="status">
              {recado}
            </p>
          )}
          {erro && (
            <Alerta>
              {erro}
              <TentarNovamente onClick={recarregar} />
            </Alerta>
          )}
          <Lista onEditar={(inicial) => setForm({ inicial })} onCancelar={setACancelar} onEntrarNaSala={entrarNaSala} />
        </div>
      )}
      {aCancelar && (
        <Confirmar
          titulo="Cancelar o evento?"
          texto={`"${aCancelar.titulo}" sai da agenda e quem marcou que vai recebe o aviso no chat.`}
          acao="Cancelar evento"
          voltar="Manter"
          onConfirmar={() => cancelar(aCancelar)}
          onFechar={() => setACancelar(undefined)}
        />
      )}
    </CommunityDialog>
  )
}
