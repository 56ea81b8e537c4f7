import type { Plugin } from 'vite'

const ANUNCIO = /console\.log\('%c Particle system powered by.*/

/** The particle library greets the console as it loads; its credit stands among the notices of licences instead. */
export const semAnuncio = (): Plugin => ({
  name: 'sem-anuncio',
  transform: {
    filter: { id: /node_modules\/three\.quarks\// },
    handler: (codigo) => ({ code: codigo.replace(ANUNCIO, ''), map: null }),
  },
})
