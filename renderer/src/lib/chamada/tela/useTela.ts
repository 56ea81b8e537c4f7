import { textoDaFalha } from '#comum/ponte/falha.ts'
import { definirStore, type Escopo } from '../../estado/escopo.ts'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { useNavegacao } from '../../navegacao/useNavegacao.ts'
import { useConfig } from '../../preferencias/configuracao.ts'
import { withVideoDefaults } from '../../preferencias/video.ts'
import { useChamada } from '../../sala/estado.ts'
import { useSalasDeVoz } from '../../servidores/useSalasDeVoz.ts'
import { aCadaSala } from '../sala.ts'
import type { Captura } from './captura.ts'
import { pedirPrioridade, restaurarPrioridade } from './prioridade.ts'
import type { QualidadePedida } from './qualidade.ts'
import { transmitir } from './transmissao.ts'

/** What the page is told when no source is handed to it, or its right to one is refused. */
const RECUSAS = ['AbortError', 'NotAllowedError']
const BLOQUEADO = 'Compartilhamento cancelado (ou o Windows bloqueou a captura).'
const SEM_SOM = 'Som do computador indisponível neste PC — compartilhando só o vídeo.'
const naoDeu = (falha: unknown) => `Não deu pra compartilhar a tela: ${textoDaFalha(falha, 'tela')}`

interface Tela {
  /** A capture that only the user sees yet. */
  preview: Captura | null
  /** The capture that is being sent, from "Ir ao vivo" on. `sharing` of the call is true once it has arrived. */
  live: { captura: Captura; vida: AbortController } | null
}

const SEM_CAPTURA: Tela = { preview: null, live: null }

const capturaAtiva = ({ preview, live }: Tela) => preview !== null || live !== null

/** The user's own shared screen: picked, previewed, live. One capture at most outlives each step. */
export const useTela = definirStore(SEM_CAPTURA, ({ set, get, escopo }) => {
  const { ler } = escopo
  const { setError, retirar } = ler(useFaixas)
  const { mudar } = ler(useNavegacao)
  const chamada = escopo.store(useChamada)
  let ultimaEscolha = 0
  let ultimoAviso = ''

  /** A move may take an open picker into a watch-together room, where nothing shows a share or stops it. */
  function salaComPalco() {
    const { room, channel } = chamada.getState()
    return ler(useSalasDeVoz).ehSalaTv(channel) ? null : room
  }

  function avisar(texto: string) {
    ultimoAviso = texto
    setError(texto)
  }

  function cancelPreview(): void {
    get().preview?.videoTrack.stop()
    set({ preview: null })
  }

  function stopShare(): void {
    get().live?.vida.abort()
    set({ live: null })
    chamada.setState({ sharing: false })
  }

  function mostrar(captura: Captura) {
    // The window was closed, or the system took the capture back.
    captura.videoTrack.addEventListener('ended', () => {
      if (get().live?.captura === captura) stopShare()
      if (get().preview === captura) cancelPreview()
    })
    get().preview?.videoTrack.stop()
    set({ preview: captura })
  }

  async function startShare(sourceId: string, withAudio = false, quality?: QualidadePedida): Promise<void> {
    mudar({ pickerOpen: false })
    if (!salaComPalco()) return
    // What went wrong with the last share says nothing of this one.
    retirar(ultimoAviso)
    const esta = ++ultimaEscolha
    const vale = () => esta === ultimaEscolha && !escopo.fim.aborted
    try {
      const { capturar } = await import('./captura.ts')
      const captura = await capturar(sourceId, withAudio, quality, withVideoDefaults(ler(useConfig).video))
      if (vale()) mostrar(captura)
      else captura.videoTrack.stop()
    } catch (falha) {
      console.error('[murel] compartilhar tela falhou:', falha)
      if (vale()) avisar(RECUSAS.includes(Object(falha).name) ? BLOQUEADO : naoDeu(falha))
    }
    // Picking a source raises it, before there is any capture whose end would restore it.
    if (esta === ultimaEscolha && !capturaAtiva(get())) restaurarPrioridade()
  }

  async function goLive(): Promise<void> {
    const { preview: captura, live: anterior } = get()
    const room = salaComPalco()
    if (!captura || !room) return cancelPreview()
    if (anterior) stopShare()
    const vida = new AbortController()
    set({ preview: null, live: { captura, vida } })
    await transmitir(room.localParticipant, captura, vida.signal, {
      noAr: () => chamada.setState({ sharing: true }),
      semSom: () => avisar(SEM_SOM),
      falhou(falha) {
        stopShare()
        avisar(naoDeu(falha))
      },
    })
  }

  function encerrar() {
    cancelPreview()
    stopShare()
  }
  aCadaSala(escopo, () => encerrar)
  // A preview may have arrived after its call was left.
  escopo.aoFim(encerrar)

  return { onShare: () => mudar({ pickerOpen: true }), startShare, cancelPreview, goLive, stopShare }
})

/** Keeps the app ahead of the game on the graphics card for as long as anything is captured. */
export const acompanharTela = (escopo: Escopo): void =>
  escopo.observar((ler) => capturaAtiva(ler(useTela)), pedirPrioridade)
