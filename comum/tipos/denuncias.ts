// Reports, and the two queues of the platform's staff.
import * as v from 'valibot'
import {
  cheio,
  contagem,
  listaDe,
  marca,
  momento,
  nome,
  nomeCheio,
  palavra,
  palavraAte,
  sim,
  talvez,
  textoAte,
} from '../limpeza.ts'
import { MAIOR_NOME_DE_ANEXO, MAIOR_TEXTO } from './mensagens.ts'
import { MAIOR_APRESENTACAO } from './servidores.ts'

export const MAIORES_DETALHES = 1000
/** Of the reason recorded with a decision: the least in code points, the most in UTF-16 units. */
export const MENOR_MOTIVO = 10
export const MAIOR_MOTIVO = 500

export const COMUNS = new Map([
  ['assedio', 'Assédio ou perseguição'],
  ['odio', 'Discurso de ódio'],
  ['violencia', 'Ameaça ou violência'],
  ['golpe', 'Golpe ou roubo de conta'],
  ['spam', 'Spam'],
  ['impersonacao', 'Se passando por outra pessoa'],
  ['menor_de_13', 'Parece ter menos de 13 anos'],
  ['outro', 'Outra coisa'],
])

/** These go ahead in the queue. */
export const GRAVES = new Map([
  ['conteudo_sexual_menor', 'Conteúdo sexual com menor de idade'],
  ['intimo_nao_consentido', 'Nudez ou intimidade sem consentimento'],
  ['autolesao', 'Alguém em risco de se machucar'],
  ['conteudo_ilegal', 'Outro conteúdo ilegal'],
])

export const URGENTES = new Set(['conteudo_sexual_menor', 'intimo_nao_consentido', 'autolesao'])

/** Urgent for the sake of the person reported, who did nothing wrong. */
export const EM_RISCO = 'autolesao'

/** The reason whose evidence goes to the authorities, and is shown to nobody. */
export const PARA_AUTORIDADES = 'conteudo_sexual_menor'

export const motivoBasta = (motivo: string): boolean => [...motivo.trim()].length >= MENOR_MOTIVO

/** Nothing of a message's content is sent: the service takes its own copy. */
export interface FormaDeDenuncia {
  alvo: 'message' | 'user'
  id: string
  sala?: string
  motivo: string
  detalhes: string
}

export interface DecisaoDeDenuncia {
  decisao: 'improcedente' | 'procedente' | 'encaminhada'
  motivo: string
  apagar: boolean
  suspender: boolean
}

const conta = talvez(v.object({ etiqueta: talvez(nomeCheio), nome: talvez(nomeCheio) }))

const mensagem = v.object({
  enviadaEm: v.fallback(momento, 0),
  editadaEm: talvez(momento),
  encaminhada: marca,
  texto: textoAte(MAIOR_TEXTO),
  gif: talvez(v.object({ name: talvez(nomeCheio), title: talvez(nomeCheio) })),
  autor: conta,
  anexo: talvez(v.object({ exibir: sim, mime: palavra, nome: textoAte(MAIOR_NOME_DE_ANEXO) })),
})

const denuncia = v.object({
  id: cheio,
  /** 0 is the most urgent, 3 the least. */
  prioridade: v.fallback(v.picklist([0, 1, 2, 3]), 2),
  motivoTexto: palavra,
  categoria: palavra,
  alvo: palavra,
  alvoConta: conta,
  denunciante: conta,
  criadaEm: v.fallback(momento, 0),
  /** How many other people reported the same. */
  outras: contagem,
  privada: marca,
  servidor: talvez(v.object({ nome: talvez(nomeCheio) })),
  mensagem: talvez(mensagem),
  detalhes: palavraAte(MAIORES_DETALHES),
})

const pedido = v.object({
  id: cheio,
  servidor: v.object({ id: cheio, nome, dono: nome, descricao: palavraAte(MAIOR_APRESENTACAO), iconeId: palavra }),
  pedidoEm: v.fallback(momento, 0),
  /** "apelacao" after a revocation. */
  tipo: palavra,
  criterios: v.fallback(listaDe(v.object({ id: cheio, ok: sim, texto: palavra })), []),
})

export type MensagemDenunciada = v.InferOutput<typeof mensagem>
export type Denuncia = v.InferOutput<typeof denuncia>
export type PedidoDeVerificacao = v.InferOutput<typeof pedido>

export const filaDeDenuncias = v.object({ denuncias: listaDe(denuncia) })
export const filaDePedidos = v.object({ pedidos: listaDe(pedido) })
