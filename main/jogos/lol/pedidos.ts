/*
 * Answers the page's requests about League of Legends and keeps at most one queue watcher running,
 * as the setting asks. The handlers take the game's folder from the configuration at each call,
 * and turn a rejected read into null or a refused import. The watcher's stop function, held at
 * module level, doubles as the on/off state, and both a change of the setting and the app's exit
 * go through it.
 */
import { ponte } from '#comum/ponte/index.ts'
import type { Aceite } from '#comum/ponte/jogos.ts'
import type { Importacao } from '#comum/tipos/jogos.ts'
import { ajustes } from '../../dados/ajustes.ts'
import { loadConfig } from '../../dados/config.ts'
import { pararAoSair } from '../../paradas.ts'
import { empurrar, handleTrusted } from '../../ponte/portao.ts'
import { estaNoPc } from '../presente.ts'
import { vigiarFila } from './aceite.ts'
import { partidaAoVivo } from './aoVivo.ts'
import { importarItens, importarRunas } from './importar.ts'
import { selecaoDeCampeoes, statusDoLol } from './selecao.ts'

let pararVigilia: (() => void) | undefined

/** Starts or stops accepting matches, as the configuration says. */
export function ajustarAceiteAutomatico(): void {
  // Holding a stop function means that a watcher runs, so a call that changes nothing returns here
  // and no second watcher starts.
  if (ajustes.lolAutoAceitar.ler() === Boolean(pararVigilia)) return
  if (pararVigilia) {
    pararVigilia()
    pararVigilia = undefined
    console.log('[lol] aceite automatico desligado')
    return
  }
  pararVigilia = vigiarFila({
    pasta: loadConfig().lolPath,
    // The setting is read at each call, so changing it needs no restart of the watcher.
    presente: () => !ajustes.lolSoPresente.ler() || estaNoPc(),
    aoAceitar() {
      console.log('[lol] partida aceita automaticamente')
      empurrar(ponte.onLolAceitou)
    },
    aoIgnorar: () => console.log('[lol] partida estourou com o PC ocioso — nao aceitei'),
  })
  console.log('[lol] aceite automatico ligado')
}

function mudarAceite(mudanca: Partial<Aceite> | undefined): Aceite {
  const aceitar = ajustes.lolAutoAceitar.mudar(mudanca?.aceitar)
  const soPresente = ajustes.lolSoPresente.mudar(mudanca?.soPresente)
  // Comes after the settings are changed, because it reads lolAutoAceitar back.
  ajustarAceiteAutomatico()
  return { aceitar, soPresente }
}

const nada = () => null
const invalido = (): Importacao => ({ ok: false, motivo: 'invalido' })

/** No read of the game fails towards the page. */
export function registrarLol(): void {
  const pasta = () => loadConfig().lolPath
  handleTrusted(ponte.lolStatus, () => statusDoLol(pasta()).catch(nada))
  handleTrusted(ponte.lolSelecao, () => selecaoDeCampeoes(pasta()).catch(nada))
  handleTrusted(ponte.lolAoVivo, () => partidaAoVivo().catch(nada))
  handleTrusted(ponte.lolAutoAceitar, mudarAceite)
  handleTrusted(ponte.lolImportarRunas, (pagina, opcoes) =>
    importarRunas(pagina, { pastaExtra: pasta(), substituirAtual: opcoes?.substituirAtual === true }).catch(invalido),
  )
  handleTrusted(ponte.lolImportarItens, (conjunto) => importarItens(conjunto, { pastaExtra: pasta() }).catch(invalido))
  // Looked up at exit, so it stops whichever watcher runs then.
  pararAoSair(() => pararVigilia?.())
}
