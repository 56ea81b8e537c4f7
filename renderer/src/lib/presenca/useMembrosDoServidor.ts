import type { Cargo, MembrosDoServidor } from '#comum/tipos/servidores.ts'
import { noCompasso } from '../estado/compasso.ts'
import { definirStore } from '../estado/escopo.ts'
import { igual } from '../estado/igual.ts'
import { useCommunity } from '../servidores/useCommunity.ts'
import { type MembroMascote, membroDoMascote } from './mascote.ts'
import type { Membro } from './membros.ts'
import { useMembros } from './useMembros.ts'

const RECARGA_MS = 60_000

type CargosPorConta = ReadonlyMap<string, readonly Cargo[]>

/** Each member's roles; a list that says what it said before stays the same one. */
function cargosPorConta({ membros, cargos, cargosDe }: MembrosDoServidor, antes: CargosPorConta | undefined) {
  const porId = new Map(cargos.map((cargo) => [cargo.id, cargo]))
  return new Map(
    membros.map((conta) => {
      const roles = (cargosDe[conta] ?? []).flatMap((id) => porId.get(id) ?? [])
      const deAntes = antes?.get(conta)
      return [conta, deAntes && igual(deAntes, roles) ? deAntes : roles]
    }),
  )
}

/** Picks a server's members and gives them their roles; who is unchanged stays the same object. */
function criarRecorte() {
  const feitos = new WeakMap<Membro, Membro>()
  return (todos: readonly Membro[], rolesDe: CargosPorConta) => {
    const membros: Membro[] = []
    for (const membro of todos) {
      const roles = rolesDe.get(membro.name)
      if (!roles) continue
      let feito = feitos.get(membro)
      if (feito?.roles !== roles) {
        feito = { ...membro, roles }
        feitos.set(membro, feito)
      }
      membros.push(feito)
    }
    return membros
  }
}

/** Who belongs to the open server. Until that is known, `membrosDaTela` is everybody. */
export const useMembrosDoServidor = definirStore(
  {
    membrosDoServidor: null as MembrosDoServidor | null,
    membrosDaTela: [] as readonly Membro[],
    mascoteMembro: null as MembroMascote | null,
  },
  ({ set, get, escopo }) => {
    const recortar = criarRecorte()
    let rolesDe: CargosPorConta | undefined
    let ultimo = 0

    function mostrar(membrosDoServidor = get().membrosDoServidor) {
      const { membros } = escopo.ler(useMembros)
      const antes = get().membrosDaTela
      const agora = rolesDe ? recortar(membros, rolesDe) : membros
      const mesmos = agora.length === antes.length && agora.every((membro, i) => membro === antes[i])
      set({ membrosDoServidor, membrosDaTela: mesmos ? antes : agora })
    }

    async function recarregar() {
      const este = ++ultimo
      const { server } = escopo.ler(useCommunity)
      const resposta = server && (await escopo.api.membrosServidor(server).catch(() => null))
      if (!resposta || este !== ultimo || igual(resposta, get().membrosDoServidor)) return
      rolesDe = cargosPorConta(resposta, rolesDe)
      set({ mascoteMembro: membroDoMascote(resposta.mascote) })
      mostrar(resposta)
    }

    escopo.observar(
      (ler) => ler(useCommunity).server,
      () => {
        rolesDe = undefined
        set({ mascoteMembro: null })
        mostrar(null)
      },
    )
    escopo.observar(
      (ler) => [ler(useCommunity).server, ler(useCommunity).versao],
      () => {
        recarregar()
        return noCompasso(recarregar, RECARGA_MS)
      },
    )
    escopo.observar(
      (ler) => ler(useMembros).membros,
      () => mostrar(),
    )
    return { recarregar }
  },
)
