import { randomUUID } from 'node:crypto'
import type { Context } from 'hono'
import type { Conta as ContaPublica } from '#comum/tipos/sessao.ts'
import type { Banco } from '../banco.ts'
import { Recusa } from '../recusa.ts'
import { marca, novoToken } from './segredos.ts'

const CINCO_MINUTOS = 5 * 60_000

export interface Conta {
  id: string
  nome: string
  email: string | null
  fone: string | null
  nascimento: string | null
  senha: string | null
  papel: string
  totp: string | null
  totpPasso: number | null
  apagaEm: number | null
}

export interface SessaoGuardada {
  id: string
  conta: string
  expira: number
  criada: number
  vista: number
  renovacao: string
  /** When the password, code or provider was last given. */
  entrou: number
  /** When the second factor was last confirmed. */
  confirmou: number
}

const idade = (nascimento: string) => {
  const [ano, mes, dia] = nascimento.split('-').map(Number) as [number, number, number]
  const hoje = new Date()
  const fez = hoje.getMonth() + 1 > mes || (hoje.getMonth() + 1 === mes && hoje.getDate() >= dia)
  return hoje.getFullYear() - ano - (fez ? 0 : 1)
}

const esconder = (fone: string) => fone.replace(/\d(?=\d{4})/g, '•')

export function contaPublica(conta: Conta): ContaPublica {
  const { id, nome, email, fone, nascimento, papel, totp, senha } = conta
  return {
    id,
    displayName: nome,
    role: papel,
    verified: Boolean(email && fone),
    emailVerified: Boolean(email),
    phoneVerified: Boolean(fone),
    mfaEnabled: Boolean(totp),
    hasPassword: Boolean(senha),
    ...(email && { email }),
    ...(fone && { phoneMasked: esconder(fone) }),
    ...(nascimento && { birthDate: nascimento, faixa: idade(nascimento) < 18 ? 'menor' : 'adulto' }),
  }
}

/**
 * Sessions whose refresh tokens work once. Until somebody uses what came in its place, a token is taken again: the answer
 * may have been lost. Later it was stolen, and ends the session.
 */
export function criarSessoes(banco: Banco, duracaoMs: number) {
  /** Access tokens that a renewal replaced: requests under way carry them, so they last their time. */
  const trocados = new Map<string, Pick<SessaoGuardada, 'id' | 'expira'>>()
  /** Sessions whose newest tokens have arrived: somebody uses them. */
  const recebidas = new Set<string>()

  const contaDe = (id: string) => {
    const conta = banco.um<Conta>('SELECT * FROM conta WHERE id = ?', id)
    if (!conta) throw new Recusa(401, 'Esta conta não existe mais.')
    return conta
  }

  const resposta = (conta: string, acesso: string, renovacao: string, expira: number) => ({
    account: contaPublica(contaDe(conta)),
    accessToken: acesso,
    refreshToken: renovacao,
    expiresAt: expira,
  })

  /** A new session; one that takes the place of another may still be renewed with that one's token. */
  function abrir(conta: string, anterior?: SessaoGuardada) {
    if (banco.um('SELECT 1 FROM suspensao WHERE conta = ?', conta)) {
      throw new Recusa(403, 'Esta conta foi suspensa pela equipe do Murel.')
    }
    const [acesso, renovacao, agora] = [novoToken(), novoToken(), Date.now()]
    banco.fazer(
      `INSERT INTO sessao (id, conta, acesso, expira, renovacao, usada, criada, vista, entrou)
       VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)`,
      randomUUID(),
      conta,
      marca(acesso),
      agora + duracaoMs,
      marca(renovacao),
      anterior?.renovacao ?? null,
      agora,
      agora,
      agora,
    )
    return resposta(conta, acesso, renovacao, agora + duracaoMs)
  }

  function renovar(token: string) {
    const sessao = banco.um<SessaoGuardada & { acesso: string; usada: string | null }>(
      'SELECT * FROM sessao WHERE renovacao = ?1 OR usada = ?1',
      marca(token),
    )
    if (!sessao) throw new Recusa(401, 'Sua sessão acabou. Entre de novo.')
    const [acesso, renovacao, agora] = [novoToken(), novoToken(), Date.now()]
    if (sessao.usada === marca(token) && recebidas.has(sessao.id)) {
      encerrar(sessao.id)
      throw new Recusa(401, 'Sua sessão acabou. Entre de novo.')
    }
    for (const [velho, { expira }] of trocados) if (expira <= agora) trocados.delete(velho)
    trocados.set(sessao.acesso, sessao)
    recebidas.delete(sessao.id)
    banco.fazer(
      'UPDATE sessao SET acesso = ?, expira = ?, usada = ?, renovacao = ?, vista = ? WHERE id = ?',
      marca(acesso),
      agora + duracaoMs,
      marca(token),
      marca(renovacao),
      agora,
      sessao.id,
    )
    return resposta(sessao.conta, acesso, renovacao, agora + duracaoMs)
  }

  const encerrar = (id: string) => banco.fazer('DELETE FROM sessao WHERE id = ?', id)
  const encerrarTodas = (conta: string) => banco.fazer('DELETE FROM sessao WHERE conta = ?', conta)

  return {
    abrir,
    renovar,
    encerrar,
    contaDe,
    encerrarTodas,
    /** Ends an account's sessions and gives it no other. */
    suspender(conta: string): void {
      banco.fazer('INSERT OR IGNORE INTO suspensao VALUES (?)', conta)
      encerrarTodas(conta)
    },
    /** Who sends a request, by its bearer token. */
    quem(c: Context): { sessao: SessaoGuardada; conta: Conta } {
      const [, token] = c.req.header('authorization')?.match(/^Bearer ([\w-]+)$/) ?? []
      const acesso = marca(token ?? '')
      const trocado = trocados.get(acesso)
      const sessao = banco.um<SessaoGuardada>(
        'SELECT * FROM sessao WHERE acesso = ? OR id = ?',
        acesso,
        trocado?.id ?? null,
      )
      if (!sessao || (trocado ?? sessao).expira <= Date.now()) throw new Recusa(401, 'Sessão inválida.')
      if (!trocado) recebidas.add(sessao.id)
      return { sessao, conta: contaDe(sessao.conta) }
    },
    existe: (id: string) => Boolean(banco.um('SELECT 1 FROM sessao WHERE id = ?', id)),
    entrouAgora: ({ entrou }: SessaoGuardada) => Date.now() - entrou < CINCO_MINUTOS,
    confirmouAgora: ({ confirmou }: SessaoGuardada) => Date.now() - confirmou < CINCO_MINUTOS,
  }
}

export type Sessoes = ReturnType<typeof criarSessoes>
