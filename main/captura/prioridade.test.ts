import { app } from 'electron'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { criarPrioridade } from './prioridade.ts'
import type { Win32 } from './win32.ts'

const PROCESSOS = [
  { pid: 10, type: 'Browser' },
  { pid: 20, type: 'GPU' },
  { pid: 30, type: 'Tab' },
] as Electron.ProcessMetric[]

/** A small Windows, which keeps what was set: a process's handle is its id. */
function windows({ recusa = [] as number[], semRelogio = false, fechado = 0 } = {}) {
  const processos: Record<number, { cpu?: number; gpu?: number; ecoQoS?: number[] }> = {}
  const de = (handle: bigint | null) => {
    processos[Number(handle)] ??= {}
    return processos[Number(handle)] as (typeof processos)[number]
  }
  const estado = { processos, abertos: 0, relogio: 0 }
  const api: Win32 = {
    OpenProcess(acesso, _, pid) {
      expect(acesso).toBe(0x1200)
      if (pid === fechado) return null
      estado.abertos++
      return BigInt(pid)
    },
    CloseHandle: () => estado.abertos--,
    SetPriorityClass(handle, classe) {
      de(handle).cpu = classe
      return 1
    },
    SetProcessInformation(handle, tipo, dados, tamanho) {
      expect([tipo, tamanho]).toEqual([4, 12])
      de(handle).ecoQoS = [...dados]
      return 1
    },
    D3DKMTSetProcessSchedulingPriorityClass(handle, classe) {
      if (recusa.includes(classe)) return -1
      de(handle).gpu = classe
      return 0
    },
    ...(!semRelogio && {
      timeBeginPeriod(ms) {
        estado.relogio += ms
        return 0
      },
      timeEndPeriod(ms) {
        estado.relogio -= ms
        return 0
      },
    }),
  }
  return { estado, api }
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(app, 'getAppMetrics').mockReturnValue(PROCESSOS)
})
afterEach(() => {
  vi.useRealTimers()
})

test('a share raises every process, and its end puts them all back', () => {
  const { estado, api } = windows()
  const prioridadeGpu = criarPrioridade(() => api)
  expect(prioridadeGpu(true)).toEqual({ ok: 3, falhas: 0 })
  expect(estado).toEqual({
    processos: {
      10: { cpu: 0x80, gpu: 5, ecoQoS: [1, 5, 0] },
      20: { cpu: 0x80, gpu: 5, ecoQoS: [1, 5, 0] },
      30: { cpu: 0x8000, gpu: 5, ecoQoS: [1, 5, 0] },
    },
    abertos: 0,
    relogio: 1,
  })
  prioridadeGpu(true)
  expect(estado.relogio).toBe(1)

  expect(prioridadeGpu(false)).toEqual({ ok: 3, falhas: 0 })
  const normal = { cpu: 0x20, gpu: 2, ecoQoS: [1, 0, 0] }
  expect(estado).toEqual({ processos: { 10: normal, 20: normal, 30: normal }, abertos: 0, relogio: 0 })
})

test.each([
  ['a class lower when Windows refuses the highest', { recusa: [5] }, { ok: 3, falhas: 0 }],
  ['without a faster timer', { semRelogio: true }, { ok: 3, falhas: 0 }],
  ['and counts the process that can’t be opened', { fechado: 20 }, { ok: 2, falhas: 1 }],
  ['and counts those whose GPU class can’t be set', { recusa: [5, 4] }, { ok: 0, falhas: 3 }],
])('raises %s', (_, como, resultado) => {
  const { estado, api } = windows(como)
  expect(criarPrioridade(() => api)(true)).toEqual(resultado)
  expect(estado.processos[30]?.cpu).toBe(0x8000)
  expect(estado.abertos).toBe(0)
})

test('is raised again as the processes change, by one set of timers, until it is put back', () => {
  const prioridadeGpu = criarPrioridade(() => windows().api)
  const vezes = () => vi.mocked(app.getAppMetrics).mock.calls.length
  prioridadeGpu(true)
  prioridadeGpu(true)
  expect(vezes()).toBe(2)
  vi.advanceTimersByTime(1500)
  expect(vezes()).toBe(4)
  vi.advanceTimersByTime(8500)
  expect(vezes()).toBe(6)
  prioridadeGpu(false)
  vi.advanceTimersByTime(60_000)
  expect(vezes()).toBe(7)
})

test('outside Windows nothing changes, and that is said once', () => {
  const aviso = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const prioridadeGpu = criarPrioridade()
  expect([prioridadeGpu(true), prioridadeGpu(false)]).toEqual([null, null])
  expect(aviso.mock.calls).toEqual([['[gpu] prioridade indisponível:', 'só no Windows']])
  expect(vi.getTimerCount()).toBe(0)
})
