import type { AvisoPrivado } from '#comum/tipos/amigos.ts'
import type { Dono } from '../estado/escopo.ts'
import { useChamada } from '../sala/estado.ts'
import { isConversa } from '../sala/salas.ts'
import { MurelSound } from '../som/MurelSound.ts'
import type { EstadoPrivado } from './estado.ts'

export const LIGACAO_VALE_MS = 30_000
/** So that the ring's own limit, which is as long, ends it first. */
const FOLGA_MS = 50

/** The calls that come in. All have their toast; the oldest one rings. */
export function criarRecebidas({ set, get, escopo }: Dono<EstadoPrivado>) {
  const prazos = new Map<string, ReturnType<typeof setTimeout>>()

  function trocar(ligacoes: EstadoPrivado['ligacoes']) {
    const tocava = get().ligacoes[0]?.conversa
    const toca = ligacoes[0]?.conversa
    set({ ligacoes })
    if (tocava && tocava !== toca) MurelSound.stopIncomingCall(tocava)
    if (toca) MurelSound.startIncomingCall(toca)
  }

  function esquecer(conversa: string) {
    clearTimeout(prazos.get(conversa))
    prazos.delete(conversa)
    return get().ligacoes.filter((ligacao) => ligacao.conversa !== conversa)
  }

  function dispensarLigacao(conversa: string): void {
    if (prazos.has(conversa)) trocar(esquecer(conversa))
  }

  function receber({ conversa = '', de = '', nome, grupo }: AvisoPrivado): void {
    const { channel, connectingTo } = escopo.ler(useChamada)
    if (!isConversa(conversa) || conversa === channel || conversa === connectingTo) return
    trocar([...esquecer(conversa), { conversa, de, nome, grupo, em: Date.now() }])
    prazos.set(conversa, setTimeout(dispensarLigacao, LIGACAO_VALE_MS + FOLGA_MS, conversa))
  }

  // Going into a call answers it, by whichever button.
  escopo.observar(
    (ler) => ler(useChamada).connectingTo,
    (sala) => sala && dispensarLigacao(sala),
  )
  escopo.aoFim(() => {
    for (const prazo of prazos.values()) clearTimeout(prazo)
    trocar([])
  })
  return { receber, dispensarLigacao }
}
