import { campo, cheio, listaDe } from '#comum/limpeza.ts'
import { type Colecao, colecao } from '#comum/tipos/conquistas.ts'
import { type EstadoDosSelos, estadoDosSelos } from '#comum/tipos/selos.ts'
import { calada, fixo, type Resposta, texto } from './operacoes.ts'

export const conquistas = {
  conquistas: fixo<[], Colecao>('GET /conquistas', 'Não consegui carregar as suas conquistas.', {
    fresco: true,
    forma: colecao,
  }),
  /** So that what was just shown doesn't come back on the next visit. */
  conquistasVistas: calada<[ids: string[]]>('POST /conquistas/vistas', { corpo: (ids) => ({ ids }) }),
  conquistasDestaque: fixo<[ids: string[]], string[]>('POST /conquistas/destaque', 'Não consegui salvar o destaque.', {
    corpo: (ids) => ({ ids }),
    forma: campo('destaques', listaDe(cheio)),
  }),
  selos: fixo<[], EstadoDosSelos>('GET /selos', 'Não consegui carregar os seus selos.', {
    fresco: true,
    forma: estadoDosSelos,
  }),
  salvarSelos: texto<[escolha: Resposta]>('PUT /selos', 'Não consegui salvar os seus selos.', {
    corpo: (escolha) => escolha,
  }),
}
