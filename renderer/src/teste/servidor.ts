import { expect } from 'vitest'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import type { Catalogo, MembrosDoServidor, Permissao, Servidor } from '#comum/tipos/servidores.ts'
import type { Api } from '../lib/api/index.ts'
import { useNavegacao } from '../lib/navegacao/useNavegacao.ts'
import { atualizarPresenca } from '../lib/presenca/useMembros.ts'
import { useMembrosDoServidor } from '../lib/presenca/useMembrosDoServidor.ts'
import { useCommunity } from '../lib/servidores/useCommunity.ts'
import { escopoDeTeste } from './tela.tsx'

export interface Cena extends Partial<MembrosDoServidor> {
  servidor?: Partial<Servidor>
  permissions?: Permissao[]
  channels?: Catalogo['channels']
  /** Everybody whom presence lists; all are members unless `membros` says otherwise. */
  users?: PresenceUser[]
}

/** Ana's main screen with the server "clube" open and loaded. `mudar` changes what the service holds, and tells her. */
export async function noServidor(inicial: Cena, api: Partial<Api> = {}) {
  let cena = inicial
  let avisar = () => {}
  const escopo = escopoDeTeste({
    servidores: async () => ({
      servidores: [{ id: 'clube', nome: 'Clube', oficial: false, souDono: false, ...cena.servidor }],
      equipe: false,
    }),
    channelCatalog: async () => ({ channels: cena.channels ?? [], permissions: cena.permissions ?? [] }),
    membrosServidor: async () => {
      const { users = [], membros = users.map(({ name }) => name), cargos = [], cargosDe = {}, mascote = null } = cena
      return { membros, cargos, cargosDe, mascote }
    },
    heartbeat: async () => ({}),
    presence: async () => ({ users: cena.users ?? [] }),
    subscribeChannels(ouvir) {
      avisar = () => ouvir({ t: 'catalog:changed' })
      return () => {}
    },
    ...api,
  })
  escopo.ler(useNavegacao).abrirServidor('clube')
  await expect
    .poll(() => escopo.ler(useCommunity).ready && escopo.ler(useMembrosDoServidor).membrosDoServidor)
    .toBeTruthy()

  function mudar(mudanca: Cena) {
    cena = { ...cena, ...mudanca }
    avisar()
    atualizarPresenca()
  }
  return { escopo, mudar }
}
