// Runs before every test file of the pages.
import { beforeEach } from 'vitest'
import '../estilos/index.css'
import { murelApp, reiniciarPonte } from './ponte.ts'

Object.assign(window, { murelApp })
reiniciarPonte()
beforeEach(reiniciarPonte)
