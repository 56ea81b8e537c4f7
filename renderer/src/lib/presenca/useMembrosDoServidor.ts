import type { Cargo, MembrosDoServidor } from '#comum/tipos/servidores.ts'
import { noCompasso } from '../estado/compasso.ts'
import { definirStore, derivar } from '../estado/escopo.ts'
import { igual } from '../estado/igual.ts'
import { acompanharLista } from '../servidores/acompanharLista.ts'
import { type MembroMascote, membroDoMascote } from './mascote.ts'
import type { Membro } from './membros.ts'
import { useMembros } from './useMembros.ts'

const RECARGA_MS = 60_000

type CargosPorConta = ReadonlyMap<string, readonly Cargo[]>

/** Each member's roles; a list that says what it said before stays the same one. */
function cargosPorConta({ membros, cargos, cargosDe }: MembrosDoServidor, antes: CargosPorConta | null) {
  const porId = new Map(cargos.map((cargo) => [cargo.id, cargo]))
  return new Map(
    membros.map((conta) => {
      const roles = (cargosDe[conta] ?? []).flatMap((id) => porId.get(id) ?? [])
      const deAntes = antes?.get(conta)
      return [conta, deAntes && igual(deAntes, roles) ? deAntes : roles]
    }),
  )
}

/** Picks a server's members and gives them their roles; who is unchanged stays the same object, and so does the list. */
function criarRecorte() {
  const feitos = new WeakMap<Membro, Membro>()
  let antes: readonly Membro[] = []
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
    if (membros.length !== antes.length || membros.some((membro, i) => membro !== antes[i])) antes = membros
    return antes
  }
}

const VAZIO = {
  membrosDoServidor: null as MembrosDoServidor | null,
  rolesDe: null as CargosPorConta | null,
  mascoteMembro: null as MembroMascote | null,
}

/** What the service says of the open server's members. */
const useQuadro = definirStore(VAZIO, ({ set, get, escopo }) => ({
  recortar: criarRecorte(),
  recarregar: acompanharLista(escopo, 'catalog', {
    pedir: (server) => escopo.api.membrosServidor(server),
    esvaziar: () => set(VAZIO),
    receber(membrosDoServidor) {
      if (igual(membrosDoServidor, get().membrosDoServidor)) return
      set({
        membrosDoServidor,
        rolesDe: cargosPorConta(membrosDoServidor, get().rolesDe),
        mascoteMembro: membroDoMascote(membrosDoServidor.mascote),
      })
    },
    gatilhos: (recarregar) => noCompasso(recarregar, RECARGA_MS),
  }),
}))

/** Who belongs to the open server. Until that is known, `membrosDaTela` is everybody. */
export const useMembrosDoServidor = derivar((ler) => {
  const { membros } = ler(useMembros)
  const { membrosDoServidor, rolesDe, mascoteMembro, recortar, recarregar } = ler(useQuadro)
  return {
    membrosDoServidor,
    mascoteMembro,
    membrosDaTela: rolesDe ? recortar(membros, rolesDe) : membros,
    recarregar,
  }
})
