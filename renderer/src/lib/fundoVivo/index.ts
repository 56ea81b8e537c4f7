export { FUNDOS } from './fundos.ts'
export { CABECA, SNOISE, VERT } from './glsl.ts'
export { compilar, hex, type Tocando, tocarFundo } from './tocar.ts'
