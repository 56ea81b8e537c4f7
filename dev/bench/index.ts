// Measures what has to be fast: `npm run bench [-- names of the benches here]`. A line per figure, and the same as JSON
// in dist/bench.json.
import { readdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { construir, raiz } from '../construir.ts'
import { cumpre, type Medida, razaoDe } from './medida.ts'

const SUFIXO = '.bench.ts'
const bancadas = readdirSync(import.meta.dirname)
  .filter((nome) => nome.endsWith(SUFIXO))
  .map((nome) => nome.slice(0, -SUFIXO.length))

const numero = (n: number) => n.toLocaleString('pt-BR', { maximumSignificantDigits: 3 })

const pedidas = process.argv.slice(2)
const estranha = pedidas.find((nome) => !bancadas.includes(nome))
if (estranha) {
  console.error(`[bench] não há ${estranha}. Há: ${bancadas.join(', ')}`)
  process.exit(1)
}
await construir()
const medidas: (Medida & { razao: number; cumpre: boolean })[] = []
for (const nome of pedidas.length ? pedidas : bancadas) {
  const bancada: { medir(): Promise<Medida[]> } = await import(`./${nome}${SUFIXO}`)
  for (const medida of await bancada.medir()) {
    const { valor, unidade, base, baseNome, meta, maisEMelhor, porque } = medida
    const razao = razaoDe(medida)
    const certa = cumpre(medida)
    medidas.push({ ...medida, razao, cumpre: certa })
    const partes = [
      `${certa ? '✓' : porque ? '~ acima da meta' : '✗ FORA DA META'} ${medida.id}`,
      `${medida.nome}: ${numero(valor)} ${unidade}`,
      `${baseNome}: ${numero(base)} ${unidade}`,
      `${numero(razao)}× (meta: ${maisEMelhor ? 'ao menos' : 'até'} ${numero(meta)}×)`,
      ...(certa || !porque ? [] : [porque]),
    ]
    console.log(partes.join(' · '))
  }
}
writeFileSync(join(raiz, 'dist/bench.json'), `${JSON.stringify(medidas, null, 2)}\n`)
