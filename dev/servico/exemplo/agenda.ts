/*
 * Makes events and tournaments for the example world and for tests, by sending the same requests a
 * server's owner would. `marcarEvento` and `abrirTorneio` fill in a whole form, let the caller
 * replace parts of it, and answer the path on which later requests build. `agenda` uses both to
 * fill the club with a started cup and an event that has answers.
 */
import type { FormaDeEvento } from '#comum/tipos/eventos.ts'
import type { FormaDeTorneio, Torneio } from '#comum/tipos/torneios.ts'
import { relogio } from '../relogio.ts'
import type { Morador } from './morador.ts'
import type { Mundo } from './mundo.ts'
import type { ServidorDeExemplo } from './servidor.ts'

const HORA_MS = 3_600_000

/**
 * A whole hour, counted from the start of the current one. At 14:40, `daqui(2)` is 16:00, which is
 * 1 h 20 min away, so `daqui(1)` may be only moments ahead and `daqui(0)` is never in the future.
 */
const daqui = (horas: number) => (Math.floor(relogio.agora() / HORA_MS) + horas) * HORA_MS

/** An event made by the server's owner; answers its path. */
export async function marcarEvento({ id, dono }: ServidorDeExemplo, forma: Partial<FormaDeEvento> = {}) {
  // `forma` is spread last, so it wins over the defaults. Its values aren't checked here, which
  // lets a test send a bad one and watch the refusal.
  const { evento } = await dono.fazer(`POST /servers/${id}/eventos`, {
    ...{ titulo: 'Inhouse de sexta', jogo: null, inicio: daqui(5), duracaoMin: 120 },
    ...{ canalVoz: null, vagas: null, descricao: '', ...forma },
  })
  return `/servers/${id}/eventos/${evento.id}`
}

/** A tournament made by the server's owner, with these teams (captain first) signed up; answers its path. */
export async function abrirTorneio(
  { id, dono }: ServidorDeExemplo,
  forma: Partial<FormaDeTorneio>,
  times: Record<string, readonly [Morador, ...Morador[]]> = {},
) {
  const { torneio } = await dono.fazer(`POST /servers/${id}/torneios`, {
    ...{ nome: 'Copa', jogo: 'cs2', formato: 'eliminatoria', tamanhoTime: 1, maxTimes: 8, melhorDe: 1 },
    ...{ inicio: daqui(2), canalVoz: null, regras: '', ...forma },
  })
  const caminho = `/servers/${id}/torneios/${torneio.id}`
  // One request at a time, so teams sign up in the order given. The captain creates the team and
  // then adds the others to it by the id in `meuTime`.
  for (const [nome, [capitao, ...outros]] of Object.entries(times)) {
    const { meuTime }: Torneio = (await capitao.fazer(`POST ${caminho}/times`, { nome }))['torneio']
    for (const outro of outros) await capitao.fazer(`POST ${caminho}/times/${meuTime}/jogadores`, { conta: outro.id })
  }
  return caminho
}

/** A game night and a cup under way in Ana's club. */
export async function agenda({ pessoas, servidores: { clube } }: Mundo): Promise<void> {
  const { ana, bia, caio, duda, enzo, fe, gui, igor } = pessoas
  const copa = await abrirTorneio(
    clube,
    {
      nome: 'Copa de Duplas',
      tamanhoTime: 2,
      maxTimes: 4,
      melhorDe: 3,
      canalVoz: clube.voz('Competitivo'),
      regras: 'Mapas: Inferno, Nuke e Vertigo.\nDez minutos de tolerância; depois disso, W.O.',
    },
    { 'Smoke na Janela': [ana, bia], 'Rush B': [caio, duda], 'Eco Eterno': [enzo, fe], 'Sem Kit': [gui, igor] },
  )
  // Comes after the sign-ups, and its reply brings the matches, the first of which gets a result
  // below.
  const { partidas }: Torneio = (await ana.fazer(`POST ${copa}/iniciar`, { soComCheckin: false }))['torneio']
  await caio.fazer(`POST ${copa}/partidas/${partidas[0]?.id}/resultado`, { placarA: 2, placarB: 1, prova: '' })

  const inhouse = await marcarEvento(clube, {
    titulo: 'Inhouse do clube',
    jogo: 'cs2',
    inicio: daqui(27),
    canalVoz: clube.voz('Competitivo'),
    vagas: 10,
    descricao: 'Times sorteados na hora, mapa por veto.\nQuem chegar atrasado começa sem colete.',
  })
  // Awaited one by one, because the order of answering decides the seats. Six of the ten are
  // taken, so nobody waits.
  for (const quem of [bia, caio, duda, enzo, fe, gui]) await quem.fazer(`POST ${inhouse}/presenca`, { resposta: 'vou' })
  await igor.fazer(`POST ${inhouse}/presenca`, { resposta: 'talvez' })
}
