import { campo, listaDe } from '#comum/limpeza.ts'
import { type Nota, nota } from '#comum/tipos/novidades.ts'
import { fixo, rota, texto, vazio } from './operacoes.ts'

const QUINZE_S = 15_000

export const novidades = {
  marcarNovidadesVistas: fixo<[versao: string]>(
    'PUT /novidades/vista',
    'Não consegui marcar as novidades como vistas.',
    { corpo: (versao) => ({ versao }), espera: QUINZE_S },
  ),
  novidadesEquipe: texto<[], Nota[]>('GET /platform/novidades', 'Não consegui carregar os rascunhos.', {
    fresco: true,
    espera: QUINZE_S,
    forma: campo('notas', listaDe(nota)),
  }),
  publicarNovidade: texto<[versao: string]>(
    ['POST', (versao) => rota`/platform/novidades/${versao}/publicar`],
    'Não consegui publicar.',
    { corpo: vazio, espera: QUINZE_S },
  ),
}
