/*
 * Builds the objects that the service's areas share and hands them out as one record. Each part
 * receives the parts it relies on as arguments, so they work on the same database and the same
 * instances instead of making their own. The sessions and tickets come ready from the accounts'
 * side, and the media server comes as a function that is passed on without being called here.
 */
import type { ServidorDeMidia } from '../midia/passe.ts'
import { criarLacos } from './amigos/lacos.ts'
import type { Banco } from './banco.ts'
import { criarMidia } from './chamadas/midia.ts'
import { criarArquivos } from './chat/arquivos.ts'
import { criarMensagens } from './chat/mensagens.ts'
import { criarIntegracoes } from './conexoes/integracoes.ts'
import { criarConquistas } from './conquistas/colecao.ts'
import type { Pecas as DasContas } from './contas/pecas.ts'
import { criarFluxos } from './fluxos.ts'
import { criarJogos } from './jogos/registros.ts'
import { criarPlanos } from './loja/planos.ts'
import { criarRiot } from './lol/riot.ts'
import { criarGatil } from './mascote/gatil.ts'
import { criarPessoas } from './pessoas.ts'
import { criarPerfis } from './presenca/perfil.ts'
import { criarPresenca } from './presenca/presentes.ts'
import { criarVitrine } from './presenca/vitrine.ts'
import { criarSalas } from './salas.ts'
import { criarSelos } from './selos/escolhas.ts'
import { criarDireitos } from './servidores/direitos.ts'
import { criarMembros } from './servidores/membros.ts'
import { criarSockets } from './sockets.ts'
import { criarTv } from './tv/index.ts'

/** What the areas that need an account share. */
export function criarPecas(banco: Banco, { sessoes, ingressos }: DasContas, midia: () => Promise<ServidorDeMidia>) {
  const fluxos = criarFluxos(sessoes)
  const direitos = criarDireitos(banco)
  // Needs `direitos`, and is itself needed by `mensagens`: a constant used above its own line
  // would throw when this runs.
  const salas = criarSalas(banco, direitos)
  const mensagens = criarMensagens(banco, salas, fluxos)
  const pessoas = criarPessoas(banco)
  const perfis = criarPerfis(banco)
  const jogos = criarJogos(banco)
  const conquistas = criarConquistas(banco, jogos)
  // Takes the same `jogos` that `conquistas` was built on, so both work from one source of game
  // records.
  const selos = criarSelos(banco, jogos, conquistas)
  const planos = criarPlanos(banco)
  const sockets = criarSockets(ingressos)
  // A part made right inside the record is one that no other part receives. When another part
  // comes to need it, it has to become a constant above, or there would be two instances.
  return {
    banco,
    sessoes,
    fluxos,
    direitos,
    salas,
    mensagens,
    perfis,
    pessoas,
    jogos,
    planos,
    conquistas,
    selos,
    membros: criarMembros(banco, direitos, fluxos, mensagens, pessoas),
    arquivos: criarArquivos(banco),
    gatil: criarGatil(banco, salas, mensagens),
    integracoes: criarIntegracoes(),
    lacos: criarLacos(banco),
    presenca: criarPresenca(banco, fluxos, salas, perfis, criarVitrine(jogos, planos, conquistas, selos)),
    midia: criarMidia(midia),
    riot: criarRiot(banco),
    sockets,
    tv: criarTv(sockets, salas),
  }
}

/**
 * Follows the record by itself: a part added there is known wherever `Pecas` is taken.
 */
export type Pecas = ReturnType<typeof criarPecas>
