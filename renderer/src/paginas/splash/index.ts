import { chover } from './chuva.ts'
import { mostrar, mostrarSaida, mostrarVersao } from './mostrar.ts'

// Read here and not through `ponte.ts`: a module shared with the main page would be one more file to wait for.
const { splash, version } = window.murelApp
const parte = (id: string) => document.getElementById(id) as HTMLElement

chover(parte('chuva'))
if (matchMedia('(prefers-reduced-motion: reduce)').matches) (parte('logo') as HTMLVideoElement).pause()

const pararDeMostrar = splash.onEstado(mostrar)
splash.onSaindo(() => parte('cartao').classList.add('saindo'))
mostrar({ fase: 'procurando' })
version().then((atual) => {
  // The version on its way, if there is one already, is the one to name.
  if (!parte('versao').textContent) mostrarVersao(atual)
})

parte('pular').addEventListener('click', () => {
  // What the download still reports must not undo the user's choice.
  pararDeMostrar()
  mostrarSaida()
  splash.pular()
})
