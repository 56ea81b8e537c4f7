import { timeStr } from '../../lib/chat/mensagem.ts'
import { useNoTempo } from '../../lib/pagina/useNoTempo.ts'

/** A time of day, which follows the machine into another time zone. */
export const Hora = ({ ms }: { ms: number }) => useNoTempo(() => timeStr(ms))
