export const ESCURO = '#4a000b'
export const SANGUE = '#8a0616'
/** The wet highlight. */
export const VIVO = 'rgba(255,92,112,.45)'
export const RESPINGO = '#6e0412'

/** Of what drips from the panels: highlight, blood and dried blood. */
export const PINGO = { luz: '#ff8c96', base: '#b0081f', sombra: ESCURO }
