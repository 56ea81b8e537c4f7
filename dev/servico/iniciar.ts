// The local service alone: `npm run servico`.

import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { raiz } from '../construir.ts'
import { porNaEquipe } from './denuncias/equipe.ts'
import { abrirServico } from './index.ts'

const { equipe } = parseArgs({ options: { equipe: { type: 'string' } } }).values
const dados = join(raiz, '.dados')
mkdirSync(dados, { recursive: true })
const { endereco, pecas } = await abrirServico({ arquivo: join(dados, 'servico.db') })
console.log(`[servico] ${endereco} · e-mails e códigos em ${endereco}/caixa · lives e desafios em ${endereco}/la-fora`)
if (equipe) {
  const achada = porNaEquipe(pecas.banco, equipe)
  console.log(`[servico] ${achada ? `${equipe} é da equipe` : `nenhuma conta usa ${equipe}: crie-a e comece de novo`}`)
}
