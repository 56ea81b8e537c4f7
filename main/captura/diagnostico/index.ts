import { appendFileSync, mkdirSync, readdirSync, rmSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as pausa } from 'node:timers/promises'
import { app } from 'electron'
import { ehRegistro, type Registro } from '#comum/json.ts'
import { ponte } from '#comum/ponte/index.ts'
import { pastaDeDados } from '../../dados/pasta.ts'
import { ouvir } from '../../ponte/portao.ts'
import { escolha } from '../escolha.ts'
import { FEATURES_AMD } from '../placa.ts'
import { medidorDeCarga } from './carga.ts'
import { encodersDoChromium } from './gpu.ts'
import { linhasDoEncoder, prepararLogChromium } from './motor.ts'
import { retratoDoSistema } from './sistema.ts'

const VALE_MS = 7 * 24 * 60 * 60 * 1000
const MAIOR_DIA = 20 * 1024 * 1024
const MAIOR_LINHA = 16_000
const ULTIMAS_LINHAS = 12
/** By then the engine has picked its encoder, and told so in its log. */
const LOG_DEPOIS_MS = 8000

const agora = () => new Date().toISOString()

/** One line of a day's file; an over-long record loses most of its own lines, or all but what it is. */
export function emUmaLinha(registro: Registro): string {
  const { t, tipo, lado, linhas } = registro
  const inteiro = JSON.stringify(registro)
  if (inteiro.length <= MAIOR_LINHA) return inteiro
  const curto = Array.isArray(linhas) ? JSON.stringify({ ...registro, linhas: linhas.slice(-ULTIMAS_LINHAS) }) : inteiro
  return curto.length <= MAIOR_LINHA ? curto : JSON.stringify({ t, tipo, lado, cortado: true })
}

async function retratoDoLog(arquivo: string) {
  await pausa(LOG_DEPOIS_MS, undefined, { ref: false })
  const linhas = await linhasDoEncoder(arquivo)
  if (!linhas) throw new Error('O motor não escreveu o seu registro.')
  return { t: agora(), tipo: 'logEncoder', linhas }
}

async function retratoDaGpu() {
  const [info, pagina] = await Promise.all([app.getGPUInfo('basic'), encodersDoChromium()])
  const { gpuDevice = [] } = info as { gpuDevice?: Registro[] }
  const { video_encode: encode, video_decode: decode } = app.getGPUFeatureStatus()
  return {
    t: agora(),
    tipo: 'gpu',
    placas: gpuDevice.map(({ active, vendorId, deviceId, driverVersion }) => ({
      ativa: Boolean(active),
      vendor: vendorId,
      device: deviceId,
      driver: driverVersion,
    })),
    encode,
    decode,
    ...pagina,
    brcAmd: FEATURES_AMD.some((nome) => app.commandLine.getSwitchValue('enable-features').includes(nome)),
    versao: app.getVersion(),
  }
}

/**
 * Keeps what the main page measures of its streams, a file per day, and adds what only this process sees. The files
 * never leave the computer. Made before the engine starts, because it turns on the engine's log.
 */
export function criarDiagnostico(pasta: string) {
  const logDoMotor = prepararLogChromium(pasta)
  let medirCarga: ReturnType<typeof medidorDeCarga> | undefined
  let varrida = false
  let gpuAnotada = false

  function varrer() {
    varrida = true
    for (const nome of readdirSync(pasta)) {
      const arquivo = join(pasta, nome)
      try {
        if (Date.now() - statSync(arquivo).mtimeMs > VALE_MS) rmSync(arquivo)
      } catch {
        // Somebody has it open; another run will get it.
      }
    }
  }

  function comCarga(registro: Registro): Registro {
    try {
      medirCarga ??= medidorDeCarga()
      return { ...registro, sis: medirCarga() }
    } catch {
      return registro
    }
  }

  return function receber(registro: Registro): void {
    mkdirSync(pasta, { recursive: true })
    if (!varrida) varrer()
    const arquivo = join(pasta, `${agora().slice(0, 10)}.jsonl`)
    if ((statSync(arquivo, { throwIfNoEntry: false })?.size ?? 0) > MAIOR_DIA) return
    const escrever = (linha: string) => appendFileSync(arquivo, `${linha}\n`)
    /** For what takes a while to find out: its line comes after later ones, or never. */
    const escreverDepois = (linha: Promise<string>) => linha.then(escrever).catch(() => {})

    const { lado, inicio, tipo } = registro
    const daTransmissao = lado === 'envia'
    escrever(emUmaLinha(daTransmissao && !inicio && !tipo ? comCarga(registro) : registro))
    if (inicio) {
      escreverDepois(retratoDoSistema(escolha.fonteEscolhida).then(emUmaLinha))
      if (logDoMotor) escreverDepois(retratoDoLog(logDoMotor).then(emUmaLinha))
    }
    if (daTransmissao && !gpuAnotada) {
      gpuAnotada = true
      escreverDepois(retratoDaGpu().then((retrato) => JSON.stringify(retrato)))
    }
  }
}

export function registrarDiagnostico(): void {
  const receber = criarDiagnostico(join(pastaDeDados, 'diagnostico-tela'))
  ouvir(ponte.diagnosticoTela, (registro) => {
    if (!ehRegistro(registro)) return
    try {
      receber(registro)
    } catch {
      // Diagnostics never disturb what they watch.
    }
  })
}
