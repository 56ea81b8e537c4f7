import { createRequire } from 'node:module'

/** A process handle; nothing when Windows refused it. */
type Handle = bigint | null

/** The functions of Windows that set priorities. A BOOL is a number there: 0 is false. */
export interface Win32 {
  OpenProcess(acesso: number, herdar: number, pid: number): Handle
  CloseHandle(processo: Handle): number
  SetPriorityClass(processo: Handle, classe: number): number
  SetProcessInformation(processo: Handle, tipo: number, dados: Uint32Array, tamanho: number): number
  D3DKMTSetProcessSchedulingPriorityClass(processo: Handle, classe: number): number
  timeBeginPeriod?(ms: number): number
  timeEndPeriod?(ms: number): number
}

/** Loads them; throws where they can't be had. */
export function carregarWin32(): Win32 {
  if (process.platform !== 'win32') throw new Error('só no Windows')
  // Loaded here and not above: a native library that only this needs.
  const koffi: typeof import('koffi') = createRequire(import.meta.url)('koffi')
  const kernel32 = koffi.load('kernel32.dll')
  const gdi32 = koffi.load('gdi32.dll')
  return {
    OpenProcess: kernel32.func('void *__stdcall OpenProcess(uint32_t acesso, int herdar, uint32_t pid)'),
    CloseHandle: kernel32.func('int __stdcall CloseHandle(void *processo)'),
    SetPriorityClass: kernel32.func('int __stdcall SetPriorityClass(void *processo, uint32_t classe)'),
    SetProcessInformation: kernel32.func(
      'int __stdcall SetProcessInformation(void *processo, int tipo, void *dados, uint32_t tamanho)',
    ),
    D3DKMTSetProcessSchedulingPriorityClass: gdi32.func(
      'int __stdcall D3DKMTSetProcessSchedulingPriorityClass(void *processo, int classe)',
    ),
    ...carregarRelogio(koffi),
  }
}

/** The system timer's functions; the rest works without them. */
function carregarRelogio(koffi: typeof import('koffi')) {
  try {
    const winmm = koffi.load('winmm.dll')
    return {
      timeBeginPeriod: winmm.func('uint32_t __stdcall timeBeginPeriod(uint32_t ms)'),
      timeEndPeriod: winmm.func('uint32_t __stdcall timeEndPeriod(uint32_t ms)'),
    }
  } catch {
    return {}
  }
}
