/*
 * Turns path strings into the icons for messages, people, notices and files. Most paths are
 * written straight into the `icone` call; one that two icons need sits in a constant, as the
 * person does for the group and for adding someone, and the bell for its plain and crossed-out
 * forms.
 */
import { caixa, circulo } from './formas.ts'
import { icone, riscado } from './S.tsx'

export const IconChat = icone(
  'M5.25 3.75h13.5a3 3 0 0 1 3 3v7.5a3 3 0 0 1-3 3H12l-4.5 3.6v-3.6H5.25a3 3 0 0 1-3-3v-7.5a3 3 0 0 1 3-3z',
)
export const IconHash = icone('M4.5 8.25H21M3 15.75h16.5M9.75 3L7.5 21M16.5 3l-2.25 18')
export const IconSend = icone('M21.75 2.25l-7.5 19.5-3.75-8.25-8.25-3.75zM21.75 2.25L10.5 13.5')
export const IconSmile = icone(`${circulo(12, 12, 9.75)}M8.25 8.25v1.5M15.75 8.25v1.5M7.5 14.25a5.3 5.3 0 0 0 9 0`)
export const IconPin = icone(
  'M6.75 2.25h9M8.25 2.25v6.4a3 3 0 0 1-.88 2.12l-1.24 1.24a3 3 0 0 0-.88 2.12v1.62h12v-1.62a3 3 0 0 0-.88-2.12l-1.24-1.24a3 3 0 0 1-.88-2.12v-6.4M11.25 15.75v6',
)
/**
 * The handle starts on the ring's edge at 45 degrees: 9.75 + 7.5 × 0.707 is about 15.05.
 */
export const IconSearch = icone(`${circulo(9.75, 9.75, 7.5)}M15.1 15.1l6.65 6.65`)

/**
 * Stands left of the middle, from 2.25 to 15.75, which leaves the right side free for a second
 * person or a plus.
 */
const PESSOA = `${circulo(9, 7.5, 3.75)}M2.25 20.25c0-3.6 2.7-6 6.75-6s6.75 2.4 6.75 6`
export const IconUsers = icone(`${PESSOA}M15.75 4.1a3.75 3.75 0 0 1 0 6.8M18.3 14.8c2.2.9 3.45 2.8 3.45 5.45`)
export const IconUserPlus = icone(`${PESSOA}M18.75 6.75v6M15.75 9.75h6`)

const SINO =
  'M5.25 9a6.75 6.75 0 0 1 13.5 0c0 4.4 1.1 6.2 2.3 7.4.35.35.15.85-.35.85H3.3c-.5 0-.7-.5-.35-.85C4.15 15.2 5.25 13.4 5.25 9zM9.6 20.6a2.7 2.7 0 0 0 4.8 0'
export const IconBell = icone(SINO)
export const IconBellOff = riscado(SINO)

export const IconResponder = icone('M9.75 5.25l-6 6 6 6M3.75 11.25h10.5a6 6 0 0 1 6 6v1.5')
export const IconEncaminhar = icone('M14.25 5.25l6 6-6 6M20.25 11.25H9.75a6 6 0 0 0-6 6v1.5')
export const IconEditar = icone(
  'M3.75 20.25l1.1-4.85L16.5 3.75a2.65 2.65 0 0 1 3.75 3.75L8.6 19.15zM14.6 5.65l3.75 3.75',
)
export const IconArquivo = icone(
  'M14.25 2.25H7.5A2.25 2.25 0 0 0 5.25 4.5v15a2.25 2.25 0 0 0 2.25 2.25H18a2.25 2.25 0 0 0 2.25-2.25V8.25zM14.25 2.25v6h6',
)
export const IconImagem = icone(`${caixa(3.75, 3.75, 16.5, 16.5)}${circulo(9, 9, 1.5)}M6 20.25l9.75-9 4.5 4.5`)
/**
 * The triangle spans 9 to 15 in height, centred on 12 like the frame, which runs from 5.25 to
 * 18.75.
 */
export const IconFilme = icone(`${caixa(2.25, 5.25, 19.5, 13.5)}M9.75 9l5.25 3-5.25 3z`)
