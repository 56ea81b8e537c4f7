import { ehRegistro } from '#comum/json.ts'
import { limpar } from '#comum/limpeza.ts'
import { type Nota, type Novidades, novidades } from '#comum/tipos/novidades.ts'
import { definirStore } from '../estado/escopo.ts'
import { repetir } from '../estado/gatilhos.ts'
import { guardado } from '../pagina/guardado.ts'
import { compararVersao } from './versoes.ts'

const RECARGA_MS = 30 * 60_000

const cache = guardado('murel.novidades.v1')

interface Estado extends Novidades {
  atual: Nota | null
  naoLida: boolean
  /** The last try didn't reach the service. */
  offline: boolean
  /** There is something to show, or a try has ended. */
  carregado: boolean
  /** The toast shows once in a sign-in. */
  avisoFechado: boolean
}

const NADA: Estado = {
  notas: [],
  ultimaVista: null,
  hosts: [],
  equipe: false,
  etag: null,
  atual: null,
  naoLida: false,
  offline: false,
  carregado: false,
  avisoFechado: false,
}

/** The cache is the machine's, but what was seen and who is staff are one account's: another's counts as none. */
function lerCache(conta: string): Novidades | null {
  const lido = cache.lerJson()
  return ehRegistro(lido) && lido['conta'] === conta ? limpar(novidades, lido) : null
}

/** The release notes: from the cache at once, from the service at sign-in and every half hour. */
export const useNovidades = definirStore(NADA, ({ set, get, escopo: { api, aoFim, fim } }) => {
  function mostrar(dados: Novidades) {
    const { notas, ultimaVista } = dados
    const [atual = null] = notas
    const naoLida = Boolean(atual && ultimaVista && compararVersao(atual.version, ultimaVista) > 0)
    set({ ...dados, atual, naoLida, carregado: true })
  }

  function guardar({ notas, ultimaVista, hosts, equipe, etag }: Novidades) {
    const dados = { notas, ultimaVista, hosts, equipe, etag }
    cache.gravar(JSON.stringify({ ...dados, conta: api.name }))
    mostrar(dados)
  }

  function marcarVista() {
    const { atual, ultimaVista, naoLida } = get()
    if (!atual || (ultimaVista && !naoLida)) return
    guardar({ ...get(), ultimaVista: atual.version })
    api.marcarNovidadesVistas(atual.version).catch(() => {})
  }

  async function recarregar() {
    const novas = await api.novidades(lerCache(api.name)?.etag ?? undefined).catch(() => null)
    if (fim.aborted) return
    set({ offline: !novas, carregado: true })
    if (!novas || 'naoMudou' in novas) return
    guardar(novas)
    // Who has never seen any notes has missed none.
    if (!novas.ultimaVista) marcarVista()
  }

  const guardadas = lerCache(api.name)
  if (guardadas) mostrar(guardadas)
  recarregar()
  aoFim(repetir(recarregar, RECARGA_MS))

  return { marcarVista, recarregar, fecharAviso: () => set({ avisoFechado: true }) }
})
