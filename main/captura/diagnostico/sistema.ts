/*
 * Builds one record of the machine's hardware, system settings and known running programs for the
 * start of a share. Four Windows commands are asked through perguntar, which tests can replace,
 * and the rest comes from Node and Electron. Text that does not match becomes null, so a missing
 * answer stays distinct from a setting that is off.
 */
import { cpus, freemem, release, totalmem, version } from 'node:os'
import { app, powerMonitor, screen } from 'electron'
import { EM_CSV, nomesDosProcessos, perguntarAoWindows } from '../../sistema/programas.ts'
import type { FonteEscolhida } from '../escolha.ts'
import { PROGRAMAS } from './programas.ts'

const GIB = 1024 ** 3
const PRAZO_MS = 4000

export type Perguntar = (programa: string, ...args: string[]) => Promise<string>

const perguntarLogo: Perguntar = (programa, ...args) => perguntarAoWindows(programa, args, PRAZO_MS)

/** A number of the registry, as `reg query` prints it. */
function numeroDoRegistro(saida: string, nome: string): number | null {
  // The value is read as hexadecimal, so "HwSchMode REG_DWORD 0x2" gives 2. Without a match,
  // parseInt gets an empty text and the NaN becomes null.
  const numero = Number.parseInt(saida.match(new RegExp(`${nome}\\s+REG_\\w+\\s+(\\S+)`, 'i'))?.[1] ?? '', 16)
  return Number.isNaN(numero) ? null : numero
}

function emBateria(): boolean | null {
  // A failure here costs this one field, not the whole portrait.
  try {
    return powerMonitor.isOnBatteryPower()
  } catch {
    return null
  }
}

/** The machine as it is when a share begins. */
export async function retratoDoSistema(fonte: FonteEscolhida | null, perguntar = perguntarLogo) {
  // The commands run side by side, so the wait is that of the slowest, not the sum. The results
  // follow the order of the calls.
  const [agendamento, modoJogo, energia, tarefas] = await Promise.all([
    perguntar('reg', 'query', 'HKLM\\SYSTEM\\CurrentControlSet\\Control\\GraphicsDrivers', '/v', 'HwSchMode'),
    perguntar('reg', 'query', 'HKCU\\Software\\Microsoft\\GameBar', '/v', 'AutoGameModeEnabled'),
    perguntar('powercfg', '/getactivescheme'),
    perguntar('tasklist', ...EM_CSV),
  ])
  const hwSchMode = numeroDoRegistro(agendamento, 'HwSchMode')
  const autoGameMode = numeroDoRegistro(modoJogo, 'AutoGameModeEnabled')
  const processadores = cpus()
  // A process missing from PROGRAMAS gives undefined, which is filtered out below; two processes
  // with the same label are merged there.
  const programas = [...nomesDosProcessos(tarefas)].map((nome) => PROGRAMAS[nome])
  const { electron, chrome } = process.versions
  return {
    t: new Date().toISOString(),
    tipo: 'sistema',
    cpu: processadores[0]?.model.trim() || null,
    nucleos: processadores.length,
    ramGB: Math.round(totalmem() / GIB),
    ramLivreGB: Math.round((freemem() / GIB) * 10) / 10,
    windows: `${version()} ${release()}`.trim(),
    monitores: screen.getAllDisplays().map(({ id, size, scaleFactor, displayFrequency }) => ({
      w: size.width,
      h: size.height,
      escala: scaleFactor,
      hz: displayFrequency,
      id,
    })),
    bateria: emBateria(),
    // A plan's own name may hold parentheses.
    energia: energia.match(/:\s*[0-9a-f-]{36}\s+\((.*)\)\s*$/im)?.[1] ?? null,
    agendamentoGpu: hwSchMode === null ? null : hwSchMode === 2 ? 'ligado' : 'desligado',
    modoJogo: autoGameMode === null ? null : autoGameMode !== 0,
    programas: [...new Set(programas.filter(Boolean))],
    fonte,
    versoes: { app: app.getVersion(), electron, chrome },
  }
}
