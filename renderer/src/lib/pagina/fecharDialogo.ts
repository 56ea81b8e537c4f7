import { createContext } from 'react'

/** Closes the dialog around a component as its own close button does: it asks first when something would be lost. */
export const FecharDialogo = createContext<() => void>(() => {})
