import { mentionsMe } from '#comum/mencoes.ts'
import type { HistoryPage, Msg } from '#comum/tipos/mensagens.ts'
import type { Api } from '../api/index.ts'
import { noCompasso } from '../estado/compasso.ts'
import { definirStore } from '../estado/escopo.ts'
import { criarFila, juntos, naJanela } from '../estado/gatilhos.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { mutedChannels } from '../preferencias/pessoas.ts'
import { useCommunity } from '../servidores/useCommunity.ts'
import { MurelSound } from '../som/MurelSound.ts'
import { comFolego } from './comFolego.ts'
import { ehMinha } from './mensagem.ts'
import { useChat } from './useChat.ts'

const RELEITURA_MS = 10_000
/** A server may have hundreds of channels: read all at once, they would hold up what the user is waiting for. */
const LEITURAS_JUNTAS = 2

/** Tells of what others write in a channel from now on; answers what stops it. */
function vigiar(api: Api, naFila: ReturnType<typeof criarFila>, canal: string, onNovas: (novas: Msg[]) => void) {
  let vivo = true
  let vistas: Set<string> | undefined
  let maisNova = 0
  let ultima: HistoryPage | undefined

  const reler = comFolego(async () => {
    const pagina = await naFila(async () => vivo && api.history(canal).catch(() => null))
    if (!pagina || !vivo || pagina === ultima) return
    ultima = pagina
    const { messages } = pagina
    const novas = messages.filter(
      (msg) => vistas?.has(msg.id) === false && msg.ts >= maisNova && !ehMinha(msg, api.name),
    )
    vistas = new Set(messages.map(({ id }) => id))
    maisNova = Math.max(maisNova, ...messages.map(({ ts }) => ts))
    if (novas.length) onNovas(novas)
  })

  reler()
  return juntos(
    // Another room's stream is no reason to read every channel again: the next turn finds what that moment hid.
    api.subscribeChat(canal, (soAbriu) => soAbriu || reler()),
    noCompasso(reler, RELEITURA_MS),
    naJanela(['online', 'focus'], reler),
    () => {
      vivo = false
    },
  )
}

/** What is unread in the text channels, by channel id. The open server's are watched; the others keep their marks. */
export const useChatNotifications = definirStore(
  { unread: {} as Readonly<Record<string, boolean>>, mentions: {} as Readonly<Record<string, number>> },
  ({ set, get, escopo: { api, ler, observar } }) => {
    const naFila = criarFila(LEITURAS_JUNTAS)
    let lendo: string | undefined
    /** What came to the channel that is being read, and its chat doesn't show yet. */
    let aCaminho: readonly Msg[] = []
    /** The time of the newest message that each channel's chat showed: the watch may hear of it long after. */
    const vistoAte = new Map<string, number>()

    const marcar = (canal: string, naoLido: boolean, mencoes: number) =>
      set(({ unread, mentions }) => ({
        unread: { ...unread, [canal]: naoLido },
        mentions: { ...mentions, [canal]: mencoes },
      }))

    const quantasMencoes = (msgs: readonly Msg[]) => msgs.filter((msg) => mentionsMe(msg, api.name)).length

    function chegaram(canal: string, novas: readonly Msg[]) {
      const naoVistas = novas.filter(({ ts }) => ts > (vistoAte.get(canal) ?? 0))
      if (canal === lendo) aCaminho = [...aCaminho, ...naoVistas]
      else if (naoVistas.length) marcar(canal, true, (get().mentions[canal] ?? 0) + quantasMencoes(naoVistas))
    }

    function avisar(canal: string, novas: readonly Msg[]) {
      chegaram(canal, novas)
      if (!mutedChannels(ler(useConfig))[canal]) MurelSound.play(quantasMencoes(novas) ? 'mention' : 'message')
    }

    observar(
      // Not before the catalog is there, even if the channels are known: the open one's messages go first.
      (ler) => ler(useCommunity).ready && ler(useCommunity).text,
      (canais) =>
        canais && juntos(...canais.map((canal) => vigiar(api, naFila, canal, (novas) => avisar(canal, novas)))),
    )

    return {
      /** The chat tells whether the user has this channel's newest messages before their eyes. */
      onReading(canal: string, visible: boolean): void {
        if (!visible && lendo !== canal) return
        const [deixado, restam] = [lendo, aCaminho]
        lendo = visible ? canal : undefined
        aCaminho = []
        if (visible) {
          const { room, lista } = ler(useChat)
          const mostrada = room === canal && lista.findLast((msg) => !ehMinha(msg, api.name))
          if (mostrada) vistoAte.set(canal, mostrada.ts)
          if (get().unread[canal]) marcar(canal, false, 0)
        }
        if (deixado) chegaram(deixado, restam)
      },
    }
  },
)
