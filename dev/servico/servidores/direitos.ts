/*
 * Decides what an account may do in a server. A request passes through up to three questions:
 * whether the account is a member, whether it administers the server, and otherwise which
 * permissions its roles add up to. exigir asks them in that order and returns the server's row, so
 * that callers need not load it again.
 */
import type { Banco } from '../banco.ts'
import type { Conta } from '../contas/sessoes.ts'
import { Recusa } from '../recusa.ts'
import { OFICIAL } from './tabelas.ts'

/** What a role may allow, with the words that the roles dialog shows. */
export const PERMISSOES = {
  'channels.create_text': 'Criar e excluir canais de texto',
  'channels.create_voice': 'Criar e excluir salas de voz',
  'channels.manage': 'Renomear e excluir canais, e limpar o histórico deles',
  'roles.manage': 'Gerenciar cargos',
  'voice.lock': 'Fechar e abrir salas de voz',
  'voice.move': 'Mover pessoas entre salas de voz',
  'voice.moderate': 'Silenciar e desconectar pessoas das chamadas',
  'invites.create': 'Convidar pessoas',
  'members.kick': 'Expulsar membros',
  'members.ban': 'Banir membros',
  'sounds.entry': 'Trocar o som de entrada dos membros',
}
/**
 * The keys are also stored inside each role's JSON, so renaming one here would not rename it in
 * existing roles.
 */
export type Permissao = keyof typeof PERMISSOES
const TODAS = Object.keys(PERMISSOES) as Permissao[]

export interface Servidor {
  id: string
  nome: string
  dono: string | null
  selo: string
  descricao: string
  listado: number
  icone: string | null
  capa: string | null
}

/** Who may do what in a server: each member the sum of their roles, its administrators everything. */
export function criarDireitos(banco: Banco) {
  // The official server goes by the account's papel, and any other by its owner. A null dono
  // matches nobody.
  const administra = (conta: Pick<Conta, 'id' | 'papel'>, servidor: Servidor) =>
    servidor.id === OFICIAL ? conta.papel === 'admin' : servidor.dono === conta.id

  function membro(conta: Conta, id: string): Servidor {
    const servidor = banco.um<Servidor>(
      'SELECT servidor.* FROM servidor JOIN membro ON membro.servidor = id WHERE id = ? AND conta = ?',
      id,
      conta.id,
    )
    if (!servidor) throw new Recusa(403, 'Você não faz parte deste servidor.')
    return servidor
  }

  function permissoes(conta: Conta, servidor: Servidor): Permissao[] {
    if (administra(conta, servidor)) return TODAS
    // json_each unfolds the JSON list of each role into rows, and DISTINCT merges what several
    // roles share: two roles with invites.create yield it once. Without roles the result is empty.
    const linhas = banco.todos<{ chave: Permissao }>(
      `SELECT DISTINCT value AS chave FROM cargoDe JOIN cargo ON cargo.id = cargoDe.cargo, json_each(permissoes)
       WHERE cargoDe.servidor = ? AND conta = ?`,
      servidor.id,
      conta.id,
    )
    return linhas.map(({ chave }) => chave)
  }

  return {
    administra,
    membro,
    permissoes,
    /** The server, for a member who holds at least one of these permissions there. */
    exigir(conta: Conta, id: string, ...chaves: Permissao[]): Servidor {
      // Outsiders are turned away here, before any permission is looked at. The keys are
      // alternatives, so a route that needs two rights has to call this twice.
      const servidor = membro(conta, id)
      const tem = permissoes(conta, servidor)
      if (!chaves.some((chave) => tem.includes(chave))) throw new Recusa(403, 'Seu cargo não permite isso.')
      return servidor
    },
  }
}

export type Direitos = ReturnType<typeof criarDireitos>
