// Synthesises the app's notices and rings: `npm run sons`. One instrument, a soft glass mallet in a small room, and one
// scale, D major pentatonic, so that any two of them agree when they meet.
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { raiz } from '../construir.ts'

const TAXA = 48_000
/** The loudest fifth of a second of every sound has this level: about -21 dBFS. */
const NIVEL = 0.09
const JANELA_S = 0.2
const ATAQUE_S = 0.004
const SAIDA_S = 0.12

const HZ = { D4: 293.66, A4: 440, D5: 587.33, E5: 659.26, Fs5: 739.99, A5: 880, B5: 987.77, D6: 1174.66 }

/** High partials die first, as in anything struck. The pair near 1 beats slowly, which keeps the tone from being a beep. */
const PARCIAIS = [
  { razao: 1, forca: 1, vida: 1 },
  { razao: 1.004, forca: 0.22, vida: 1.15 },
  { razao: 0.5, forca: 0.1, vida: 0.5 },
  { razao: 2, forca: 0.2, vida: 0.45 },
  { razao: 3.98, forca: 0.07, vida: 0.16 },
  { razao: 6.3, forca: 0.02, vida: 0.06 },
]
/** The room: a few early echoes, as [seconds, strength]. */
const ECOS = [
  [0.031, 0.13],
  [0.067, 0.09],
  [0.113, 0.06],
  [0.179, 0.035],
] as const

type Nota = [inicioS: number, nota: keyof typeof HZ, forca: number, caudaS: number]

const chamando = (em: number, fim: Nota[1]): Nota[] => [
  [em, 'D4', 0.45, 0.25],
  [em, 'D5', 0.8, 0.1],
  [em + 0.12, 'Fs5', 0.8, 0.1],
  [em + 0.24, 'A5', 0.85, 0.11],
  [em + 0.36, fim, 0.85, 0.17],
]

const esperando = (em: number): Nota[] => [
  [em, 'D4', 0.7, 0.2],
  [em, 'A4', 1, 0.2],
]

/** The more a sound asks of the user, the more notes it has and the higher it ends. */
const SONS: Record<string, { duracaoS: number; notas: Nota[] }> = {
  message: {
    duracaoS: 0.42,
    notas: [
      [0, 'A4', 0.5, 0.04],
      [0.055, 'D5', 1, 0.085],
    ],
  },
  message_alt: {
    duracaoS: 0.42,
    notas: [
      [0, 'Fs5', 0.5, 0.04],
      [0.055, 'D5', 1, 0.085],
    ],
  },
  dm: {
    duracaoS: 0.58,
    notas: [
      [0, 'D5', 0.85, 0.07],
      [0.1, 'A5', 1, 0.11],
    ],
  },
  mention: {
    duracaoS: 0.68,
    notas: [
      [0, 'Fs5', 0.8, 0.06],
      [0.075, 'A5', 0.85, 0.06],
      [0.15, 'D6', 0.9, 0.13],
      [0.15, 'D5', 0.4, 0.13],
    ],
  },
  notification_important: {
    duracaoS: 0.7,
    notas: [
      [0, 'A4', 0.8, 0.09],
      [0.09, 'E5', 0.8, 0.09],
      [0.2, 'Fs5', 1, 0.13],
      [0.2, 'D4', 0.45, 0.15],
    ],
  },
  call_incoming: { duracaoS: 1.6, notas: [...chamando(0, 'B5'), ...chamando(0.66, 'D6')] },
  call_outgoing: { duracaoS: 1.15, notas: [...esperando(0), ...esperando(0.36)] },
}

function golpe(t: number, [inicioS, nota, forca, caudaS]: Nota): number {
  const idade = t - inicioS
  if (idade <= 0) return 0
  let soma = 0
  for (const { razao, forca, vida } of PARCIAIS) {
    soma += forca * Math.exp(-idade / (caudaS * vida)) * Math.sin(2 * Math.PI * HZ[nota] * razao * idade)
  }
  return soma * forca * (1 - Math.exp(-((idade / ATAQUE_S) ** 2)))
}

/** Begins and ends at exactly zero, so that no cycle of a ring clicks. */
function sintetizar(duracaoS: number, notas: Nota[]): Float64Array {
  const seco = (t: number) => notas.reduce((soma, nota) => soma + golpe(t, nota), 0)
  const total = Math.round(duracaoS * TAXA)
  return Float64Array.from({ length: total }, (_, i) => {
    const t = i / TAXA
    const naSala = ECOS.reduce((soma, [atraso, forca]) => soma + forca * seco(t - atraso), seco(t))
    return naSala * Math.sin((Math.PI / 2) * Math.min(1, (total - 1 - i) / TAXA / SAIDA_S)) ** 2
  })
}

function nivelar(amostras: Float64Array): Float64Array {
  const janela = JANELA_S * TAXA
  let energia = 0
  let maior = 0
  for (const [i, amostra] of amostras.entries()) {
    energia += amostra ** 2 - (amostras[i - janela] ?? 0) ** 2
    maior = Math.max(maior, energia)
  }
  return amostras.map((amostra) => (amostra * NIVEL) / Math.sqrt(maior / janela))
}

/** Mono, 16 bits. */
function wav(amostras: Float64Array): Buffer {
  const dados = Buffer.from(Int16Array.from(amostras, (amostra) => Math.round(amostra * 32_767)).buffer)
  const cabeca = Buffer.from('RIFF____WAVEfmt ____________________data____')
  cabeca.writeUInt32LE(36 + dados.length, 4)
  cabeca.writeUInt32LE(16, 16)
  cabeca.writeUInt16LE(1, 20)
  cabeca.writeUInt16LE(1, 22)
  cabeca.writeUInt32LE(TAXA, 24)
  cabeca.writeUInt32LE(TAXA * 2, 28)
  cabeca.writeUInt16LE(2, 32)
  cabeca.writeUInt16LE(16, 34)
  cabeca.writeUInt32LE(dados.length, 40)
  return Buffer.concat([cabeca, dados])
}

for (const [nome, { duracaoS, notas }] of Object.entries(SONS)) {
  writeFileSync(join(raiz, `renderer/src/assets/sons/${nome}.wav`), wav(nivelar(sintetizar(duracaoS, notas))))
}
