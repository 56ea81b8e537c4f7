import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { describe, expect, test } from 'vitest'
import { comMono, JEITOS, rodar } from './bancada.ts'

const JOGO = 'Counter-Strike 2\n0 0 1920 1080'
const BOTAO = '852 412 216 84 36b752'
/** The prompt's green frame, around a dark panel. */
const MOLDURA = '600 250 720 330 36b752\n606 256 708 318 1c2420'

async function abrir(jeito: (typeof JEITOS)[number]) {
  const script = rodar('accept', jeito)
  const estado = async () => JSON.parse((await script.linha()) ?? '{}').state
  // Takes the greeting off the queue, so that each later line answers one command.
  expect(await estado()).toBe('ready')
  async function mandar(...comandos: string[]) {
    const ditos = []
    for (const comando of comandos) {
      script.entrada.write(`${comando}\n`)
      ditos.push(await estado())
    }
    return ditos.join(' ')
  }
  // Reading throws if nothing was ever clicked.
  return { ...script, mandar, cliques: () => readFileSync(join(script.dados, 'cliques'), 'utf8').trim().split('\n') }
}

describe('accept.ps1', () => {
  test.each(JEITOS)('through %s clicks each prompt once, after two readings and with nothing held', async (jeito) => {
    const { mandar, mudar, cliques, entrada, linha } = await abrir(jeito)
    mudar('tela', `${BOTAO} ACEITAR`)
    expect(await mandar('scan')).toBe('background')
    mudar('frente', JOGO)
    mudar('teclado', '1')
    // `pause` forgets the first sighting, so the prompt has to be detected anew; the held key then
    // blocks the click.
    expect(await mandar('scan', 'pause', 'scan', 'scan')).toBe('detected paused detected input-blocked')
    mudar('teclado', '')
    expect(await mandar('scan', 'scan', 'pause', 'scan')).toBe('clicked sent paused sent')
    expect(cliques()).toHaveLength(1)
    mudar('tela', '')
    // Only a scan without the button ends `sent`; the next prompt can then be clicked.
    expect(await mandar('scan')).toBe('waiting')
    mudar('tela', `${BOTAO} ACCEPT`)
    expect(await mandar('scan', 'scan')).toBe('detected clicked')
    entrada.end()
    expect(await linha()).toBeUndefined()
  })

  test.runIf(comMono)('finds the button in drawn frames, and nothing else that is green', async () => {
    const { mandar, mudar, cliques } = await abrir('its own C#')
    // One helper sees all the frames in turn, and two scans are enough for a click. The green wall
    // between the two prompts makes the second count as new.
    for (const [quadro, janela, tela, dito] of [
      ['1080p', JOGO, `${MOLDURA}\n${BOTAO} ACEITAR`, 'detected clicked'],
      ['a green wall with a word on it', JOGO, '560 300 800 420 3f9a45 ACCEPT', 'waiting waiting'],
      [
        '720p on a left display',
        'Counter-Strike 2\n-1280 0 0 720',
        '-712 274 144 56 36b752 Accept',
        'detected clicked',
      ],
      ['a lobby invitation', JOGO, '1200 400 150 48 36b752 ACEITAR', 'waiting waiting'],
      ['another button in its place', JOGO, `${BOTAO} ACEITAR CONVITE`, 'waiting waiting'],
      ['a black capture', JOGO, '0 0 1920 1080 000000', 'capture-unavailable capture-unavailable'],
    ] as const) {
      mudar('frente', janela)
      mudar('tela', tela)
      expect(await mandar('scan', 'scan'), quadro).toBe(dito)
    }
    // The frames that answer `waiting` or `capture-unavailable` add no click. On the left display
    // x is negative: -712 + 144 / 2 = -640.
    expect(cliques()).toEqual(['960 456', '-640 302'])
  })
})
