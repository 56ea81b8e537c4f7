import { type ClipboardEvent, type KeyboardEvent, useEffect, useId, useRef } from 'react'
import { useShallow } from 'zustand/shallow'
import { MAIOR_TEXTO, type Msg } from '#comum/tipos/mensagens.ts'
import { ESPERE_OS_ANEXOS, ehImagem } from '../../../lib/chat/anexos.ts'
import { useNomeDoAutor } from '../../../lib/chat/autores.ts'
import { NAO_CABE } from '../../../lib/chat/mensagem.ts'
import { useChat } from '../../../lib/chat/useChat.ts'
import { EM_BRANCO, useRascunhos } from '../../../lib/chat/useRascunhos.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import { BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconPlus, IconSend, IconSmile, IconX } from '../../icons/index.ts'
import { useSala } from '../sala.ts'
import { Bandeja } from './Bandeja.tsx'
import { Caixa } from './Caixa.tsx'
import { EmojiPicker } from './EmojiPicker.tsx'
import { GifPicker } from './GifPicker.tsx'
import { MenuDeAnexos } from './MenuDeAnexos.tsx'
import { Sugestoes } from './Sugestoes.tsx'
import { compondo } from './teclas.ts'
import { useMencoes } from './useMencoes.ts'
import { usePainel } from './usePainel.ts'
import './Composer.css'

function Respondendo({ msg, onCancelar }: { msg: Msg; onCancelar: () => void }) {
  return (
    <div className="composer-resposta">
      <p>
        Respondendo a <b>{useNomeDoAutor(msg.author)}</b>
      </p>
      <button type="button" aria-label="Cancelar resposta" title="Cancelar (Esc)" onClick={onCancelar}>
        <IconX size={14} />
      </button>
    </div>
  )
}

function dicaDaBandeja(quantos: number): string {
  if (quantos > 1) return 'A mensagem vai junto com o primeiro. Enter para enviar.'
  return quantos ? 'Escreva uma mensagem para ir junto, ou só aperte Enter.' : ''
}

