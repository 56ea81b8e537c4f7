// The local service alone: `npm run servico`.
import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { raiz } from '../construir.ts'
import { abrirServico } from './index.ts'

const dados = join(raiz, '.dados')
mkdirSync(dados, { recursive: true })
const { endereco } = await abrirServico({ arquivo: join(dados, 'servico.db') })
console.log(`[servico] ${endereco} · e-mails e códigos em ${endereco}/caixa`)
