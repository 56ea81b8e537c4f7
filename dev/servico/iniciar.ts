// The local service alone: `npm run servico`. `-- --equipe=<e-mail>` makes that account one of the platform's staff, also
// while another command runs the service.

import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { abreNaCasca } from '../casca.ts'
import { raiz } from '../construir.ts'
import { abrirBanco } from './banco.ts'
import { abrirServicoDaqui } from './daqui.ts'
import { porNaEquipe } from './denuncias/equipe.ts'

const { equipe } = parseArgs({ options: { equipe: { type: 'string' } } }).values
const dados = join(raiz, '.dados')
mkdirSync(dados, { recursive: true })
const arquivo = join(dados, 'servico.db')
// As `npm start` does, for the GIFs that it finds on this machine.
if (abreNaCasca()) process.env['MUREL_GIPHY'] ??= 'local'
const serve = await abrirServicoDaqui(arquivo)
if (equipe) {
  const banco = abrirBanco(arquivo)
  const achada = porNaEquipe(banco, equipe)
  console.log(`[servico] ${achada ? `${equipe} é da equipe` : `nenhuma conta usa ${equipe}: crie-a e comece de novo`}`)
  banco.fechar()
}
// The one that found the address taken still has its file open.
if (!serve) process.exit()
