/*
 * Lets the user report a message or an account. The form gathers a reason and optional details,
 * and shows advice at once for some reasons. Sending goes through an operation that holds the busy
 * state and the error. On success the same component swaps the form for a confirmation, which
 * still knows the reason and can offer to block the person; on failure the form stays as it was
 * filled in.
 */
import { type ReactNode, useState } from 'react'
import { SAFERNET } from '#comum/enderecos.ts'
import { COMUNS, GRAVES, MAIORES_DETALHES, URGENTES } from '#comum/tipos/denuncias.ts'
import { usePrivado } from '../../lib/amigos/usePrivado.ts'
import { useApi } from '../../lib/estado/escopo.ts'
import { trazer } from '../../lib/pagina/trazer.ts'
import { useOperacao } from '../../lib/pagina/useOperacao.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { CampoLongo } from '../base/controles/Campo.tsx'
import { CommunityDialog } from '../base/dialogos/CommunityDialog.tsx'
import { Formulario } from '../base/dialogos/Formulario.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import type { AlvoDeDenuncia } from './abrirDenuncia.ts'
import './denuncias.css'

/** What to know at once, while one of these reasons is chosen. */
const AVISOS: Record<string, ReactNode> = {
  conteudo_sexual_menor: (
    <>
      Não baixe, não encaminhe e não tire print: a prova já fica guardada com a denúncia e vai para as autoridades. Você
      também pode denunciar na{' '}
      <a href={SAFERNET} target="_blank" rel="noreferrer">
        SaferNet
      </a>
      .
    </>
  ),
  intimo_nao_consentido:
    'Se for você na imagem, conte nos detalhes: a retirada passa na frente e não precisa de ordem judicial.',
  autolesao: (
    <>
      Se a pessoa corre perigo agora, ligue <b>188</b> (CVV, 24 horas e de graça) ou <b>192</b> (SAMU).
    </>
  ),
}

interface Props {
  alvo: AlvoDeDenuncia
  onClose: () => void
}

/**
 * The parent holds the chosen id, since the advice, the submit button and the confirmation need it
 * too.
 */
function Motivos({ motivo, onMudar }: { motivo: string; onMudar: (motivo: string) => void }) {
  // Both groups go through this function and share one input name, so the browser treats them as a
  // single set: a choice among the grave reasons undoes one among the common. The labels come in
  // the order of the map.
  const escolhas = (motivos: ReadonlyMap<string, string>) =>
    [...motivos].map(([id, rotulo]) => (
      <label key={id}>
        <input type="radio" name="motivo" checked={id === motivo} onChange={() => onMudar(id)} />
        {rotulo}
      </label>
    ))
  return (
    <fieldset className="denuncia-motivos">
      <legend>O que está acontecendo?</legend>
      {escolhas(COMUNS)}
      <p>Graves: passam na frente da fila</p>
      {escolhas(GRAVES)}
    </fieldset>
  )
}

/**
 * The reason is passed along because the text promises priority just for the urgent ones.
 */
function Enviada({ alvo: { conta, nome }, motivo, onClose }: Props & { motivo: string }) {
  // Hooks cannot be skipped, so the relation is looked up even without an account. The button
  // checks for the account itself, and is hidden once the person is blocked.
  const bloqueada = usePrivado((p) => p.relacao(conta ?? '') === 'bloqueado')
  const bloquear = usePrivado((p) => p.bloquear)
  const acao = usePrivado((p) => p.acao)
  return (
    <Formulario ocupado={false} onEnviar={onClose}>
      <p>Recebemos. A equipe do Murel vai analisar{URGENTES.has(motivo) && ' com prioridade'}.</p>
      <p className="denuncia-dica">{nome || 'A pessoa'} não fica sabendo quem denunciou.</p>
      <div className="acoes">
        {conta && !bloqueada && (
          <Botao
            estilo="perigo"
            className="denuncia-bloquear"
            onClick={() => {
              // Not awaited: the dialog closes at once and the outcome is not shown in it. The
              // second argument is the text for a successful block.
              acao(() => bloquear(conta), `${nome || 'A pessoa'} foi bloqueada.`)
              onClose()
            }}
          >
            Bloquear {nome || 'essa pessoa'}
          </Botao>
        )}
        <Botao type="submit" data-initial-focus>
          Fechar
        </Botao>
      </div>
    </Formulario>
  )
}

export default function DenunciaDialog({ alvo, onClose }: Props) {
  const api = useApi()
  // Empty until something is chosen, which keeps the submit button disabled.
  const [motivo, setMotivo] = useState('')
  const [detalhes, setDetalhes] = useState('')
  const [enviada, setEnviada] = useState(false)
  const { ocupado, erro, fazer } = useOperacao()
  const { id, sala, nome, texto } = alvo
  // Decides the title, the quoted text, the hint below the details and whether the room is sent.
  const mensagem = alvo.alvo === 'message'

  async function enviar() {
    // The room goes along just for a message that has one. Otherwise the spread gets a falsy value
    // and adds no key at all, instead of one set to undefined.
    await api.denunciar({ alvo: alvo.alvo, id, ...(mensagem && sala && { sala }), motivo, detalhes: detalhes.trim() })
    // Reached only if the request succeeds. A rejection leaves here through the operation, and
    // what was typed remains for another try.
    setEnviada(true)
  }

  // Replaces the whole form, so the same report cannot be sent again from here. The state above
  // outlives the swap, which is how the reason reaches the confirmation.
  if (enviada) {
    return (
      <CommunityDialog title="Denúncia enviada" busy={false} onClose={onClose}>
        <Enviada alvo={alvo} motivo={motivo} onClose={onClose} />
      </CommunityDialog>
    )
  }
  // Inside, the advice has the reason as its key: changing from one reason with advice to another
  // mounts a new paragraph, so its ref runs again for the new text.
  return (
    <CommunityDialog
      title={`Denunciar ${mensagem ? 'mensagem' : nome || 'conta'}`}
      wide
      busy={ocupado}
      onClose={onClose}
    >
      <Formulario ocupado={ocupado} onEnviar={() => fazer(enviar)}>
        {mensagem && (
          <blockquote className="denuncia-citacao" data-curta>
            <b>{nome || 'Alguém'}</b>
            {texto || 'Anexo'}
          </blockquote>
        )}
        <Motivos motivo={motivo} onMudar={setMotivo} />
        {AVISOS[motivo] && (
          <p key={motivo} ref={trazer} className="denuncia-aviso" role="status">
            {AVISOS[motivo]}
          </p>
        )}
        <CampoLongo
          rotulo="Detalhes (opcional)"
          maxLength={MAIORES_DETALHES}
          placeholder="O que ajudar a entender: desde quando, onde mais aconteceu."
          value={detalhes}
          onMudar={setDetalhes}
        />
        <p className="denuncia-dica">
          {mensagem
            ? 'A mensagem vai junto com a denúncia, mesmo que seja apagada depois.'
            : 'Se for sobre uma mensagem, denuncie pela própria mensagem: ela vai junto como prova.'}{' '}
          Quem foi denunciado não fica sabendo quem denunciou.
        </p>
        <div className="modal-pe">
          {erro && <Alerta>{erro}</Alerta>}
          <div className="acoes">
            <Botao onClick={onClose}>Cancelar</Botao>
            <Botao
              type="submit"
              estilo="perigo"
              data-initial-focus={erro || undefined}
              ocupado={ocupado}
              disabled={!motivo}
            >
              {ocupado ? 'Enviando…' : 'Enviar denúncia'}
            </Botao>
          </div>
        </div>
      </Formulario>
    </CommunityDialog>
  )
}
