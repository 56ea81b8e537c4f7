// Runs in the page of the effects' bench.
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { EfeitoMotor } from '../../../renderer/src/components/perfil/efeito/EfeitoMotor.tsx'
import folha from '../../../renderer/src/components/perfil/efeito/efeito.css?inline'
import { publicarAmbiente } from '../../../renderer/src/lib/fx/ambiente.ts'
import type { Ficha } from '../../../renderer/src/lib/fx/ficha.ts'
import type { Nivel } from '../../../renderer/src/lib/fx/motor/qualidade.ts'
import { informarOrcamento } from '../../../renderer/src/lib/fx/orcamento.ts'
import type { Preset } from '../../../renderer/src/lib/fx/tipos.ts'
import { ENSAIO } from './ensaio.ts'

/** Of the openings, one in so many is at the level that opens WebGL contexts, which software draws slowly. */
const COM_GPU = 10

const quadro = () => new Promise(requestAnimationFrame)
const cartao = document.body.appendChild(document.createElement('div'))
cartao.style.cssText = 'position: fixed; left: 100px; top: 100px; width: 344px; height: 500px'
document.head.appendChild(document.createElement('style')).textContent = folha
const raiz = createRoot(cartao)

async function abrir(ficha: Ficha, teto: Nivel, pausado = false) {
  informarOrcamento({ naFrente: true })
  raiz.render(<EfeitoMotor ficha={ficha} teto={teto} dono="eu" pausado={pausado} />)
  while (!cartao.querySelector('canvas')) await quadro()
}

export const fechar = () => flushSync(() => raiz.render(null))

let passos = 0
const vazio = (): Preset => ({
  quadroDaVitrine: 0,
  camadas: (['atras', 'aura', 'frente', 'fora'] as const).map((slot) => ({
    tipo: 'canvas',
    slot,
    cena: () => () => {
      if (slot === 'fora') passos++
    },
  })),
})
const VAZIO: Ficha = { ...ENSAIO, carregar: async () => vazio }

/** Four empty layers, on a card that plays or that stands still. */
export const abrirVazio = (pausado: boolean) => abrir(VAZIO, 'ultra', pausado)

/** Waits for so many of the engine's steps. */
export async function tocar(quadros: number) {
  for (const fim = passos + quadros; passos < fim; ) await new Promise((pronto) => setTimeout(pronto, 50))
}

/** The bare job, on the canvases of a card that stands still. */
export async function limpar(quadros: number) {
  const contextos = [...document.querySelectorAll('canvas')].map((tela) => tela.getContext('2d'))
  for (const fim = passos + quadros; passos < fim; passos++) {
    await quadro()
    for (const ctx of contextos) ctx?.clearRect(0, 0, ctx.canvas.width, ctx.canvas.height)
  }
}

export const quadros = () => passos

/** Opens and closes the trial effect on the card of somebody whose microphone is open. */
export async function reabrir(vezes: number) {
  const microfone = new AudioContext()
  const [mediaStreamTrack] = microfone.createMediaStreamDestination().stream.getTracks()
  const trackPublications = new Map([
    ['', { source: 'microphone', isMuted: false, track: mediaStreamTrack && { mediaStreamTrack } }],
  ])
  const localParticipant = { identity: 'eu', isMicrophoneEnabled: true, trackPublications }
  publicarAmbiente({ sala: { localParticipant, remoteParticipants: new Map() } })
  for (let vez = 0; vez < vezes; vez++) {
    await abrir(ENSAIO, vez % COM_GPU ? 'baixo' : 'medio')
    await quadro()
    await quadro()
    fechar()
  }
  publicarAmbiente({ sala: null })
  await microfone.close()
}
