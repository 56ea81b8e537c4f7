// A world to try the app in, filled through the service's own rules.

import { abrirServico } from '../index.ts'
import { agenda } from './agenda.ts'
import { conversa } from './conversa.ts'
import { amizades, cargos, presencas } from './convivio.ts'
import { leetify } from './cs2.ts'
import { jogatina } from './jogatina.ts'
import { mascote } from './mascote.ts'
import { fundar, type Mundo } from './mundo.ts'
import { perfis } from './perfis.ts'
import { clipes, privado } from './privado.ts'
import { vitrine } from './vitrine.ts'

/** What goes on in the world, filled in this order. */
const RECHEIOS: Record<string, (mundo: Mundo) => Promise<unknown>> = {
  cargos,
  vitrine,
  amizades,
  presencas,
  privado,
  clipes,
  conversa,
  perfis,
  agenda,
  mascote,
  leetify,
  jogatina,
}

/** A service with the example in it; `mundo.servico.fechar()` ends it. */
export async function abrirExemplo(opcoes: Partial<Parameters<typeof abrirServico>[0]> = {}): Promise<Mundo> {
  const mundo = await fundar(await abrirServico({ arquivo: ':memory:', porta: 0, ...opcoes }))
  for (const rechear of Object.values(RECHEIOS)) await rechear(mundo)
  return mundo
}
