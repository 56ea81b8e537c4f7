import type { KeyboardEvent } from 'react'

const TECLA_DO_IME = 229

/** The key belongs to an input method that is putting a character together. */
export const compondo = ({ nativeEvent }: KeyboardEvent): boolean =>
  nativeEvent.isComposing || nativeEvent.keyCode === TECLA_DO_IME
