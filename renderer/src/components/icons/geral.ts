/*
 * Holds the general-purpose icons, from the cross and the tick to the trophy and the gear. Boxes,
 * rings and dots come from the shared shapes and are joined with hand-written strokes into one
 * string, so a single `path` element draws each icon.
 */
import { caixa, circulo, ponto } from './formas.ts'
import { icone } from './S.tsx'

export const IconX = icone('M5.25 5.25l13.5 13.5M18.75 5.25l-13.5 13.5')
export const IconCheck = icone('M4.5 12.75l5.25 5.25L19.5 6.75')
/**
 * The lines cross at 11.25, not at 12: at 16 pixels that is 7.5, the middle of a pixel, so both
 * arms stay sharp.
 */
export const IconPlus = icone('M11.25 3.75v15M3.75 11.25h15')
export const IconChevron = icone('M6 9l6 6 6-6')
/**
 * The centres are 7.5 units apart, which is 5 whole pixels at size 16.
 */
export const IconDots = icone(ponto(4.5, 12) + ponto(12, 12) + ponto(19.5, 12))

/**
 * The body and the keyhole, which both locks share; only the shackle differs.
 */
const CADEADO = caixa(5.25, 9.75, 13.5, 10.5) + ponto(12, 15)
export const IconLock = icone(`${CADEADO}M8.25 9.75V6a3.75 3.75 0 0 1 7.5 0v3.75`)
/**
 * The shackle ends in the air at 15.55, 4.8, where the closed one comes back down to the body.
 */
export const IconLockOpen = icone(`${CADEADO}M8.25 9.75V6a3.75 3.75 0 0 1 7.3-1.2`)

export const IconFlag = icone('M5.25 21.75V2.25M5.25 3.75h15l-3.75 4.5 3.75 4.5h-15')
export const IconTrash = icone(
  'M3.75 5.25h16.5M8.25 5.25v-1.5a1.5 1.5 0 0 1 1.5-1.5h4.5a1.5 1.5 0 0 1 1.5 1.5v1.5M5.25 5.25V19.5a2.25 2.25 0 0 0 2.25 2.25h9a2.25 2.25 0 0 0 2.25-2.25V5.25M9.75 10.5v6M14.25 10.5v6',
)
export const IconCopy = icone(
  `${caixa(8.25, 8.25, 13.5, 13.5)}M5.25 15.75H4.5a2.25 2.25 0 0 1-2.25-2.25v-9A2.25 2.25 0 0 1 4.5 2.25h9a2.25 2.25 0 0 1 2.25 2.25v.75`,
)
export const IconDownload = icone('M11.25 2.25v13.5M5.25 9.75l6 6 6-6M3.75 20.25h15')
/**
 * Mirrored about x = 12, as in 9.24 and 14.76, so a point that moves needs its twin moved too.
 */
export const IconStar = icone(
  'M12 2.45L14.76 8.95L21.8 9.57L16.47 14.2L18.05 21.08L12 17.45L5.95 21.08L7.53 14.2L2.2 9.57L9.24 8.95z',
)
export const IconTrofeu = icone(
  'M6.75 2.25h10.5v7.5a5.25 5.25 0 0 1-10.5 0zM6.75 5.25h-3v1.5a3.75 3.75 0 0 0 3.2 3.7M17.25 5.25h3v1.5a3.75 3.75 0 0 1-3.2 3.7M12 15v5.25M7.5 20.25h9',
)
/**
 * Six teeth reach about 9.75 from the centre at 12, 12. The arcs between them lie on a circle of
 * radius 6.9 around that same point.
 */
export const IconGear = icone(
  `M9.31 5.64L9.68 2.53L14.32 2.53L14.69 5.64A6.9 6.9 0 0 1 16.16 6.5L19.04 5.26L21.36 9.27L18.85 11.15A6.9 6.9 0 0 1 18.85 12.85L21.36 14.73L19.04 18.74L16.16 17.5A6.9 6.9 0 0 1 14.69 18.36L14.32 21.47L9.68 21.47L9.31 18.36A6.9 6.9 0 0 1 7.84 17.5L4.96 18.74L2.64 14.73L5.15 12.85A6.9 6.9 0 0 1 5.15 11.15L2.64 9.27L4.96 5.26L7.84 6.5A6.9 6.9 0 0 1 9.31 5.64z${circulo(12, 12, 2.25)}`,
)
export const IconCompass = icone(`${circulo(12, 12, 9.75)}M16.8 7.2l-3 6.6-6.6 3 3-6.6z`)
export const IconSparkles = icone(
  'M9.75 4.5l2 5.35a1.5 1.5 0 0 0 .9.9l5.35 2-5.35 2a1.5 1.5 0 0 0-.9.9l-2 5.35-2-5.35a1.5 1.5 0 0 0-.9-.9l-5.35-2 5.35-2a1.5 1.5 0 0 0 .9-.9zM18.75 3v4.5M16.5 5.25H21M20.25 17.25v3M18.75 18.75h3',
)
export const IconCalendario = icone(`${caixa(3.75, 5.25, 16.5, 16.5)}M8.25 2.25v4.5M15.75 2.25v4.5M3.75 11.25h16.5`)
export const IconLoja = icone(
  'M3.75 6.75h16.5V19.5A2.25 2.25 0 0 1 18 21.75H6a2.25 2.25 0 0 1-2.25-2.25zM8.25 11.25V6a3.75 3.75 0 0 1 7.5 0v5.25',
)
