import type { Configuracao } from '#comum/tipos/configuracao.ts'
import type { Api } from '../api/index.ts'
import { noCompasso } from '../estado/compasso.ts'
import { juntos, naJanela, repetir, umaPorVez } from '../estado/gatilhos.ts'
import { salvo } from '../preferencias/carga.ts'
import { perfilParaAdotar } from './adotar.ts'
import { criarDetector, SEM_JOGO } from './atividade.ts'
import { criarEscutaSpotify, posicaoAgora, type Spotify, tokenSeLigado } from './escuta.ts'
import { criarAproveitamento, type PresenceUser } from './membros.ts'
import { aoMudarSquad, meuSquad } from './squad.ts'

const BATIDA_MS = 20_000
const MUSICA_MS = 5000
const PRESENCA_MS = 2000
const ELOS_MS = 120_000
/** How many times as long as a pull took the next one waits: the list is large, and would fill a slow line for good. */
const DESCANSO = 3
/** No answer is waited for any longer. Only the clock of a machine that slept meanwhile says more. */
const MAIOR_PUXADA_MS = 30_000
/** A seek, not the drift of two clocks. */
const SALTO_MS = 2500

/** The user's own profile as heartbeats carry it. */
export interface PerfilProprio {
  avatar?: string | undefined
  status?: string | undefined
  steamId?: string | undefined
  apelido?: string | undefined
  cor?: string | undefined
  bio?: string | undefined
  capa?: string | undefined
  presenca?: string | undefined
  efeito?: string | undefined
  efeitoOpcoes?: object | undefined
  nomeEstilo?: object | undefined
}

const DA_JANELA = ['murel:presence-refresh', 'focus', 'online']

type Elos = Awaited<ReturnType<Api['riotElos']>>

interface Ligacoes {
  /** The same object until it changes. */
  perfil: () => PerfilProprio
  /** The room of the user's call. */
  sala: () => string | null
  onUsers: (users: readonly PresenceUser[]) => void
  onElos: (elos: Elos) => void
  onConquistas: (novas: number) => void
  /** Fields that another device has changed. */
  onPerfilDoServidor: (campos: Partial<Configuracao>) => void
}

/**
 * Keeps the user present on the service, and the page told of everybody else, until it is stopped. The first word on the
 * user comes once it is known what they play, or with `mudou`.
 */
export function criarPresenca(api: Api, ligacoes: Ligacoes) {
  const { onUsers, onElos, onConquistas, onPerfilDoServidor } = ligacoes
  const escutar = criarEscutaSpotify({ api: { spotifyToken: () => tokenSeLigado(api) } })
  const detectar = criarDetector(api.valorantSincronizar)
  const aproveitar = criarAproveitamento()
  let atividade = SEM_JOGO
  let musica: { faixa: Spotify | null; lidaEm: number } = { faixa: null, lidaEm: 0 }
  /** Heartbeats never overlap. */
  let fila: Promise<unknown> = Promise.resolve()
  let vivo = true
  let batendo = false
  let conferindo = false
  let elosAplicados = ''
  // The first news of the link counts as a change of it, and would spoil a reading that is under way.
  const ligacaoSabida = api.spotifyStatus().catch(() => {})

  async function dizer() {
    if (!vivo) return
    const perfil = ligacoes.perfil()
    // Were the program killed in between, its next start would send the older text that the file still has, as a change.
    await salvo()
    if (!vivo) return
    const enviado = {
      ...perfil,
      avatar: perfil.avatar || null,
      status: perfil.status || null,
      steamId: perfil.steamId || null,
      presenca: perfil.presenca || 'disponivel',
    }
    const { faixa, lidaEm } = musica
    const resposta = await api.heartbeat({
      ...enviado,
      ...atividade,
      voice: ligacoes.sala(),
      squad: meuSquad(),
      spotify: posicaoAgora(faixa, lidaEm),
    })
    if (!resposta || !vivo) return
    const { conquistas, perfil: doServico } = resposta
    if (conquistas !== undefined) onConquistas(conquistas)
    // An answer to an older profile would undo what the user has changed since.
    const novos = perfil === ligacoes.perfil() && perfilParaAdotar(enviado, doServico)
    if (novos) onPerfilDoServidor(novos)
  }

  function enviar() {
    fila = fila.then(dizer).catch(() => {})
    return fila
  }

  let puxando = false
  /** How long the last answer took. One slow answer may have met a cut; two make a slow line. */
  let ultima = 0
  /** In beats. */
  let descanso = 0
  const puxar = umaPorVez(async () => {
    if (!vivo) return
    puxando = true
    const inicio = performance.now()
    const resposta = await api.presence()
    puxando = false
    const levou = Math.min(performance.now() - inicio, MAIOR_PUXADA_MS)
    descanso = resposta ? DESCANSO * Math.floor(Math.min(levou, ultima) / PRESENCA_MS) : 0
    if (resposta) ultima = levou
    if (vivo && resposta?.users) onUsers(aproveitar(resposta.users))
  })

  function puxarDeNovo() {
    if (puxando) return
    if (descanso) descanso--
    else puxar()
  }

  async function lerMusica() {
    await ligacaoSabida
    const faixa = await escutar()
    return { faixa, lidaEm: Date.now() }
  }

  async function bater() {
    if (!vivo || batendo) return
    batendo = true
    // Music that takes its time must not keep the user from being present.
    const [achada, lida] = await Promise.all([detectar(), Promise.race([lerMusica(), espera(MUSICA_MS)])])
    batendo = false
    if (!vivo) return
    atividade = achada
    if (lida) musica = lida
    await enviar()
  }

  async function conferirMusica() {
    if (!vivo || batendo || conferindo) return
    conferindo = true
    const lida = await lerMusica()
    conferindo = false
    if (!vivo) return
    const mudou = outraMusica(posicaoAgora(musica.faixa, musica.lidaEm), lida.faixa)
    musica = lida
    if (mudou) enviarEPuxar()
  }

  async function puxarElos() {
    const elos = await api.riotElos()
    const texto = JSON.stringify(elos)
    if (!vivo || texto === elosAplicados) return
    elosAplicados = texto
    onElos(elos)
  }

  const enviarEPuxar = () => enviar().then(puxar)
  const baterEPuxar = () => bater().then(puxar)
  const soltar = juntos(
    aoMudarSquad(enviarEPuxar),
    api.onSpotifyChange((linked) => {
      escutar.reset(linked)
      baterEPuxar()
    }),
    noCompasso(bater, BATIDA_MS),
    repetir(conferirMusica, MUSICA_MS),
    noCompasso(puxarDeNovo, PRESENCA_MS),
    noCompasso(puxarElos, ELOS_MS),
    naJanela(DA_JANELA, puxar),
  )
  puxar()
  baterEPuxar()
  puxarElos()

  return {
    /** Tells the service now of what has changed here. */
    mudou: enviarEPuxar,
    puxar,
    parar() {
      vivo = false
      soltar()
    },
  }
}

function outraMusica(antes: Spotify | null, agora: Spotify | null): boolean {
  if (!antes || !agora) return antes !== agora
  const saltou = Math.abs(antes.progressMs - agora.progressMs) > SALTO_MS
  return antes.trackId !== agora.trackId || antes.isPlaying !== agora.isPlaying || saltou
}

const espera = (ms: number) => new Promise<null>((pronto) => setTimeout(pronto, ms, null))
