import { rmSync } from 'node:fs'
import { abrirBanco } from '../servico/banco.ts'
import { criarSessoes } from '../servico/contas/sessoes.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { NOMES } from '../servico/exemplo/mundo.ts'
import { PORTA } from '../servico/index.ts'
import { afastar } from './distancia.ts'
import { prepararSessao } from './index.ts'
import type { Lugar } from './lugar.ts'

const PORTA_DO_EXEMPLO = PORTA + 1
const ENDERECO = `http://127.0.0.1:${PORTA_DO_EXEMPLO}`

const ehDoExemplo = (quem: string): quem is keyof typeof NOMES => Object.hasOwn(NOMES, quem)

/** A session in the world that another start of the app keeps running. */
function sessaoNoArquivo(arquivo: string, nome: string): string {
  const banco = abrirBanco(arquivo)
  const conta = banco.um<{ id: string }>('SELECT id FROM conta WHERE nome = ?', nome)
  const { refreshToken } = criarSessoes(banco, 0).abrir(conta?.id ?? '')
  banco.fechar()
  return refreshToken
}

/**
 * Starts the example world unless it runs already; answers the environment of an app that opens as one of its people, and
 * has the service that far away.
 */
export async function entrarNoExemplo({ dados: pasta, banco: arquivo }: Lugar, quem = 'ana', atrasoMs = 0) {
  if (!ehDoExemplo(quem)) {
    console.error(`No exemplo, --pessoa é um destes: ${Object.keys(NOMES).join(', ')}.`)
    process.exit(1)
  }
  const jaRoda = await fetch(`${ENDERECO}/caixa`).catch(() => null)
  if (!jaRoda) {
    for (const fim of ['', '-wal', '-shm']) rmSync(arquivo + fim, { force: true })
    const { pessoas } = await abrirExemplo({ arquivo, porta: PORTA_DO_EXEMPLO })
    console.log(`[exemplo] ${ENDERECO} · chave do autenticador de ${NOMES.ana}: ${pessoas.ana.segredo}`)
    await pessoas[quem].cederLugar()
  }
  const base = atrasoMs ? await afastar(ENDERECO, atrasoMs) : ENDERECO
  return prepararSessao(pasta, base, sessaoNoArquivo(arquivo, NOMES[quem]))
}
