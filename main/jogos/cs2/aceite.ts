import type { ChildProcessWithoutNullStreams, SpawnOptionsWithoutStdio } from 'node:child_process'
import { contarFalhas } from '#comum/contarFalhas.ts'
import { type Cs2AcceptorSnapshot, RESPOSTAS_DO_ACEITE } from '#comum/cs2/aceite.ts'
import { registroDoJson } from '#comum/json.ts'
import type { Aceite } from '#comum/ponte/jogos.ts'
import { argumentosDoScript } from '../../sistema/powershell.ts'

const PRAZO_DA_PARTIDA_MS = 20_000
const PRAZO_DA_RESPOSTA_MS = 12_000
const ENTRE_OLHADAS_MS = 850
/** Times the number of the failure. */
const ESPERA_POR_FALHA_MS = 3000
const MAIS_REINICIOS = 3
/** In characters. */
const SAIDA_MAX = 8192

interface Opcoes {
  /** PowerShell. */
  command: string
  script: string
  platform: NodeJS.Platform
  spawn: (command: string, args: string[], options: SpawnOptionsWithoutStdio) => ChildProcessWithoutNullStreams
  present?: () => boolean
  onChange: (snapshot: Cs2AcceptorSnapshot) => void
  schedule?: (agir: () => void, ms: number) => NodeJS.Timeout
  cancel?: (relogio: NodeJS.Timeout | undefined) => void
}

/** Keeps the helper that accepts matches running, and asks it to look about once a second. Starts nothing until configured. */
export function createCs2Acceptor({
  command,
  script,
  platform,
  spawn,
  present = () => true,
  onChange,
  schedule = (agir, ms) => setTimeout(agir, ms).unref(),
  cancel = clearTimeout,
}: Opcoes) {
  const supported = platform === 'win32'
  const desligado = supported ? 'disabled' : 'unsupported'
  let state: Cs2AcceptorSnapshot['state'] = desligado
  let [enabled, onlyPresent] = [false, false]
  let count = 0
  const falhas = contarFalhas()
  let worker: ChildProcessWithoutNullStreams | undefined
  let buffer = ''
  /** Only one thing is ever awaited: an answer, the next scan, or a restart. */
  let relogio: NodeJS.Timeout | undefined

  const snapshot = (): Cs2AcceptorSnapshot => ({ aceitar: enabled, soPresente: onlyPresent, state, count, supported })

  function publicar(novo: typeof state) {
    state = novo
    onChange(snapshot())
  }

  function agendar(agir: () => void, ms: number) {
    cancel(relogio)
    relogio = schedule(() => {
      relogio = undefined
      agir()
    }, ms)
  }

  function encerrar() {
    const antigo = worker
    cancel(relogio)
    relogio = undefined
    worker = undefined
    buffer = ''
    antigo?.stdin.end()
    antigo?.kill()
  }

  function falhar() {
    encerrar()
    publicar('worker-error')
    const vez = falhas.falhou()
    if (vez <= MAIS_REINICIOS) agendar(iniciar, vez * ESPERA_POR_FALHA_MS)
  }

  function scan() {
    agendar(falhar, PRAZO_DA_RESPOSTA_MS)
    worker?.stdin.write(onlyPresent && !present() ? 'pause\n' : 'scan\n')
  }

  function responder(linha: string) {
    const dito = registroDoJson(linha)['state']
    const resposta = RESPOSTAS_DO_ACEITE.find((uma) => uma === dito)
    if (!resposta) return falhar()
    falhas.deuCerto()
    if (resposta === 'ocr-unavailable') encerrar()
    else agendar(scan, ENTRE_OLHADAS_MS)
    if (resposta === 'clicked') count++
    publicar(resposta === 'ready' ? 'waiting' : resposta)
  }

  function ler(parte: string) {
    buffer += parte
    if (buffer.length > SAIDA_MAX) return falhar()
    const linhas = buffer.split('\n')
    buffer = linhas.pop() ?? ''
    for (const linha of linhas) {
      if (worker && linha.trim()) responder(linha.trim())
    }
  }

  function ouvir(novo: ChildProcessWithoutNullStreams) {
    const caiu = () => novo === worker && falhar()
    novo.on('error', caiu).on('exit', caiu)
    novo.stdin.on('error', caiu)
    novo.stdout.setEncoding('utf8').on('data', (parte: string) => novo === worker && ler(parte))
    novo.stderr.resume()
  }

  function iniciar() {
    publicar('starting')
    try {
      worker = spawn(command, argumentosDoScript(script), { windowsHide: true })
      agendar(falhar, PRAZO_DA_PARTIDA_MS)
      ouvir(worker)
    } catch {
      falhar()
    }
  }

  function stop() {
    enabled = false
    encerrar()
    publicar(desligado)
  }

  return {
    snapshot,
    stop,
    configure({ aceitar, soPresente }: Partial<Aceite> = {}): Cs2AcceptorSnapshot {
      if (typeof soPresente === 'boolean') onlyPresent = soPresente
      if (typeof aceitar === 'boolean') enabled = aceitar && supported
      if (!enabled) {
        stop()
      } else if (worker || relogio) {
        onChange(snapshot())
      } else {
        falhas.esquecer()
        iniciar()
      }
      return snapshot()
    },
  }
}

export type Cs2Acceptor = ReturnType<typeof createCs2Acceptor>
