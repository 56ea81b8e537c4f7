import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as pausa } from 'node:timers/promises'
import { app } from 'electron'
import type { AppUpdater, ProgressInfo } from 'electron-updater'
import { ponte } from '#comum/ponte/index.ts'
import type { EstadoSplash } from '#comum/tipos/splash.ts'
import { pastaDeDados } from '../dados/pasta.ts'
import { pararAoSair } from '../paradas.ts'
import { janelaDe } from '../ponte/abertas.ts'
import { paginaDeDesenvolvimento } from '../ponte/endereco.ts'
import { empurrar, ouvir } from '../ponte/portao.ts'
import { abreOculto, reabrirOculto } from '../sistema/inicio.ts'
import { abrirSplash } from './splash.ts'

const MENOR_SPLASH_MS = 1100
const AVISO_MS = 1100
const AVISO_DE_DESENVOLVIMENTO_MS = 1200
const ESPERA_DA_BUSCA_MS = 15_000
const ESPERA_PARA_PULAR_MS = 20_000
const ANTES_DE_INSTALAR_MS = 900
const ESPERA_DO_INSTALADOR_MS = 12_000
const ENTRE_CHECAGENS_MS = 3 * 60 * 60 * 1000

const mostrar = (estado: EstadoSplash) => empurrar(ponte.splash.onEstado, estado)

/**
 * Shows the splash and brings the installation up to date behind it. Resolves to false whenever the program is to open;
 * when the installer takes over, the process ends first.
 */
export async function atualizarAntesDeAbrir(): Promise<false> {
  const inicio = performance.now()
  await abrirSplash()
  if (paginaDeDesenvolvimento) return despedir(AVISO_DE_DESENVOLVIMENTO_MS, 'modo de desenvolvimento')

  const cliente = await carregarCliente()
  const versao = cliente && (await buscar(cliente))
  if (!versao) return despedir(Math.max(0, inicio + MENOR_SPLASH_MS - performance.now()))
  if (jaTentada(versao)) return despedir(AVISO_MS, 'não deu para atualizar agora')

  const fim = await baixar(cliente, versao)
  if (fim === 'falhou') return despedir(AVISO_MS, 'não deu para atualizar agora')
  if (fim === 'baixada') await instalar(cliente, versao)
  return false
}

async function despedir(duracao: number, aviso?: string): Promise<false> {
  mostrar({ fase: 'pronto', ...(aviso && { aviso }) })
  await pausa(duracao)
  return false
}

/** The update client. Only an installed program has something to replace: any other never loads it. */
async function carregarCliente(): Promise<AppUpdater | undefined> {
  if (paginaDeDesenvolvimento || !app.isPackaged) return
  const { autoUpdater } = (await import('electron-updater')).default
  autoUpdater.autoDownload = false
  autoUpdater.autoInstallOnAppQuit = true
  // Its parts come without a signature of their own; the program ships as one signed installer.
  autoUpdater.disableWebInstaller = true
  return autoUpdater
}

/** The newer version that the feed offers, unless it fails or takes too long. */
function buscar(cliente: AppUpdater): Promise<string | undefined> {
  const busca = cliente.checkForUpdates().then(
    (achado) => (achado?.isUpdateAvailable ? achado.updateInfo.version : undefined),
    (erro: Error) => {
      console.error('[update] erro na busca:', erro.message)
      return undefined
    },
  )
  return Promise.race([busca, pausa(ESPERA_DA_BUSCA_MS, undefined)])
}

/** Downloads until the end, or until the user goes on without it: the client then finishes by itself. */
async function baixar(cliente: AppUpdater, versao: string): Promise<'baixada' | 'falhou' | 'pulada'> {
  let ultimo: EstadoSplash = { fase: 'baixando', versao, percent: 0 }
  let podePular = false
  mostrar(ultimo)
  const relogio = setTimeout(() => {
    podePular = true
    mostrar({ ...ultimo, podePular })
  }, ESPERA_PARA_PULAR_MS)
  const contar = ({ percent, transferred, total, bytesPerSecond }: ProgressInfo) => {
    ultimo = {
      fase: 'baixando',
      versao,
      percent,
      transferido: transferred,
      total,
      velocidade: bytesPerSecond,
      podePular,
    }
    mostrar(ultimo)
  }
  cliente.on('download-progress', contar)
  const { promise: pulada, resolve: pular } = Promise.withResolvers<'pulada'>()
  const pararDeOuvir = ouvir(ponte.splash.pular, () => pular('pulada'))
  const baixada = cliente.downloadUpdate().then(
    () => 'baixada' as const,
    (erro: Error) => {
      console.error('[update] download falhou:', erro.message)
      return 'falhou' as const
    },
  )
  try {
    return await Promise.race([baixada, pulada])
  } finally {
    clearTimeout(relogio)
    cliente.off('download-progress', contar)
    pararDeOuvir()
  }
}

/** Hands over to the installer, which starts the program again. This process normally ends here. */
async function instalar(cliente: AppUpdater, versao: string) {
  mostrar({ fase: 'instalando', versao })
  await pausa(ANTES_DE_INSTALAR_MS)
  writeFileSync(TENTADA, versao)
  if (abreOculto() && !janelaDe('splash')?.isVisible()) reabrirOculto()
  cliente.quitAndInstall(true, true)
  await pausa(ESPERA_DO_INSTALADOR_MS)
  console.error('[update] o instalador não assumiu; abrindo o Murel assim mesmo')
}

/**
 * Names the version whose installer was run last. If that is still missing at the next start, its installer fails here:
 * one more try before opening would shut the user out, so the next ones come when the program quits.
 */
const TENTADA = join(pastaDeDados, 'atualizacao-tentada')

function jaTentada(versao: string): boolean {
  try {
    return readFileSync(TENTADA, 'utf8') === versao
  } catch {
    return false
  }
}

/** Looks for newer versions while the program runs, downloads them quietly and leaves them to be installed at quit. */
export async function checagemDeFundo(): Promise<void> {
  const cliente = await carregarCliente()
  if (!cliente) return
  cliente.on('update-available', () =>
    cliente
      .downloadUpdate()
      .catch((erro: Error) => console.error('[update] download em segundo plano falhou:', erro.message)),
  )
  cliente.on('update-downloaded', ({ version }) => console.log('[update] versão', version, 'baixada; aplica ao fechar'))
  const checar = () =>
    cliente.checkForUpdates().catch((erro: Error) => console.error('[update] check falhou:', erro.message))
  checar()
  const relogio = setInterval(checar, ENTRE_CHECAGENS_MS)
  pararAoSair(() => clearInterval(relogio))
}
