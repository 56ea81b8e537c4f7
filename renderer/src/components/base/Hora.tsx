import { timeStr } from '../../lib/chat/mensagem.ts'
import { useNoTempo } from '../../lib/pagina/useNoTempo.ts'

/** A time of day, which follows the machine into another time zone. */
export function Hora({ ms }: { ms: number }) {
  // Working out the text takes fifty times as long, and a chat may have thousands of them.
  useNoTempo(() => new Date(ms).getTimezoneOffset())
  return timeStr(ms)
}
