/*
 * Valibot checks for the record that an owner sends, with Portuguese messages meant for people,
 * plus the default record and the command words. `formaDoMascote` is built from the smaller shapes
 * above it, which trim texts before they are stored. Keywords are compared through `simples`, both
 * against the commands and against each other, while the stored keyword keeps its accents and
 * case.
 */
import * as v from 'valibot'
import { CORES, ehGato } from '#comum/mascote/gatos.ts'
import { LIMITES, type Mascote } from '#comum/mascote/registro.ts'
import { ehVoz } from '#comum/mascote/vozes.ts'

/** What every pet answers without being taught. */
export const COMANDOS = ['ajuda', 'carinho', 'petisco', 'mascote'] as const
export type Comando = (typeof COMANDOS)[number]

/**
 * The comparison is exact, so callers pass the word through `simples` first: `Ajuda` is no
 * command, `ajuda` is.
 */
export const ehComando = (palavra: string): palavra is Comando => COMANDOS.some((comando) => comando === palavra)

/** Keywords that differ only in case or accents are the same. */
export const simples = (texto: string): string => texto.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()

export const PADRAO: Mascote = {
  nome: 'Gato da Tolva',
  gato: 'noite',
  cor: CORES[0],
  boasVindas: { ligada: true, texto: 'Miau, {nome}! Agora somos {membros} em {servidor}.', canal: null },
  respostas: [],
  avisosDeVoz: {
    ligado: false,
    voz: 'gotico',
    lista: [{ hora: '22:00', texto: 'Boa noite, {nomes}. São {hora}: bebam água.' }],
  },
}

/**
 * Trimming comes first, so outer spaces don't count towards the limit. An empty text passes; a
 * field that needs words adds its own check.
 */
const ate = (limite: number, oQue: string) =>
  v.pipe(v.string(), v.trim(), v.maxLength(limite, `${oQue} tem até ${limite} caracteres.`))

/**
 * `!Ajuda` loses its `!`, becomes `ajuda` in `simples` and is refused as a command; a lone `!`
 * leaves nothing and counts as missing.
 */
const resposta = v.pipe(
  v.strictObject({
    gatilho: v.pipe(
      ate(LIMITES.gatilho, 'A palavra-chave'),
      v.transform((palavra) => palavra.replace(/^[!\s]+/, '')),
    ),
    resposta: ate(LIMITES.resposta, 'A resposta'),
  }),
  v.check(({ gatilho }) => Boolean(simples(gatilho)), 'Falta a palavra-chave de uma resposta.'),
  v.check(
    ({ resposta }) => Boolean(resposta),
    ({ input }) => `Falta o que ele responde a !${input.gatilho}.`,
  ),
  v.check(
    ({ gatilho }) => !ehComando(simples(gatilho)),
    ({ input }) => `!${input.gatilho} já é um comando do mascote. Escolha outra palavra.`,
  ),
)

/**
 * Finds the later one of a pair, as `OLA` after `olá`, so the message names the entry that comes
 * second.
 */
const repetida = (respostas: readonly { gatilho: string }[]) =>
  respostas.find(({ gatilho }, i) => respostas.slice(0, i).some((outra) => simples(outra.gatilho) === simples(gatilho)))

/**
 * Hours need two digits: `09:30` passes, `9:30` and `24:00` don't.
 */
const aviso = v.strictObject({
  hora: v.pipe(v.string(), v.regex(/^([01]\d|2[0-3]):[0-5]\d$/, 'Escolha o horário de cada aviso.')),
  texto: v.pipe(ate(LIMITES.aviso, 'O aviso'), v.nonEmpty('Escreva o que ele fala em cada aviso.')),
})

/**
 * An empty greeting passes while `ligada` is off, but notices must be valid even with `ligado`
 * off.
 */
export const formaDoMascote = v.strictObject({
  nome: v.pipe(ate(LIMITES.nome, 'O nome'), v.nonEmpty('Dê um nome ao mascote.')),
  gato: v.pipe(v.string(), v.check<string, string>(ehGato, 'Escolha um dos gatos.')),
  cor: v.picklist(CORES, 'Escolha uma das cores.'),
  boasVindas: v.pipe(
    v.strictObject({
      ligada: v.boolean(),
      texto: ate(LIMITES.boasVindas, 'O texto das boas-vindas'),
      canal: v.nullable(v.string()),
    }),
    v.check(({ ligada, texto }) => !ligada || Boolean(texto), 'Escreva as boas-vindas, ou desligue-as.'),
  ),
  respostas: v.pipe(
    v.array(resposta),
    v.maxLength(LIMITES.respostas, `Ele aprende até ${LIMITES.respostas} respostas.`),
    v.check(
      (respostas) => !repetida(respostas),
      ({ input }) => `!${repetida(input)?.gatilho} aparece duas vezes. Cada palavra tem uma resposta só.`,
    ),
  ),
  avisosDeVoz: v.strictObject({
    ligado: v.boolean(),
    voz: v.pipe(v.string(), v.check<string, string>(ehVoz, 'Escolha uma das vozes.')),
    lista: v.pipe(v.array(aviso), v.maxLength(LIMITES.avisos, `Ele dá até ${LIMITES.avisos} avisos por dia.`)),
  }),
})
