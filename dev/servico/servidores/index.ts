import { Hono } from 'hono'
import type { Pecas } from '../pecas.ts'
import { rotasDeCanais } from './canais.ts'
import { rotasDeCargos } from './cargos.ts'
import { rotasDeConvites } from './convites.ts'
import { rotasDeDescoberta } from './descobrir.ts'
import { rotasDeExpulsao } from './expulsao.ts'
import { rotasDePerfil } from './perfil.ts'
import { rotasDeServidores } from './servidores.ts'
import { rotasDeVerificacao } from './verificacao.ts'

/** Servers with their channels, roles, members, and the ways in and out. */
export const rotasDosServidores = (pecas: Pecas) =>
  new Hono()
    .get('/channels/events', (c) => pecas.fluxos.abrir(c, 'canais'))
    .route('/', rotasDeServidores(pecas))
    .route('/', rotasDePerfil(pecas))
    .route('/', rotasDeCanais(pecas))
    .route('/', rotasDeCargos(pecas))
    .route('/', rotasDeConvites(pecas))
    .route('/', rotasDeDescoberta(pecas))
    .route('/', rotasDeExpulsao(pecas))
    .route('/', rotasDeVerificacao(pecas))
