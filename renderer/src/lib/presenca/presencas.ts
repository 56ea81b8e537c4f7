import type { Presenca } from '#comum/tipos/configuracao.ts'

/** What the user may say of themselves, in the order offered. */
export const PRESENCAS: readonly { id: Presenca; nome: string; descricao: string }[] = [
  { id: 'disponivel', nome: 'Disponível', descricao: 'Do jeito que você sempre esteve.' },
  { id: 'ausente', nome: 'Ausente', descricao: 'Você está aqui, mas não está olhando.' },
  { id: 'ocupado', nome: 'Não perturbar', descricao: 'Nada toca: mensagem, ligação, nenhum aviso.' },
  { id: 'dormindo', nome: 'Dormindo', descricao: 'Boa noite. Também fica sem nenhum som de aviso.' },
]

const porId = new Map<string | undefined, (typeof PRESENCAS)[number]>(PRESENCAS.map((linha) => [linha.id, linha]))

/** A presence that this version doesn't know counts as available. */
export const presencaMostrada = (id: string | undefined): Presenca | 'offline' =>
  id === 'offline' ? id : (porId.get(id)?.id ?? 'disponivel')

export const nomeDaPresenca = (id: string | undefined): string => porId.get(presencaMostrada(id))?.nome ?? 'Offline'
