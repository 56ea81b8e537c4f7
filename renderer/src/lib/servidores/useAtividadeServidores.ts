import { ehRegistro } from '#comum/json.ts'
import type { AtividadeDosServidores } from '#comum/tipos/servidores.ts'
import { definirStore, type Ler } from '../estado/escopo.ts'
import { juntos, naJanela, repetir } from '../estado/gatilhos.ts'
import { acertarRelogio, horaDoServico } from '../estado/horaDoServico.ts'
import { igual } from '../estado/igual.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { guardado } from '../pagina/guardado.ts'

const RECARGA_MS = 15_000

export type Marca = 'mencao' | 'naoLida'

function naTela(ler: Ler): string | null {
  const { privado, servidorAtual } = ler(useNavegacao)
  return privado ? null : servidorAtual
}

function lerVistos(json: unknown): Map<string, number> {
  const pares = Object.entries(ehRegistro(json) ? json : {})
  return new Map(pares.flatMap(([id, quando]) => (typeof quando === 'number' ? [[id, quando] as const] : [])))
}

/** Which servers have something that the user hasn't seen. All times are the service's: a wrong clock here changes nothing. */
export const useAtividadeServidores = definirStore(
  { marcas: {} as Readonly<Record<string, Marca>> },
  ({ set, get, escopo }) => {
    const chave = guardado(`murel.servidoresVistos.${escopo.api.name}`)
    const vistos = lerVistos(chave.lerJson())
    let atividade: AtividadeDosServidores['atividade'] = {}
    /** The window has kept the focus since the server on the screen was last seen. */
    let olhando = false
    /** The open server's seen time from before the user came, until the service has answered. */
    let antesDeEntrar: number | undefined

    const ver = (aberto: string | null) => aberto && vistos.set(aberto, horaDoServico())

    function marcar() {
      chave.gravar(JSON.stringify(Object.fromEntries(vistos)))
      const aberto = naTela(escopo.ler)
      const marcas: Record<string, Marca> = {}
      for (const [id, { ultima, mencao }] of Object.entries(atividade)) {
        const visto = vistos.get(id)
        if (id === aberto || visto === undefined) continue
        if (mencao > visto) marcas[id] = 'mencao'
        else if (ultima > visto) marcas[id] = 'naoLida'
      }
      if (!igual(marcas, get().marcas)) set({ marcas })
    }

    async function perguntar() {
      const pediuEm = Date.now()
      const resposta = await escopo.api.atividadeServidores().catch(() => null)
      if (escopo.fim.aborted) return
      if (!resposta) {
        // Nor has the user seen what is new there.
        olhando = false
        const aberto = naTela(escopo.ler)
        if (aberto && antesDeEntrar !== undefined) vistos.set(aberto, antesDeEntrar)
        return
      }
      antesDeEntrar = undefined
      acertarRelogio(resposta.agora, pediuEm)
      atividade = resposta.atividade
      for (const id of Object.keys(atividade)) if (!vistos.has(id)) vistos.set(id, resposta.agora)
      olhando = document.hasFocus()
      if (olhando) ver(naTela(escopo.ler))
      marcar()
    }

    escopo.observar(naTela, (aberto) => {
      // What came behind another window is new until the user has come back to it, even if only to go elsewhere.
      function deixar() {
        if (olhando) ver(aberto)
        olhando = false
        marcar()
      }
      antesDeEntrar = vistos.get(aberto ?? '')
      ver(aberto)
      olhando = document.hasFocus()
      marcar()
      perguntar()
      return juntos(
        repetir(perguntar, RECARGA_MS),
        naJanela(['focus'], perguntar),
        naJanela(['blur', 'pagehide'], deixar),
        deixar,
      )
    })
    return {}
  },
)
