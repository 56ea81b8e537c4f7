import { createRoot } from 'react-dom/client'
import '@fontsource-variable/inter'
import '@fontsource/cinzel/600.css'
import '@fontsource/cinzel/700.css'
import './estilos/index.css'
import { App } from './App.tsx'
import { contarAceitasDoLol } from './lib/jogos/lol/aceitas.ts'

contarAceitasDoLol()

const raiz = document.getElementById('root')
if (raiz) createRoot(raiz).render(<App />)
