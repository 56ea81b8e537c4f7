import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { Agent, createServer, get, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { criarServidorDePaginas } from '../../main/janelas/servidor.ts'
import { intercalar, type Medida } from './medida.ts'

const ARQUIVOS = 1000
const TAMANHO = 20_000
const JUNTOS = 16

/** The time to fetch every file once, several at a time over kept connections. */
async function buscarTudo(servidor: Server): Promise<number> {
  await new Promise<void>((r) => servidor.listen(0, '127.0.0.1', r))
  const { port } = servidor.address() as AddressInfo
  const agent = new Agent({ keepAlive: true, maxSockets: JUNTOS })
  const buscar = (i: number) =>
    new Promise<void>((pronto, falhou) =>
      get({ port, host: '127.0.0.1', path: `/${i}.js`, agent }, (r) => r.resume().on('end', pronto)).on(
        'error',
        falhou,
      ),
    )
  const inicio = performance.now()
  await Promise.all(Array.from({ length: ARQUIVOS }, (_, i) => buscar(i)))
  const tempo = performance.now() - inicio
  agent.destroy()
  servidor.close()
  return tempo
}

export async function medir(): Promise<Medida[]> {
  const pasta = mkdtempSync(join(tmpdir(), 'murel-bench-'))
  for (let i = 0; i < ARQUIVOS; i++) writeFileSync(join(pasta, `${i}.js`), 'x'.repeat(TAMANHO))
  const cru = () =>
    createServer(
      (pedido, resposta) => void readFile(join(pasta, pedido.url ?? '')).then((corpo) => resposta.end(corpo)),
    )
  const tempos = await intercalar(
    7,
    () => buscarTudo(criarServidorDePaginas(pasta)),
    () => buscarTudo(cru()),
  )
  rmSync(pasta, { recursive: true })
  return [
    {
      id: 'paginas.arquivos',
      meta: 1.25,
      nome: '1.000 arquivos do servidor de páginas',
      ...tempos,
      unidade: 'ms',
      baseNome: 'servidor cru',
    },
  ]
}
