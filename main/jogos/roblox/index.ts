import * as v from 'valibot'
import { apisDoRoblox, IMAGENS_DO_ROBLOX } from '#comum/enderecos.ts'
import { limpar, texto } from '#comum/limpeza.ts'
import type { ConviteRoblox, ServidorRoblox } from '#comum/tipos/jogos.ts'
import { lerLogRecente, type ServidorDoLog, servidorNoLog } from './log.ts'

const MAIOR_NOME = 80
/** "[UPDATE] ", with which makers announce news. */
const ETIQUETA = /^\s*\[[^\]]{0,12}\]\s*/u
const UUID = /^[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i

const universoDoLugar = v.object({ universeId: v.union([v.string(), v.number()]) })
const listaDeUm = v.object({ data: v.tuple([v.object({ name: texto, imageUrl: texto })]) })

type Detalhes = Pick<ServidorRoblox, 'nome' | 'icone'>
const SEM_DETALHES: Detalhes = { nome: null, icone: null }

interface Opcoes {
  /** The folder of the client's logs. */
  pasta: string
  /** Rejects on any failure. */
  buscarJson: (url: string) => Promise<unknown>
  agora?: () => number
}

/** Tells which experience and server the user is in, from the log and Roblox's public APIs. */
export function criarRoblox({ pasta, buscarJson, agora = Date.now }: Opcoes) {
  const conhecidos = new Map<string, Detalhes>()

  async function universoDe(placeId: string): Promise<string> {
    const resposta = await buscarJson(`${apisDoRoblox.lugares}/universes/v1/places/${placeId}/universe`)
    return String(limpar(universoDoLugar, resposta)?.universeId ?? '')
  }

  const primeiroDe = async (url: string) => limpar(listaDeUm, await buscarJson(url).catch(() => null))?.data[0]

  async function descrever(universeIds: string): Promise<Detalhes> {
    const doIcone = { universeIds, returnPolicy: 'PlaceHolder', size: '150x150', format: 'Png', isCircular: 'false' }
    const [jogo, icone] = await Promise.all([
      primeiroDe(`${apisDoRoblox.jogos}/v1/games?${new URLSearchParams({ universeIds })}`),
      primeiroDe(`${apisDoRoblox.miniaturas}/v1/games/icons?${new URLSearchParams(doIcone)}`),
    ])
    return {
      nome: jogo?.name?.replace(ETIQUETA, '').trim().slice(0, MAIOR_NOME) || null,
      // With the slash, or a host that only begins like it would pass.
      icone: icone?.imageUrl?.startsWith(`${IMAGENS_DO_ROBLOX}/`) ? icone.imageUrl : null,
    }
  }

  async function detalhesDe({ placeId, universeId }: ServidorDoLog): Promise<Detalhes> {
    const conhecido = conhecidos.get(placeId)
    if (conhecido) return conhecido
    const universo = universeId ?? (await universoDe(placeId).catch(() => null))
    // Not remembered, so that the next reading asks again.
    if (universo === null) return SEM_DETALHES
    const detalhes = universo ? await descrever(universo) : SEM_DETALHES
    conhecidos.set(placeId, detalhes)
    return detalhes
  }

  return {
    async atual(): Promise<ServidorRoblox | null> {
      const servidor = servidorNoLog(await lerLogRecente(pasta, agora()).catch(() => ''))
      if (!servidor) return null
      const { placeId, jobId, privado } = servidor
      return { placeId, jobId: privado ? null : jobId, privado, ...(await detalhesDe(servidor)) }
    },
  }
}

/** The link that opens Roblox on a server. Both ids come from another person, so nothing but ids gets into it. */
export function linkParaEntrar(convite: ConviteRoblox | undefined): string | null {
  const [placeId, jobId] = [String(convite?.placeId), String(convite?.jobId)]
  if (!/^\d{1,20}$/.test(placeId)) return null
  const consulta = new URLSearchParams({ placeId })
  if (UUID.test(jobId)) consulta.set('gameInstanceId', jobId)
  return `roblox://experiences/start?${consulta}`
}
