import { Hono } from 'hono'
import * as v from 'valibot'
import type { DadosDeAtividade, Trecho } from '#comum/tipos/atividade.ts'
import type { Pecas } from '../pecas.ts'
import { SILENCIO_MS } from '../presenca/silencio.ts'
import { consulta } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { DIA_MS, DIAS_LEMBRADOS, diaDe, emMinutos } from './hoje.ts'
import { daSteam } from './steam.ts'
import type { Guardado } from './trechos.ts'

const pergunta = v.strictObject({
  desde: v.pipe(v.string(), v.digits(), v.transform(Number), v.safeInteger()),
  dia: v.pipe(v.string(), v.isoDate()),
})

const trechoDe = ({ tipo, valor, em, ate, aberto }: Guardado): Trecho => ({
  tipo,
  valor,
  em,
  minutos: emMinutos(ate - em),
  ate: aberto && relogio.agora() - ate <= SILENCIO_MS ? undefined : ate,
})

/** The user's own day, month and library. */
export function rotasDaAtividade(pecas: Pecas) {
  const { banco, sessoes, jogos } = pecas
  return new Hono().get('/atividade', (c) => {
    const eu = sessoes.quem(c).conta.id
    const { desde, dia } = consulta(c, pergunta)
    const inicio = desde - (DIAS_LEMBRADOS - 1) * DIA_MS
    const trechos = banco.todos<Guardado>('SELECT * FROM trecho WHERE conta = ? AND ate > ? ORDER BY em', eu, inicio)
    return c.json({
      dia,
      hoje: diaDe(pecas, eu, desde),
      murel: trechos.map(trechoDe),
      ...daSteam(jogos.ler(eu), dia),
    } satisfies DadosDeAtividade)
  })
}
