import type { AvisoPrivado } from '#comum/tipos/amigos.ts'
import { useControles } from '../chamada/controles.ts'
import type { Dono } from '../estado/escopo.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { useChamada } from '../sala/estado.ts'
import { isConversa } from '../sala/salas.ts'
import { MurelSound } from '../som/MurelSound.ts'
import type { EstadoPrivado, LigacaoRecebida } from './estado.ts'

export const LIGACAO_VALE_MS = 30_000
/** So that the ring's own limit, which is as long, ends it first. */
const FOLGA_MS = 50

/** The calls that come in. All have their toast; the oldest one rings. */
export function criarRecebidas({ set, get, escopo }: Dono<EstadoPrivado>) {
  const { ler, observar, aoFim } = escopo
  /** The conversations that were there when the user came into the room of the call. */
  let antesDaChamada: ReadonlySet<string> = new Set()
  const prazos = new Map<string, ReturnType<typeof setTimeout>>()
  /** The call whose ring ended last, unless the user has called somewhere since. */
  let calada: LigacaoRecebida | undefined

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
    if (!prazos.has(conversa)) return
    calada = get().ligacoes.find((ligacao) => ligacao.conversa === conversa)
    trocar(esquecer(conversa))
  }

  function tocar(ligacao: LigacaoRecebida): void {
    const { conversa } = ligacao
    trocar([...esquecer(conversa), ligacao])
    prazos.set(conversa, setTimeout(dispensarLigacao, LIGACAO_VALE_MS + FOLGA_MS, conversa))
  }

  /** Whether somebody's call rings, or did just now: they may give up while the user answers or refuses. */
  const estavaLigando = (conta: string | undefined, conversa: string): boolean =>
    [...get().ligacoes, calada].some(
      (ligacao) =>
        ligacao?.conversa === conversa && ligacao.de === conta && Date.now() < ligacao.em + LIGACAO_VALE_MS + FOLGA_MS,
    )

  /** The user's direct call, when its other side has just made this group of it. */
  function chamadaQueVirou({ conversa, de }: LigacaoRecebida): string | undefined {
    const { channel } = ler(useChamada)
    const comQuemLiga = get().conversas.some(({ id, com }) => id === channel && com?.id === de)
    return channel && comQuemLiga && !antesDaChamada.has(conversa) ? channel : undefined
  }

  async function receber({ conversa = '', de = '', nome, grupo }: AvisoPrivado): Promise<void> {
    const { channel, connectingTo } = ler(useChamada)
    if (!isConversa(conversa) || conversa === channel || conversa === connectingTo) return
    const ligacao = { conversa, de, nome, grupo, em: Date.now() }
    const anterior = chamadaQueVirou(ligacao)
    if (!anterior) return tocar(ligacao)
    const mudanca = ler(useControles).irPara(conversa)
    const { privado, abrirConversa } = ler(useNavegacao)
    if (privado?.conversa === anterior) abrirConversa(conversa)
    if (!(await mudanca)) tocar(ligacao)
  }

  // Going into a call answers it, by whichever button.
  observar(
    (ler) => ler(useChamada).connectingTo,
    (sala) => {
      if (!sala) return
      calada = undefined
      dispensarLigacao(sala)
    },
  )
  observar(
    (ler) => ler(useChamada).channel,
    () => {
      antesDaChamada = new Set(get().conversas.map(({ id }) => id))
    },
  )
  aoFim(() => {
    for (const prazo of prazos.values()) clearTimeout(prazo)
    trocar([])
  })
  return { receber, dispensarLigacao, estavaLigando }
}
