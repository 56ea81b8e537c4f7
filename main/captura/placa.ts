import { execFileSync } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { ehRegistro } from '#comum/json.ts'
import { doSistema } from '../sistema/programas.ts'

const AMD = 0x1002
/** The software display adapter, which no share ever uses. */
const MICROSOFT = 0x1414
const ADAPTADORES = 'HKLM\\SYSTEM\\CurrentControlSet\\Control\\Class\\{4d36e968-e325-11ce-bfc1-08002be10318}'
const ESPERA_MS = 1500

export const FEATURES_CAPTURA = [
  'MediaFoundationD3D11VideoCaptureZeroCopy',
  'MediaFoundationD3DVideoProcessing',
  'WebRtcUseMediaThreadTypes',
]
export const FEATURES_DESATIVAR = ['CalculateNativeWinOcclusion', 'WebRTCHardwareVideoEncoderFrameDrop']
export const FEATURES_AMD = [
  'MediaFoundationUseSoftwareRateCtrl',
  'MediaFoundationUseSWBRCForH264Camera',
  'MediaFoundationUseSWBRCForH264Desktop',
  'MediaFoundationSWBRCForH264ForceAMDGPU',
]

/** The encoder features of the engine that this GPU maker's cards need. */
export const featuresDoEncoder = (vendor: number | null): string[] => (vendor === AMD ? FEATURES_AMD : [])

const arquivo = (pasta: string) => join(pasta, 'placa-de-video.json')

export function lerVendorSalvo(pasta: string): number | null {
  try {
    const { vendor } = JSON.parse(readFileSync(arquivo(pasta), 'utf8'))
    return Number.isInteger(vendor) ? vendor : null
  } catch {
    return null
  }
}

/** Keeps the GPU maker for the next start; answers whether anything was written. */
export function salvarVendor(pasta: string, vendor: number | null): boolean {
  if (!Number.isInteger(vendor) || vendor === lerVendorSalvo(pasta)) return false
  try {
    writeFileSync(arquivo(pasta), JSON.stringify({ vendor }))
    return true
  } catch {
    return false
  }
}

type Executar = (programa: string, args: string[]) => string

const executarAgora: Executar = (programa, args) =>
  execFileSync(doSistema(programa), args, { encoding: 'utf8', timeout: ESPERA_MS, windowsHide: true, stdio: 'pipe' })

/**
 * The GPU maker known at this start: the one found by the last run, else the first one in the registry. Engine switches
 * can't wait for the real answer, which comes only once the engine runs.
 */
export function lerOuDetectarVendor(
  pasta: string,
  plataforma: string = process.platform,
  executar = executarAgora,
): number | null {
  const salvo = lerVendorSalvo(pasta)
  if (salvo !== null || plataforma !== 'win32') return salvo
  try {
    const saida = executar('reg', ['query', ADAPTADORES, '/s', '/v', 'MatchingDeviceId'])
    const vendor = [...saida.matchAll(/ven_([0-9a-f]{4})/gi)]
      .map(([, hex]) => Number.parseInt(hex ?? '', 16))
      .find((v) => v !== MICROSOFT)
    if (vendor === undefined) return null
    salvarVendor(pasta, vendor)
    return vendor
  } catch {
    return null
  }
}

/** The maker of the active GPU, from the engine's own list of devices. */
export function vendorAtivo(dispositivos: unknown): number | null {
  const placas = (Array.isArray(dispositivos) ? dispositivos : [])
    .filter(ehRegistro)
    .filter(({ vendorId }) => Number.isInteger(vendorId) && vendorId !== MICROSOFT)
  const placa = placas.find(({ active }) => active) ?? placas[0]
  return placa ? (placa['vendorId'] as number) : null
}
