import type { CargoCompleto, CargosDoServidor, FormaDeCargo } from '#comum/tipos/gestao.ts'
import { type Canal, type Catalogo, OFICIAL } from '#comum/tipos/servidores.ts'
import { consulta, rota } from '../operacoes.ts'
import { pedir } from './pedir.ts'

/** Channels and roles say which server they mean, unless it is the official one. */
export const comServidor = (path: string, server?: string): string =>
  consulta(path, { server: server === OFICIAL ? undefined : server })

type Alvo = Pick<Canal, 'id' | 'kind'>

const DE_CANAIS = 'Não consegui carregar os canais e cargos. Tente novamente.'

export const canais = {
  channelCatalog: pedir<[server?: string], Catalogo>(['GET', (server) => comServidor('/channels', server)], DE_CANAIS),
  createChannel: pedir<[body: { kind: string; name: string }, server?: string], { channel: Canal }>(
    ['POST', (_, server) => comServidor('/channels', server)],
    DE_CANAIS,
    ({ kind, name }, server) => ({ kind, name, server: server === OFICIAL ? undefined : server }),
  ),
  renameChannel: pedir<[channel: Alvo, name: string, server?: string], { channel: Canal }>(
    ['PATCH', ({ kind, id }, _, server) => comServidor(rota`/channels/${kind}/${id}`, server)],
    DE_CANAIS,
    (_, name) => ({ name }),
  ),
  deleteChannel: pedir<[channel: Alvo, server?: string]>(
    ['DELETE', ({ kind, id }, server) => comServidor(rota`/channels/${kind}/${id}`, server)],
    DE_CANAIS,
  ),
  trancarVoz: pedir<[id: string, trancado: boolean, server?: string]>(
    ['POST', (id, _, server) => comServidor(rota`/channels/voice/${id}/trancar`, server)],
    DE_CANAIS,
    (_, trancado) => ({ trancado }),
  ),
  serverRoles: pedir<[server?: string], CargosDoServidor>(
    ['GET', (server) => comServidor('/roles', server)],
    DE_CANAIS,
  ),
  createRole: pedir<[body: FormaDeCargo, server?: string], { role: CargoCompleto }>(
    ['POST', (_, server) => comServidor('/roles', server)],
    DE_CANAIS,
    (body) => body,
  ),
  changeRole: pedir<[id: string, body: FormaDeCargo, server?: string], { role: CargoCompleto }>(
    ['PATCH', (id, _, server) => comServidor(rota`/roles/${id}`, server)],
    DE_CANAIS,
    (_, body) => body,
  ),
  deleteRole: pedir<[id: string, server?: string]>(
    ['DELETE', (id, server) => comServidor(rota`/roles/${id}`, server)],
    DE_CANAIS,
  ),
  assignRoles: pedir<[id: string, roles: string[], server?: string]>(
    ['PUT', (id, _, server) => comServidor(rota`/roles/members/${id}`, server)],
    DE_CANAIS,
    (_, roles) => ({ roles }),
  ),
}
