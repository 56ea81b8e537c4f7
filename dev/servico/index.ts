// The outside service, played on loopback for development and tests.

import { serve } from '@hono/node-server'
import { Hono } from 'hono'
import { cors } from 'hono/cors'
import { criarMidiaLocal } from '../midia/index.ts'
import type { ServidorDeMidia } from '../midia/passe.ts'
import { rotasDosAmigos } from './amigos/index.ts'
import { rotasDaAtividade } from './atividade/index.ts'
import { abrirBanco } from './banco.ts'
import { rotasDasChamadas } from './chamadas/index.ts'
import { lerServidorDeMidia } from './chamadas/midia.ts'
import { rotasDoChat } from './chat/index.ts'
import { rotasDeConexoes } from './conexoes/index.ts'
import { rotasDasConquistas } from './conquistas/index.ts'
import { criarContas } from './contas/index.ts'
import { rotasDoCs2 } from './cs2/index.ts'
import { rotasDasDenuncias } from './denuncias/index.ts'
import { criarAgenda } from './eventos/agenda.ts'
import { rotasDosEventos } from './eventos/index.ts'
import { rotasDosJogos } from './jogos/index.ts'
import { criarLoja } from './loja/index.ts'
import { rotasDoLol } from './lol/index.ts'
import { type Gravador, gravadorDaMaquina } from './mascote/gravacoes.ts'
import { criarMascotes } from './mascote/index.ts'
import { rotasDasNovidades } from './novidades/index.ts'
import { criarPecas } from './pecas.ts'
import { criarPerdas } from './perdas.ts'
import { rotasDePresenca } from './presenca/index.ts'
import { Recusa } from './recusa.ts'
import { relogio } from './relogio.ts'
import { rotasDosSelos } from './selos/index.ts'
import { rotasDosServidores } from './servidores/index.ts'
import { rotasDoSoundboard } from './soundboard/index.ts'
import { criarTorneios } from './torneios/index.ts'

export const PORTA = 47700

interface Opcoes {
  /** The database file; `:memory:` forgets everything at the end. */
  arquivo: string
  /**
   * With 0 the system picks a free port, and `endereco` tells which.
   */
  porta?: number
  /** How long an access token lasts. */
  duracaoMs?: number
  /** Without one, a local media server starts with the first call. */
  midia?: ServidorDeMidia | undefined
  /** What records the pet's voice; without one, the machine's own programs, where it has them. */
  gravador?: Gravador
}

/**
 * Builds every part over one database, mounts the routes, and resolves only once the port is
 * listening. Leaving `midia` undefined falls back to the environment variable, and then to the
 * local media server.
 */
