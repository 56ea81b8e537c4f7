import type { Cargo, MembrosDoServidor } from '../../../../comum/tipos/servidores.ts'
import { definirStore } from '../estado/escopo.ts'
import { repetir } from '../estado/gatilhos.ts'
import { igual } from '../estado/igual.ts'
import type { Membro } from '../presenca/membros.ts'
import { useMembros } from '../presenca/useMembros.ts'
import { useCommunity } from './useCommunity.ts'

const RECARGA_MS = 60_000

/** Picks a server's members and gives them their roles; who is unchanged stays the same object. */
function criarRecorte(
  { membros: contas, cargos = [], cargosDe = {} }: MembrosDoServidor,
  feitos: WeakMap<Membro, Membro>,
) {
  const porId = new Map(cargos.map((cargo) => [cargo.id, cargo]))
  const rolesDe = new Map<string, Cargo[]>(
    contas.map((conta) => [conta, (cargosDe[conta] ?? []).flatMap((id) => porId.get(id) ?? [])]),
  )
  return (membros: readonly Membro[]) =>
    membros.flatMap((membro) => {
      const roles = rolesDe.get(membro.name)
      if (!roles) return []
      const antes = feitos.get(membro)
      if (antes && igual(antes.roles, roles)) return antes
      const novo = { ...membro, roles }
      feitos.set(membro, novo)
      return novo
    })
}

/** Who belongs to the open server. Until that is known, `membrosDaTela` is everybody. */
export const useMembrosDoServidor = definirStore(
  { membrosDoServidor: null as MembrosDoServidor | null, membrosDaTela: [] as readonly Membro[] },
  ({ set, get, escopo }) => {
    const feitos = new WeakMap<Membro, Membro>()
    let recortar: ReturnType<typeof criarRecorte> | undefined
    let ultimo = 0

    function mostrar(membrosDoServidor = get().membrosDoServidor) {
      const { membros } = escopo.ler(useMembros)
      const antes = get().membrosDaTela
      const agora = recortar?.(membros) ?? membros
      const mesmos = agora.length === antes.length && agora.every((membro, i) => membro === antes[i])
      set({ membrosDoServidor, membrosDaTela: mesmos ? antes : agora })
    }

    async function recarregar() {
      const este = ++ultimo
      const { server } = escopo.ler(useCommunity)
      const resposta = server && (await escopo.api.membrosServidor(server).catch(() => null))
      if (!resposta || !Array.isArray(resposta.membros)) return
      if (este !== ultimo || igual(resposta, get().membrosDoServidor)) return
      recortar = criarRecorte(resposta, feitos)
      mostrar(resposta)
    }

    escopo.observar(
      (ler) => ler(useCommunity).server,
      () => {
        recortar = undefined
        mostrar(null)
      },
    )
    escopo.observar(
      (ler) => [ler(useCommunity).server, ler(useCommunity).versao],
      () => {
        recarregar()
        return repetir(recarregar, RECARGA_MS)
      },
    )
    escopo.observar(
      (ler) => ler(useMembros).membros,
      () => mostrar(),
    )
    return { recarregar }
  },
)
