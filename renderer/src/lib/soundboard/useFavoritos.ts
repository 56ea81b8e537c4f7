import type { SoundboardSound } from '#comum/tipos/som.ts'
import { definirStore } from '../estado/escopo.ts'
import { useFaixas } from '../navegacao/useFaixas.ts'
import { notificationScope, onConfigChange, useConfig } from '../preferencias/configuracao.ts'
import { MAIS_FAVORITOS, soundboardFavorites } from './preferencias.ts'

export const FAVORITOS_DEMAIS = 'O limite é 200 efeitos favoritos. Remova um para adicionar outro.'

/** This account's favourite effects. */
export const useFavoritos = definirStore({ favorites: [] as readonly SoundboardSound[] }, ({ set, get, escopo }) => {
  escopo.observar(
    (ler) => ler(useConfig).soundboardFavorites?.[notificationScope(ler(useConfig))],
    (lista) => set({ favorites: soundboardFavorites(lista) }),
  )
  return {
    toggleFavorite(sound: SoundboardSound): void {
      const { favorites } = get()
      const { error, setError } = escopo.ler(useFaixas)
      const outros = favorites.filter(({ id }) => id !== sound.id)
      const lista = outros.length < favorites.length ? outros : [...favorites, sound]
      if (lista.length > MAIS_FAVORITOS) {
        setError(FAVORITOS_DEMAIS)
        return
      }
      if (error === FAVORITOS_DEMAIS) setError(null)
      onConfigChange((config) => ({
        soundboardFavorites: { ...config.soundboardFavorites, [notificationScope(config)]: lista },
      }))
    },
  }
})
