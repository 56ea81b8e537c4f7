import type { Escopo } from '../estado/escopo.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { useChamada } from '../sala/estado.ts'
import { sonsComPadrao } from './ajustes.ts'
import { MurelSound } from './MurelSound.ts'
import { setSfxLigados } from './tons.ts'

/** Opening the audio device holds up the page, so the screen comes first. A sound needed sooner loads by itself. */
const ANTES_DA_CARGA_MS = 1000

async function conferirSaidas() {
  const aparelhos = await navigator.mediaDevices.enumerateDevices().catch(() => null)
  const saidas = aparelhos?.filter(({ kind }) => kind === 'audiooutput')
  if (saidas) MurelSound.dispositivosMudaram(saidas.map(({ deviceId }) => deviceId))
}

/** Keeps the app's sounds in step with the settings, the user's silence and the outputs that are plugged in. */
export function acompanharSons({ observar, aoFim, fim }: Escopo): void {
  observar(
    (ler) => {
      const { sons, presenca, audio } = ler(useConfig)
      return {
        ...sonsComPadrao(sons),
        ensurdecido: ler(useChamada).deafened,
        silencioso: presenca === 'ocupado' || presenca === 'dormindo',
        dispositivo: audio?.outputId ?? '',
      }
    },
    (opcoes) => {
      MurelSound.configure(opcoes)
      setSfxLigados(opcoes.efeitos)
    },
  )
  const carga = setTimeout(MurelSound.preload, ANTES_DA_CARGA_MS)
  aoFim(() => clearTimeout(carga))
  navigator.mediaDevices.addEventListener('devicechange', conferirSaidas, { signal: fim })
}
