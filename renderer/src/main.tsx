import { createRoot } from 'react-dom/client'
import { App } from './App.tsx'

const raiz = document.getElementById('root')
if (raiz) createRoot(raiz).render(<App />)
