import * as v from 'valibot'
import {
  type CargoCompleto,
  type CargosDoServidor,
  cargoCompleto,
  cargosDoServidor,
  type FormaDeCargo,
} from '#comum/tipos/gestao.ts'
import { type Canal, type Catalogo, canal, catalogo, OFICIAL } from '#comum/tipos/servidores.ts'
import { consulta, rota, texto } from '../operacoes.ts'

/** Channels and roles say which server they mean, unless it is the official one. */
export const comServidor = (path: string, server?: string): string =>
  consulta(path, { server: server === OFICIAL ? undefined : server })

type Alvo = Pick<Canal, 'id' | 'kind'>

const umCanal = v.object({ channel: canal })
const umCargo = v.object({ role: cargoCompleto })

const DE_CANAIS = 'Não consegui carregar os canais e cargos. Tente novamente.'

export const canais = {
  channelCatalog: texto<[server?: string], Catalogo>(['GET', (server) => comServidor('/channels', server)], DE_CANAIS, {
    repetida: true,
    forma: catalogo,
  }),
  createChannel: texto<[body: { kind: string; name: string }, server?: string], { channel: Canal }>(
    ['POST', (_, server) => comServidor('/channels', server)],
    DE_CANAIS,
    {
      corpo: ({ kind, name }, server) => ({ kind, name, server: server === OFICIAL ? undefined : server }),
      forma: umCanal,
    },
  ),
  renameChannel: texto<[channel: Alvo, name: string, server?: string], { channel: Canal }>(
    ['PATCH', ({ kind, id }, _, server) => comServidor(rota`/channels/${kind}/${id}`, server)],
    DE_CANAIS,
    { corpo: (_, name) => ({ name }), forma: umCanal },
  ),
  deleteChannel: texto<[channel: Alvo, server?: string]>(
    ['DELETE', ({ kind, id }, server) => comServidor(rota`/channels/${kind}/${id}`, server)],
    DE_CANAIS,
  ),
  trancarVoz: texto<[id: string, trancado: boolean, server?: string]>(
    ['POST', (id, _, server) => comServidor(rota`/channels/voice/${id}/trancar`, server)],
    DE_CANAIS,
    { corpo: (_, trancado) => ({ trancado }) },
  ),
  serverRoles: texto<[server?: string], CargosDoServidor>(
    ['GET', (server) => comServidor('/roles', server)],
    DE_CANAIS,
    { forma: cargosDoServidor },
  ),
  createRole: texto<[body: FormaDeCargo, server?: string], { role: CargoCompleto }>(
    ['POST', (_, server) => comServidor('/roles', server)],
    DE_CANAIS,
    { corpo: (body) => body, forma: umCargo },
  ),
  changeRole: texto<[id: string, body: FormaDeCargo, server?: string], { role: CargoCompleto }>(
    ['PATCH', (id, _, server) => comServidor(rota`/roles/${id}`, server)],
    DE_CANAIS,
    { corpo: (_, body) => body, forma: umCargo },
  ),
  deleteRole: texto<[id: string, server?: string]>(
    ['DELETE', (id, server) => comServidor(rota`/roles/${id}`, server)],
    DE_CANAIS,
  ),
  assignRoles: texto<[id: string, roles: string[], server?: string]>(
    ['PUT', (id, _, server) => comServidor(rota`/roles/members/${id}`, server)],
    DE_CANAIS,
    { corpo: (_, roles) => ({ roles }) },
  ),
}
