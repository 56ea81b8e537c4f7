import { randomUUID } from 'node:crypto'
import { resolveMentions } from '#comum/mencoes.ts'
import { fimDaEdicao, MAIOR_CITACAO, type Msg, type MsgCitada } from '#comum/tipos/mensagens.ts'
import type { Banco } from '../banco.ts'
import type { Conta } from '../contas/sessoes.ts'
import type { Fluxos } from '../fluxos.ts'
import { relogio } from '../relogio.ts'
import type { Salas } from '../salas.ts'

export interface Mensagem {
  id: string
  sala: string
  autor: string
  cliente: string | null
  tipo: string
  texto: string
  mencoes: string
  ts: number
  editada: number | null
  resposta: string | null
  encaminhada: number
  arquivo: string | null
  gif: string | null
  apagada: number
}

/** What is left of a deleted message: that it was there. */
const ESVAZIAR = `UPDATE mensagem SET apagada = 1, texto = '', mencoes = '[]', arquivo = NULL, gif = NULL WHERE NOT apagada`

type Nova = Pick<Mensagem, 'sala' | 'autor' | 'tipo'> & Partial<Mensagem>

/** The service words an event's card and its notices, although they are stored under whoever made the event. */
export const escreveu = (conta: string, { autor, tipo, texto }: Mensagem): boolean =>
  autor === conta && Boolean(texto) && tipo !== 'evento' && tipo !== 'evento-aviso'

/** Stored messages, and the form in which each reader gets them. */
export function criarMensagens(banco: Banco, salas: Salas, fluxos: Fluxos) {
  const achar = (id: string) => banco.um<Mensagem>('SELECT * FROM mensagem WHERE id = ?', id)

  function mudou(sala: string): void {
    const leitores = salas.leitores(sala)
    for (const { salas, enviar } of fluxos.de('chat', leitores)) {
      if (salas.includes(sala)) enviar({ t: 'changed', room: sala })
    }
    if (banco.um('SELECT 1 FROM conversa WHERE id = ?', sala)) fluxos.avisar('conversas', leitores, { t: 'lista' })
  }

  const anexo = (id: string) =>
    banco.um<{ id: string; name: string; size: number }>(
      'SELECT id, nome AS name, length(bytes) AS size FROM arquivo WHERE id = ?',
      id,
    )

  function citar(id: string): MsgCitada {
    const citada = achar(id)
    if (!citada || citada.apagada) return { id, author: citada?.autor, removed: true }
    const { autor, tipo, texto, arquivo } = citada
    return {
      id,
      author: autor,
      kind: tipo,
      text: texto.slice(0, MAIOR_CITACAO),
      ...(arquivo && { media: { name: anexo(arquivo)?.name } }),
      ...(tipo === 'gif' && { gif: true }),
    }
  }

  return {
    achar,
    mudou,
    /** The people whom a text names, among those who read the room. */
    mencoes: (sala: string, texto: string): string =>
      JSON.stringify(
        resolveMentions(
          texto,
          banco.todos<{ id: string; exibicao: string }>(
            `SELECT id, exibicao FROM pessoa JOIN acesso ON conta = id WHERE sala = ? AND tipo = 'text'`,
            sala,
          ),
        ),
      ),
    /** Answers the id of the new message. */
    guardar(nova: Nova): string {
      const { texto = '', mencoes = '[]', cliente, resposta, encaminhada, arquivo, gif } = nova
      const id = randomUUID()
      banco.fazer(
        `INSERT INTO mensagem (id, sala, autor, tipo, texto, mencoes, ts, cliente, resposta, encaminhada, arquivo, gif)
         VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
        id,
        nova.sala,
        nova.autor,
        nova.tipo,
        texto,
        mencoes,
        relogio.agora(),
        cliente ?? null,
        resposta ?? null,
        encaminhada ?? 0,
        arquivo ?? null,
        gif ?? null,
      )
      mudou(nova.sala)
      return id
    },
    apagar({ id, sala }: Mensagem): void {
      banco.fazer(`${ESVAZIAR} AND id = ?`, id)
      mudou(sala)
    },
    apagarTodas(sala: string): void {
      banco.fazer(`${ESVAZIAR} AND sala = ?`, sala)
      mudou(sala)
    },
    /** A message as this reader sees it; `modera` tells whether they may remove what others wrote. */
    mostrar(mensagem: Mensagem, conta: Conta, modera: boolean): Msg {
      const { id, sala, autor, cliente, tipo, texto, mencoes, ts, editada, resposta, encaminhada, arquivo, gif } =
        mensagem
      // An event's reminder calls its maker too, and nobody is told of their own messages.
      const minha = autor === conta.id && tipo !== 'evento-aviso'
      return {
        id,
        room: sala,
        author: autor,
        kind: tipo,
        text: texto,
        mentions: JSON.parse(mencoes),
        ts,
        isOwn: minha,
        canEdit: escreveu(conta.id, mensagem),
        canDeleteForEveryone: minha || modera,
        editavelAte: fimDaEdicao(mensagem),
        ...(minha && cliente && { clientId: cliente }),
        ...(editada && { editedAt: editada }),
        ...(encaminhada && { forwarded: true }),
        ...(resposta && { replyTo: citar(resposta) }),
        ...(arquivo && { media: anexo(arquivo) }),
        ...(gif && { gif: JSON.parse(gif) }),
      }
    },
  }
}

export type Mensagens = ReturnType<typeof criarMensagens>
