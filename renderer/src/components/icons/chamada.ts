/*
 * Builds the icons for calls, sound and the screen, each a component made once, when the module
 * loads, from an SVG path string. A drawing with an on and an off state keeps its path in a
 * constant, which `icone` draws plain and `riscado` crosses out, so an edit there reaches both.
 * Parts are joined as text, which works because each starts with an absolute `M`.
 */
import { caixa, circulo } from './formas.ts'
import { icone, riscado } from './S.tsx'

const TELEFONE =
  'M8.6 3.75H5.25a1.5 1.5 0 0 0-1.5 1.5c0 8.28 6.72 15 15 15a1.5 1.5 0 0 0 1.5-1.5V15.4a1.5 1.5 0 0 0-1.14-1.46l-3-.75a1.5 1.5 0 0 0-1.5.47l-1.3 1.55a14 14 0 0 1-4.52-4.52l1.55-1.3a1.5 1.5 0 0 0 .47-1.5l-.75-3A1.5 1.5 0 0 0 8.6 3.75z'
export const IconPhone = icone(TELEFONE)
/**
 * The handset runs from top left to bottom right, so the default line would lie along it; this one
 * crosses it.
 */
export const IconPhoneOff = riscado(TELEFONE, 'subindo')

/**
 * A radius of 3 is half the width of 6, so the capsule's ends are half circles with no straight
 * part.
 */
const MICROFONE = `${caixa(8.25, 2.25, 6, 12, 3)}M3.75 11.25a7.5 7.5 0 0 0 15 0M11.25 18.75v3M8.25 21.75h6`
export const IconMic = icone(MICROFONE)
export const IconMicOff = riscado(MICROFONE)

/**
 * Holds the left ear only, from 3.75 to 8.25. The plain icon adds the whole right ear, at 15.75 to
 * 20.25.
 */
const ARCO_E_LADO = `M3.75 16.5V12a8.25 8.25 0 0 1 16.5 0v4.5${caixa(3.75, 14.25, 4.5, 6, 1.5)}`
export const IconHeadphones = icone(ARCO_E_LADO + caixa(15.75, 14.25, 4.5, 6, 1.5))
/** The line runs through the right ear: only its upper edge stays. */
export const IconHeadphonesOff = riscado(`${ARCO_E_LADO}M20.25 14.25h-3`)

const CAMERA = `${caixa(2.25, 5.25, 12.75, 13.5)}M15 10.5l6.75-3.75v10.5L15 13.5`
export const IconCamera = icone(CAMERA)
export const IconCameraOff = riscado(CAMERA)

const MONITOR = `${caixa(2.25, 3.75, 19.5, 13.5)}M12 17.25v3M8.25 20.25h7.5`
export const IconMonitor = icone(MONITOR)
export const IconMonitorOff = riscado(MONITOR)

const PALPEBRAS = 'M2.25 12C4.4 7.7 7.9 5.25 12 5.25s7.6 2.45 9.75 6.75c-2.15 4.3-5.65 6.75-9.75 6.75S4.4 16.3 2.25 12z'
const OLHO = PALPEBRAS + circulo(12, 12, 3)
export const IconEye = icone(OLHO)
export const IconEyeOff = riscado(OLHO)

const CAIXA_DE_SOM = 'M2.25 8.25H6l5.25-4.5v16.5L6 15.75H2.25z'
export const IconSpeaker = icone(`${CAIXA_DE_SOM}M15 9a4.5 4.5 0 0 1 0 6M18 5.75a9 9 0 0 1 0 12.5`)
export const IconVolumeX = icone(`${CAIXA_DE_SOM}M15.75 9l6 6M21.75 9l-6 6`)

/**
 * Four squares from two offsets on each axis: the first ends at 3.75 + 6 = 9.75, which leaves a
 * gap of 4.5 before 14.25.
 */
export const IconSoundboard = icone(
  [3.75, 14.25].flatMap((x) => [3.75, 14.25].map((y) => caixa(x, y, 6, 6, 1.5))).join(''),
)
export const IconMusic = icone(`M8.25 18V5.25l12-3V15${circulo(5.25, 18, 3)}${circulo(17.25, 15, 3)}`)

export const IconMaximize = icone(
  'M3.75 8.25v-3a1.5 1.5 0 0 1 1.5-1.5h3M15.75 3.75h3a1.5 1.5 0 0 1 1.5 1.5v3M20.25 15.75v3a1.5 1.5 0 0 1-1.5 1.5h-3M8.25 20.25h-3a1.5 1.5 0 0 1-1.5-1.5v-3',
)
export const IconExpandir = icone(`${caixa(2.25, 3.75, 19.5, 16.5)}M11.25 8.25h4.5v4.5M15.75 8.25L8.25 15.75`)
export const IconLogout = icone(
  'M9.75 3.75H6A2.25 2.25 0 0 0 3.75 6v10.5A2.25 2.25 0 0 0 6 18.75h3.75M9.75 11.25h12M17.25 6.75l4.5 4.5-4.5 4.5',
)