/** The message box of the open room. What it holds is the room's draft, which outlives it. */
export function Composer() {
  const { ler } = useEscopo()
  const { channel, channelLabel, privateChat, mentionMembers } = useSala()
  const { anexos, nota, temTexto, cabe } = useRascunhos(
    useShallow(({ porSala }) => {
      const { anexos, nota, texto } = porSala[channel] ?? EM_BRANCO
      return { anexos, nota, temTexto: Boolean(texto.trim()), cabe: texto.trim().length <= MAIOR_TEXTO }
    }),
  )
  const respondendo = useChat((c) => c.respondendo)
  const busy = useChat((c) => c.busy[channel])
  const envio = useChat((c) => c.busy[channel] || Object.values(c.busy).find(Boolean))
  const { mudar, adicionar, tirar } = ler(useRascunhos)
  const chat = ler(useChat)
  const caixa = useRef<HTMLTextAreaElement>(null)
  const seletor = useRef<HTMLInputElement>(null)
  const idDaLista = useId()

  const lerTexto = () => caixa.current?.value ?? ''
  const focar = () => caixa.current?.focus()
  const mencoes = useMencoes(inserir)
  const { painel, caixa: caixaDoPainel, abrir, fechar, botao } = usePainel(focar)
  const sugerindo = !painel && mencoes.sugestoes.length > 0
  const alerta = cabe ? nota : NAO_CABE
  const dica = alerta || dicaDaBandeja(anexos.length)
  const convite = privateChat ? `Mensagem para ${channelLabel}` : `Conversar em #${channelLabel}`

  useEffect(() => {
    if (respondendo || anexos.length) caixa.current?.focus()
  }, [respondendo, anexos.length])

  function cancelarResposta() {
    chat.mudar({ respondendo: null })
    focar()
  }

  /** Only what fits whole goes in. */
  function inserir(trecho: string, start = lerTexto().length, end = start): boolean {
    const texto = lerTexto()
    const novo = texto.slice(0, start) + trecho + texto.slice(end)
    if (novo.length > MAIOR_TEXTO) return false
    mudar(channel, { texto: novo })
    caixa.current?.setSelectionRange(start + trecho.length, start + trecho.length)
    return true
  }

  function enviar() {
    const limpo = lerTexto().trim()
    const files = anexos.map(({ file }) => file)
    focar()
    if (limpo.length > MAIOR_TEXTO || (!limpo && !files.length)) return
    if (files.length && busy) return mudar(channel, { nota: ESPERE_OS_ANEXOS })
    mudar(channel, EM_BRANCO)
    mencoes.dispensar()
    if (files.length) chat.enviarAnexos(channel, files, limpo, mentionMembers)
    else chat.send(channel, limpo, mentionMembers)
  }

  function tecla(e: KeyboardEvent) {
    if (compondo(e) || (sugerindo && mencoes.tecla(e))) return
    if (e.key === 'Escape' && respondendo && !painel) {
      e.preventDefault()
      cancelarResposta()
    }
    if (e.key !== 'Enter' || e.shiftKey) return
    e.preventDefault()
    // An Enter that opened the room and is still held down sends no draft.
    if (!e.repeat) enviar()
  }

  function colar(e: ClipboardEvent) {
    const imagens = [...e.clipboardData.files].filter(ehImagem)
    if (imagens.length) e.preventDefault()
    adicionar(channel, imagens)
  }

  function escolherArquivos(accept: string) {
    if (seletor.current) Object.assign(seletor.current, { accept, value: '' }).click()
    fechar()
  }

  return (
    <div className="composer" data-painel={Boolean(painel || sugerindo) || undefined}>
      {envio && (
        <p className="composer-envio" role="status">
          <span className="giro" />
          <span>{envio}</span>
        </p>
      )}
      {respondendo && <Respondendo msg={respondendo} onCancelar={cancelarResposta} />}
      {anexos.length > 0 && (
        <Bandeja
          anexos={anexos}
          onTirar={(id) => {
            tirar(channel, id)
            focar()
          }}
        />
      )}
      {dica && (
        <p className="composer-dica" role={alerta ? 'alert' : undefined}>
          {dica}
        </p>
      )}
      <div className="composer-linha">
        <BotaoIcone rotulo="Enviar anexo" {...botao('anexos')}>
          <IconPlus size={18} />
        </BotaoIcone>
        {painel === 'anexos' && (
          <MenuDeAnexos ref={caixaDoPainel} onEscolher={escolherArquivos} onGifs={() => abrir('gifs')} />
        )}
        <Caixa
          ref={caixa}
          aria-label={`Mensagem em ${channelLabel}`}
          aria-autocomplete="list"
          aria-controls={sugerindo ? idDaLista : undefined}
          aria-activedescendant={sugerindo ? `${idDaLista}-${mencoes.ativa}` : undefined}
          placeholder={anexos.length ? 'Escreva uma mensagem (opcional)' : convite}
          onChange={({ target }) => {
            mudar(channel, { texto: target.value })
            mencoes.digitou(target)
          }}
          onSelect={({ currentTarget }) => mencoes.seguirCursor(currentTarget)}
          onBlur={() => document.hasFocus() && mencoes.dispensar()}
          onKeyDown={tecla}
          onPaste={colar}
        />
        {sugerindo && (
          <Sugestoes
            id={idDaLista}
            sugestoes={mencoes.sugestoes}
            ativa={mencoes.ativa}
            onEscolher={mencoes.chooseMention}
          />
        )}
        <BotaoIcone rotulo="Buscar GIFs" {...botao('gifs')}>
          <span className="composer-gif" />
        </BotaoIcone>
        {painel === 'gifs' && (
          <GifPicker ref={caixaDoPainel} onSend={(gif) => chat.enviarGif(channel, gif)} onClose={fechar} />
        )}
        <BotaoIcone rotulo="Emojis" {...botao('emojis')}>
          <IconSmile size={20} />
        </BotaoIcone>
        {painel === 'emojis' && (
          <EmojiPicker
            ref={caixaDoPainel}
            onPick={(emoji) => {
              inserir(emoji)
              fechar()
            }}
          />
        )}
        <BotaoIcone
          rotulo="Enviar"
          className="composer-enviar"
          data-pronto={temTexto || anexos.length > 0 || undefined}
          onClick={enviar}
        >
          <IconSend size={18} />
        </BotaoIcone>
      </div>
      <input
        ref={seletor}
        type="file"
        multiple
        hidden
        onChange={(e) => adicionar(channel, [...(e.target.files ?? [])])}
      />
    </div>
  )
}
