import {
  type Alcance,
  CONHECIDAS,
  type HistoryPage,
  type Msg,
  mensagemGuardada,
  PAGINA,
  pagina,
} from '#comum/tipos/mensagens.ts'
import { consulta, fixo, rota, texto } from './operacoes.ts'

export const chat = {
  history: fixo<[room: string, before?: number, known?: readonly string[], beforeId?: string], HistoryPage>(
    [
      'GET',
      (room, before, known = [], beforeId) =>
        consulta('/history', {
          room,
          limit: PAGINA,
          before,
          beforeId: before === undefined ? undefined : beforeId,
          known: known.slice(-CONHECIDAS).join(),
        }),
    ],
    'Não consegui carregar o histórico. Tente novamente.',
    { fresco: true, repetida: true, espera: 15_000, forma: pagina },
  ),
  sendMessage: texto<[room: string, text: string, clientId: string, replyTo?: string], Msg>(
    'POST /message',
    'Falha ao enviar',
    {
      corpo: (room, text, clientId, replyTo) => ({ room, text, clientId, replyTo }),
      espera: 20_000,
      forma: mensagemGuardada,
    },
  ),
  editMessage: texto<[room: string, id: string, text: string], Msg>(
    ['PATCH', (_, id) => rota`/message/${id}`],
    'Não consegui editar a mensagem.',
    { corpo: (room, _, text) => ({ room, text }), espera: 20_000, forma: mensagemGuardada },
  ),
  forwardMessage: texto<[de: string, id: string, para: string], Msg>(
    ['POST', (_, id) => rota`/message/${id}/forward`],
    'Não consegui encaminhar a mensagem.',
    { corpo: (from, _, room) => ({ from, room }), espera: 30_000, forma: mensagemGuardada },
  ),
  deleteMessage: texto<[room: string, id: string, scope: Alcance]>(
    ['DELETE', (_, id) => rota`/message/${id}`],
    'Não consegui excluir a mensagem.',
    { corpo: (room, _, scope) => ({ room, scope }) },
  ),
  clearHistory: texto<[room: string, scope: Alcance]>('POST /history/clear', 'Não consegui excluir o histórico.', {
    corpo: (room, scope) => ({ room, scope }),
    espera: 20_000,
  }),
  sendGif: texto<[room: string, gif: { id: string; name: string }], Msg>(
    'POST /message/gif',
    'Não consegui enviar esse GIF.',
    {
      corpo: (room, { id, name }) => ({ room, provider: 'giphy', id, name }),
      espera: 20_000,
      forma: mensagemGuardada,
    },
  ),
}
