// What the service knows of the user's own days and of their Steam library.
import * as v from 'valibot'
import {
  cheio,
  contagem,
  finito,
  listaOuVazia,
  momento,
  nome,
  nomeCheio,
  palavra,
  sim,
  talvez,
  texto,
} from '../limpeza.ts'

const hoje = v.object({
  /** Every list has its largest entry first. */
  voz: v.fallback(
    v.object({ minutos: contagem, canais: listaOuVazia(v.object({ canal: cheio, minutos: contagem })) }),
    {
      minutos: 0,
      canais: [],
    },
  ),
  jogos: listaOuVazia(v.object({ jogo: nomeCheio, minutos: contagem })),
  mensagens: v.fallback(v.object({ servidor: contagem, privado: contagem }), { servidor: 0, privado: 0 }),
  lol: talvez(
    v.object({ partidas: contagem, vitorias: contagem, melhor: talvez(v.object({ campeao: cheio, kda: palavra })) }),
  ),
  /** The people in calls with the user. */
  com: listaOuVazia(v.object({ quem: cheio, nome, minutos: contagem })),
  /** The user's usual minutes in calls. */
  normal: talvez(v.object({ vozPorDia: contagem })),
  /** The day was counted up to here. */
  ate: v.fallback(momento, () => Date.now()),
})
export type Hoje = v.InferOutput<typeof hoje>

const trecho = v.object({
  /** "voz" for a call, "jogo" for a game. */
  tipo: cheio,
  /** The channel's id, or the game's name. */
  valor: cheio,
  minutos: contagem,
  em: momento,
  /** Absent while it goes on. */
  ate: talvez(momento),
})
export type Trecho = v.InferOutput<typeof trecho>

const daSteam = { appid: talvez(finito), nome: nomeCheio }

const sugerido = v.object({ ...daSteam, capa: texto, generos: listaOuVazia(cheio), gratis: sim, preco: texto })
export type Sugerido = v.InferOutput<typeof sugerido>

const steam = v.object({
  vinculada: sim,
  /** Steam hides the account's games. */
  privado: sim,
  /** `horasNaSemana` covers two weeks. */
  recentes: listaOuVazia(v.object({ ...daSteam, horasNaSemana: contagem, horas: contagem })),
  topo: listaOuVazia(v.object({ ...daSteam, horas: contagem, icone: texto, ultimaVez: talvez(momento) })),
})

export const dadosDeAtividade = v.object({
  hoje: talvez(hoje),
  /** The day that the suggestion is for. */
  dia: talvez(v.pipe(v.string(), v.isoDate())),
  sugestao: talvez(
    v.object({
      /** Owned and never played. */
      daBiblioteca: talvez(sugerido),
      deFora: talvez(sugerido),
      genero: texto,
      generos: listaOuVazia(cheio),
    }),
  ),
  /** A game that hasn't been opened for long. */
  largado: talvez(v.object({ jogo: nomeCheio, dias: contagem })),
  steam: v.fallback(steam, { vinculada: false, privado: false, recentes: [], topo: [] }),
  gosto: listaOuVazia(v.object({ genero: cheio, horas: contagem })),
  murel: listaOuVazia(trecho),
})
export type DadosDeAtividade = v.InferOutput<typeof dadosDeAtividade>
