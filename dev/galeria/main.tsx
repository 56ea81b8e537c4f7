/*
 * Mounts the gallery in the page's root element, after loading the bridge, fonts and styles, and
 * does nothing without that element.
 */
import { createRoot } from 'react-dom/client'
import './ponte.ts'
import '@fontsource-variable/inter'
import '@fontsource/cinzel/600.css'
import '@fontsource/cinzel/700.css'
import '../../renderer/src/estilos/index.css'
import { Galeria } from './Galeria.tsx'

const raiz = document.getElementById('root')
if (raiz) createRoot(raiz).render(<Galeria />)
