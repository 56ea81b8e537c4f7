// ROB RUN as the app meets it: a process, a window with a picture, and a log.
import { appendFileSync, mkdirSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import type { Rectangle } from 'electron'
import { apagarQuadro, mostrarQuadro } from '../../electron/quadro.ts'
import { abrirProcesso, casaDe, escrever, TECLA_DO_APOSTROFO } from '../../windows/maquina.mjs'
import { desenharQuadro } from './quadro.ts'

const RUIDO = [
  'UnloadTime: 0.734100 ms',
  '[Warning] Animação "Peão_Correndo" não encontrada',
  '(Filename: C:\\build\\Runtime/Export/Debug.bindings.h Line: 39)',
  '[Info] Use target: Door_Garage via DoorTargetProvider',
  '',
]

interface Opcoes {
  /** The user data folder of the app that watches. */
  dados: string
  /** In the displays' coordinates. */
  janela?: Rectangle
  /** Pixels to each of those. */
  escala?: number
}

export function abrirRobrun({ dados, janela = { x: 0, y: 0, width: 1920, height: 1080 }, escala = 1 }: Opcoes) {
  const log = join(casaDe(dados), 'AppData', 'LocalLow', 'Kefir', 'ROB RUN', 'Player.log')
  const { x, y, width, height } = janela
  let escritas = 0
  /** The game writes in blocks, so the log ends in the middle of a line, which the next write finishes. */
  let resto: Buffer = Buffer.alloc(0)

  function anotar(...linhas: string[]) {
    const ruido = Buffer.from(`${RUIDO[escritas++ % RUIDO.length]}\r\n`)
    const meio = Math.floor(ruido.length / 2)
    const texto = Buffer.from(linhas.map((linha) => `${linha}\r\n`).join(''))
    appendFileSync(log, Buffer.concat([resto, texto, ruido.subarray(0, meio)]))
    resto = ruido.subarray(meio)
  }

  const avisar = (...valores: number[]) =>
    mostrarQuadro(dados, desenharQuadro({ width: width * escala, height: height * escala }, valores))
  const entrarComo = (papel: string) =>
    anotar(
      '[Info] Init state: Idle',
      `[Info] Init role: ${papel}`,
      `[EOS] battle-${(0xa3f00 + escritas).toString(16)} - Successfully joined room.`,
    )
  const paraAFrente = () => escrever(dados, 'frente', `ROB RUN\n${x} ${y} ${x + width} ${y + height}`)
  const paraTras = () => escrever(dados, 'frente', '')
  const soltarTecla = () => escrever(dados, 'teclado', '')

  mkdirSync(dirname(log), { recursive: true })
  writeFileSync(log, '')
  anotar('Mono path[0] = "C:/Jogos/ROB RUN/RobRun_Data/Managed"')
  avisar()
  paraAFrente()
  const sair = abrirProcesso(dados, 'RobRun.exe')

  return {
    paraAFrente,
    paraTras,
    segurarTecla: () => escrever(dados, 'teclado', TECLA_DO_APOSTROFO),
    soltarTecla,
    irParaACidade: () => entrarComo('Citizen'),
    irParaOMotel: () => entrarComo('Hubber'),
    roubar: () => anotar('[Info] Role changed: Citizen -> Robber'),
    pegarItem: () => anotar('[Info] Use target: Relogio_Ouro via LootObjectTargetProvider'),
    /** The log tells of each sale; its amount is only on the screen, until `apagarAvisos` or the next sales. */
    vender(...valores: number[]) {
      avisar(...valores)
      anotar(...valores.map(() => '[Info] Use target: Buyer_Cash via BuyerCashLootPointTargetProvider'))
    },
    apagarAvisos: () => avisar(),
    cair: () => anotar('[Info] Change state: Idle -> KnockedOut'),
    morrer: () => anotar('[Info] Change state: KnockedOut -> Dead'),
    fechar() {
      anotar('[Info] Game.Quit')
      soltarTecla()
      paraTras()
      apagarQuadro(dados)
      sair()
    },
  }
}
