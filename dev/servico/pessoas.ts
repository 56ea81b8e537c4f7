import type { Banco } from './banco.ts'

/** Who somebody is for others. */
export function criarPessoas(banco: Banco) {
  return {
    /** The nickname, else the registered name. */
    nome: (conta: string) =>
      banco.um<{ exibicao: string }>('SELECT exibicao FROM pessoa WHERE id = ?', conta)?.exibicao ?? 'Alguém',
  }
}

export type Pessoas = ReturnType<typeof criarPessoas>
