import { createRoot } from 'react-dom/client'
import '@fontsource-variable/inter'
import '@fontsource/cinzel/600.css'
import '@fontsource/cinzel/700.css'
import './estilos/index.css'
import { App } from './App.tsx'
import { instalarBandaInicial } from './lib/chamada/webrtc/bandaInicial.ts'
import { instalarPerfilH264 } from './lib/chamada/webrtc/perfilH264.ts'
import { contarAceitasDoLol } from './lib/jogos/lol/aceitas.ts'
import { barrarCliqueDuplo } from './lib/pagina/cliqueDuplo.ts'
import { deixarEscrever } from './lib/pagina/escrever.ts'

instalarBandaInicial()
instalarPerfilH264()
contarAceitasDoLol()
barrarCliqueDuplo()
deixarEscrever()

const raiz = document.getElementById('root')
if (raiz) createRoot(raiz).render(<App />)