export async function abrirServico({
  arquivo,
  porta = PORTA,
  duracaoMs = 15 * 60_000,
  midia = lerServidorDeMidia(process.env['MUREL_MIDIA']),
  gravador,
}: Opcoes) {
  const banco = abrirBanco(arquivo)
  const contas = criarContas(banco, duracaoMs)
  const midiaLocal = criarMidiaLocal()
  // The media server is asked for through a function, so the local one is not started here. Where
  // both sets have a part of the same name, the one from `criarPecas` wins.
  const pecas = { ...contas.pecas, ...criarPecas(banco, contas.pecas, async () => midia ?? midiaLocal.ligar()) }
  // One agenda is shared by the tournaments, the event routes and the clock below, so it has to
  // exist before them.
  const agenda = criarAgenda(pecas)
  const torneios = criarTorneios(pecas, agenda)
  const mascotes = criarMascotes(pecas, () => gravador ?? gravadorDaMaquina())
  const loja = criarLoja(pecas, contas.pecas.caixa)
  const perdas = criarPerdas()
  // Order matters: the CORS and `perdas` middleware run ahead of the routes, and where two routers
  // match the same request the one mounted first takes it.
  const app = new Hono()
    .use(
      cors({
        origin: (origem) => (/^http:\/\/127\.0\.0\.1:\d+$/.test(origem) ? origem : null),
        allowMethods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
        allowHeaders: ['authorization', 'content-type', 'x-murel-chat-key', 'if-none-match'],
        exposeHeaders: ['ETag'],
        maxAge: 7200,
      }),
    )
    .use(perdas.rota)
    // Before the accounts, whose page at `/provedor` takes the tickets that are no link's.
    .route('/', rotasDeConexoes(pecas))
    .route('/', contas.rotas)
    .route('/', rotasDosServidores(pecas))
    .route('/', rotasDosEventos(pecas, agenda))
    .route('/', torneios.rotas)
    .route('/', mascotes.rotas)
    .route('/', loja.rotas)
    .route('/', rotasDasDenuncias(pecas))
    .route('/', rotasDoChat(pecas))
    .route('/', rotasDosAmigos(pecas))
    .route('/', rotasDePresenca(pecas))
    .route('/', rotasDosJogos(pecas))
    .route('/', rotasDaAtividade(pecas))
    .route('/', rotasDasConquistas(pecas))
    .route('/', rotasDosSelos(pecas))
    .route('/', rotasDasNovidades(pecas))
    .route('/', rotasDoLol(pecas))
    .route('/', rotasDoCs2(pecas))
    .route('/', rotasDasChamadas(pecas))
    .route('/', rotasDoSoundboard(pecas))
    .notFound((c) => c.json({ error: `O serviço local ainda não tem ${c.req.method} ${c.req.path}.` }, 501))
    .onError((erro, c) => {
      // A `Recusa` is an expected answer and keeps its own status, message and reason. Any other
      // error is logged here and reaches the caller only as a plain 500.
      if (erro instanceof Recusa) return c.json({ error: erro.message, motivo: erro.motivo }, erro.status)
      console.error('[servico]', erro)
      return c.json({ error: 'O serviço local falhou.' }, 500)
    })

  // Waits for the listening callback, so that a taken port rejects `abrirServico` instead of
  // surfacing later as an unhandled event.
  const servidor = await new Promise<ReturnType<typeof serve>>((pronto, falhou) => {
    const aberto = serve({ fetch: app.fetch, port: porta, hostname: '127.0.0.1' }, () => pronto(aberto))
    aberto.once('error', falhou)
  })
  pecas.sockets.ouvir(servidor)
  // Hands each periodic step to the service's clock and keeps the functions that stop them, for
  // `fechar` to call.
  const paradas = [agenda.andar, torneios.andar, mascotes.andar, loja.andar].map(relogio.acompanhar)
  // Read back from the socket because `porta` may have been 0.
  const { port } = servidor.address() as { port: number }
  let fim: Promise<void> | undefined
  /** Ends the service, open streams and all; asked again it answers the same end. */
  const fechar = () => {
    // The first call stores the promise and later ones get the same one, so nothing is stopped or
    // closed twice.
    fim ??= new Promise<void>((pronto) => {
      // The periodic steps stop first, so that none of them runs against a closed database.
      for (const parar of paradas) parar()
      // Sockets are cut separately, since an upgraded connection is no longer among those that
      // `closeAllConnections` ends.
      const cortados = pecas.sockets.derrubar()
      // This callback runs once the server's connections have ended; only then is the database
      // closed, after the sockets too. Resolving with the promise of `desligar` makes `fechar`
      // wait for the media server as well.
      servidor.close(async () => {
        await cortados
        banco.fechar()
        pronto(midiaLocal.desligar())
      })
      // Without this an open event stream would hold `close` back for as long as its client
      // stayed. The check is there because not every server type that `serve` can return has the
      // method.
      if ('closeAllConnections' in servidor) servidor.closeAllConnections()
    })
    return fim
  }
  return {
    endereco: `http://127.0.0.1:${port}`,
    pecas,
    midia: midiaLocal,
    perder: perdas.perder,
    fechar,
  }
}

export type Servico = Awaited<ReturnType<typeof abrirServico>>
