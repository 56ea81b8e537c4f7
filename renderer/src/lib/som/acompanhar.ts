import { useChamada } from '../chamada/estado.ts'
import type { Escopo } from '../estado/escopo.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { sonsComPadrao } from './ajustes.ts'
import { MurelSound } from './MurelSound.ts'
import { setSfxLigados } from './tons.ts'

async function conferirSaidas() {
  const aparelhos = await navigator.mediaDevices.enumerateDevices().catch(() => null)
  const saidas = aparelhos?.filter(({ kind }) => kind === 'audiooutput')
  if (saidas) MurelSound.dispositivosMudaram(saidas.map(({ deviceId }) => deviceId))
}

/** Keeps the app's sounds in step with the settings, the user's silence and the outputs that are plugged in. */
export function acompanharSons({ observar, fim }: Escopo): void {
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
  MurelSound.preload()
  navigator.mediaDevices.addEventListener('devicechange', conferirSaidas, { signal: fim })
}
