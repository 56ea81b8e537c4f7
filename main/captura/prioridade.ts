import { app } from 'electron'
import type { PrioridadeGpu } from '#comum/tipos/captura.ts'
import { carregarWin32, type Win32 } from './win32.ts'

// Windows' own values.
const GPU = { NORMAL: 2, ALTA: 4, TEMPO_REAL: 5 }
const CPU = { NORMAL: 0x20, ACIMA_DO_NORMAL: 0x8000, ALTA: 0x80 }
const PROCESS_SET_INFORMATION = 0x200
const PROCESS_QUERY_LIMITED_INFORMATION = 0x1000
const PROCESS_POWER_THROTTLING = 4
const POWER_THROTTLING_EXECUTION_SPEED = 1
const POWER_THROTTLING_IGNORE_TIMER_RESOLUTION = 4

/** The list of processes changes while a capture starts, so the raise is repeated. */
const REPETIR_LOGO_MS = [500, 1500]
const REPETIR_SEMPRE_MS = 5000

/** The processes that feed the encoder; pages come right after them. */
const PRINCIPAIS = ['Browser', 'GPU', 'Utility']

/** Raises the app's processes over the game's while a screen is shared, and puts them back. */
export function criarPrioridade(carregar: () => Win32 = carregarWin32) {
  let win32: Win32 | null | undefined
  let timer1ms = false
  let repeticoes: NodeJS.Timeout[] = []

  function obter(): Win32 | null {
    if (win32 !== undefined) return win32
    try {
      win32 = carregar()
    } catch (erro) {
      console.warn('[gpu] prioridade indisponível:', (erro as Error).message)
      win32 = null
    }
    return win32
  }

  function ajustarTimer1ms({ timeBeginPeriod, timeEndPeriod }: Win32, ligar: boolean) {
    if (!timeBeginPeriod || !timeEndPeriod || ligar === timer1ms) return
    const mudou = ligar ? timeBeginPeriod(1) === 0 : timeEndPeriod(1) === 0
    if (mudou) timer1ms = ligar
  }

  /** While `off`, Windows may neither slow the process down nor ignore its timer. */
  function configurarEcoQoS({ SetProcessInformation }: Win32, processo: bigint, off: boolean) {
    const controle = off ? POWER_THROTTLING_EXECUTION_SPEED | POWER_THROTTLING_IGNORE_TIMER_RESOLUTION : 0
    const dados = Uint32Array.of(1, controle, 0)
    SetProcessInformation(processo, PROCESS_POWER_THROTTLING, dados, dados.byteLength)
  }

  function aplicarEm(api: Win32, { pid, type }: Electron.ProcessMetric, classe: number): boolean {
    const subir = classe === GPU.TEMPO_REAL
    const processo = api.OpenProcess(PROCESS_SET_INFORMATION | PROCESS_QUERY_LIMITED_INFORMATION, 0, pid)
    if (!processo) return false
    const alta = PRINCIPAIS.includes(type) ? CPU.ALTA : CPU.ACIMA_DO_NORMAL
    api.SetPriorityClass(processo, subir ? alta : CPU.NORMAL)
    configurarEcoQoS(api, processo, subir)
    // Without administrator rights Windows may refuse the highest class.
    const classes = subir ? [classe, GPU.ALTA] : [classe]
    const certo = classes.some((c) => api.D3DKMTSetProcessSchedulingPriorityClass(processo, c) === 0)
    api.CloseHandle(processo)
    return certo
  }

  function aplicar(classe: number): PrioridadeGpu | null {
    const api = obter()
    if (!api) return null
    ajustarTimer1ms(api, classe === GPU.TEMPO_REAL)
    const certos = app.getAppMetrics().map((processo) => aplicarEm(api, processo, classe))
    const ok = certos.filter(Boolean).length
    return { ok, falhas: certos.length - ok }
  }

  return function prioridadeGpu(ligar: boolean): PrioridadeGpu | null {
    for (const repeticao of repeticoes) clearTimeout(repeticao)
    repeticoes = []
    if (!ligar) return aplicar(GPU.NORMAL)
    const resultado = aplicar(GPU.TEMPO_REAL)
    const deNovo = () => aplicar(GPU.TEMPO_REAL)
    if (resultado) {
      repeticoes = [...REPETIR_LOGO_MS.map((ms) => setTimeout(deNovo, ms)), setInterval(deNovo, REPETIR_SEMPRE_MS)]
      for (const repeticao of repeticoes) repeticao.unref()
    }
    return resultado
  }
}

export const prioridadeGpu = criarPrioridade()
