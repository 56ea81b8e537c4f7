import { randomInt } from 'node:crypto'
import type { Registro } from '#comum/json.ts'
import { codigoTotp, novoSegredoTotp, passoAgora } from '../contas/segredos.ts'
import type { Servico } from '../index.ts'
import { criarPessoa } from '../pessoa.ts'

const BATIDA_MS = 20_000
const NADA_AGORA = { roblox: null, squad: null, voice: null, jogo: null, jogoId: null, spotify: null }

/** Somebody who lives in an example world: a whole account, which an app can be opened as. */
export function criarMorador(servico: Servico, nome: string) {
  const pessoa = criarPessoa(servico, nome)
  const { banco, segundoFator } = servico.pecas
  const email = `${pessoa.id.slice(0, 8)}@exemplo.com`
  banco.fazer(`UPDATE conta SET email = ?, nascimento = '2000-01-01' WHERE id = ?`, email, pessoa.id)
  const segredo = novoSegredoTotp()
  let dito: Registro = NADA_AGORA
  let relogio: NodeJS.Timeout | undefined

  /** Like `pedir`, for what has to work: a refusal is thrown. */
  async function fazer(pedido: string, corpo?: unknown) {
    const resposta = await pessoa.pedir(pedido, corpo)
    if (resposta.status >= 300) throw new Error(`${nome}, ${pedido}: ${resposta['error']}`)
    return resposta
  }
  const bater = () => fazer('POST /presence', dito)

  function calar() {
    clearInterval(relogio)
    relogio = undefined
  }

  return {
    ...pessoa,
    servico,
    fazer,
    /** Says this at every heartbeat from now on, besides what was said before, and so stays online. */
    async aparecer(agora: Registro = {}) {
      dito = { ...dito, ...agora }
      // The heartbeats end with the service.
      relogio ??= setInterval(() => bater().catch(calar), BATIDA_MS).unref()
      await bater()
    },
    /** Leaves the speaking to a real app of the same account. */
    async cederLugar() {
      if (!relogio) return
      calar()
      await fazer('POST /presence', NADA_AGORA)
    },
    /** Confirms a phone and turns the authenticator on: what it takes to create servers. */
    habilitarDono() {
      banco.fazer('UPDATE conta SET fone = ? WHERE id = ?', `+55119${randomInt(1e7, 1e8)}`, pessoa.id)
      segundoFator.ativar(pessoa.id, segredo)
    },
    /** What the authenticator shows now; a code works once. */
    codigo: () => codigoTotp(segredo, passoAgora()),
    segredo,
  }
}

export type Morador = ReturnType<typeof criarMorador>
