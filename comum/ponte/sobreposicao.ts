import type {
  EstadoDaSobreposicao,
  MudancaDaSobreposicao,
  PrefsComNativo,
  QuadroDaSobreposicao,
} from '../tipos/sobreposicao.ts'
import { evento, mensagem, pedido } from './linhas.ts'

/** The call drawn over the game: the main page's side, then the overlay page's. */
export const sobreposicao = {
  estado: mensagem<[EstadoDaSobreposicao | null]>('overlay:estado'),
  prefs: pedido<[], PrefsComNativo>('overlay:prefs'),
  jogos: pedido<[], never[]>('overlay:jogos'),
  conectar: pedido<[pid: number], { ok: false; erro: string }>('overlay:conectar'),
  mudar: pedido<[mudanca?: MudancaDaSobreposicao], PrefsComNativo>('overlay:mudar'),
  posicionar: pedido<[ligar: boolean], void>('overlay:posicionar'),
  onEditando: evento<[boolean]>('overlay:editando'),

  onEstado: evento<[QuadroDaSobreposicao]>('overlay:estado', 'overlay'),
  tamanho: mensagem<[altura: number]>('overlay:tamanho', 'overlay'),
  concluir: mensagem<[]>('overlay:concluir', 'overlay'),
}
