import { montarPonte } from '#comum/ponte/index.ts'

// Imported before any piece. There is no privileged process here: requests fail, and nothing is ever pushed.
Object.assign(window, {
  murelApp: montarPonte(({ tipo, canal }) => () => {
    if (tipo === 'evento') return () => {}
    if (tipo === 'pedido') return Promise.reject(new Error(`A galeria não responde a ${canal}.`))
  }),
})
