import { IMAGENS_DA_STEAM } from '#comum/enderecos.ts'
import type { DadosDeAtividade, Sugerido } from '#comum/tipos/atividade.ts'
import { JOGOS_DA_STEAM, type JogoDaSteam } from '../../fora/steam/catalogo.ts'
import type { RegistrosDeJogo } from '../jogos/registros.ts'
import { relogio } from '../relogio.ts'
import { DIA_MS } from './hoje.ts'

const GENEROS_PREFERIDOS = 3
const LARGADO_APOS_DIAS = 30

const imagem = (appid: number, qual: 'header' | 'icon') => `${IMAGENS_DA_STEAM}/steam/apps/${appid}/${qual}.jpg`

const sugerir = ({ appid, nome, generos, preco }: JogoDaSteam): Sugerido => ({
  appid,
  nome,
  generos,
  capa: imagem(appid, 'header'),
  gratis: !preco,
  preco: preco || undefined,
})

/** What the library says of somebody's taste, and what it suggests on a day. */
export function daSteam(
  { steamName, biblioteca = [] }: RegistrosDeJogo,
  dia: string,
): Pick<DadosDeAtividade, 'steam' | 'gosto' | 'sugestao' | 'largado'> {
  const tem = (steamName && biblioteca !== 'privada' ? biblioteca : []).flatMap((tempo) =>
    JOGOS_DA_STEAM.filter(({ appid }) => appid === tempo.appid).map((jogo) => ({ ...jogo, ...tempo })),
  )
  const jogados = tem.filter(({ horas }) => horas > 0).sort((a, b) => b.horas - a.horas)

  const horasPorGenero = new Map<string, number>()
  for (const { generos, horas } of jogados) {
    for (const genero of generos) horasPorGenero.set(genero, (horasPorGenero.get(genero) ?? 0) + horas)
  }
  const gosto = Array.from(horasPorGenero, ([genero, horas]) => ({ genero, horas })).sort((a, b) => b.horas - a.horas)

  const doDia = <T>(itens: T[]) => itens[(Date.parse(dia) / DIA_MS) % itens.length]
  const generos = gosto.slice(0, GENEROS_PREFERIDOS).map(({ genero }) => genero)
  const genero = doDia(generos)
  const doGenero = (jogos: JogoDaSteam[]) =>
    doDia(jogos.filter((jogo) => jogo.generos.includes(genero ?? '')).map(sugerir))
  const parados = jogados.map(({ nome, ultimaVez = relogio.agora() }) => ({
    jogo: nome,
    dias: Math.floor((relogio.agora() - ultimaVez) / DIA_MS),
  }))

  return {
    steam: {
      vinculada: Boolean(steamName),
      privado: biblioteca === 'privada',
      recentes: jogados
        .filter(({ horasRecentes }) => horasRecentes > 0)
        .map(({ appid, nome, horas, horasRecentes }) => ({ appid, nome, horas, horasNaSemana: horasRecentes })),
      topo: jogados.map(({ appid, nome, horas, ultimaVez }) => ({
        appid,
        nome,
        horas,
        ultimaVez,
        icone: imagem(appid, 'icon'),
      })),
    },
    gosto,
    sugestao: {
      genero,
      generos,
      daBiblioteca: doGenero(tem.filter(({ horas }) => !horas)),
      deFora: doGenero(JOGOS_DA_STEAM.filter(({ appid }) => !tem.some((meu) => meu.appid === appid))),
    },
    largado: parados.find(({ dias }) => dias >= LARGADO_APOS_DIAS),
  }
}
