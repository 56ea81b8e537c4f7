import type { Banco } from './banco.ts'
import type { Conta } from './contas/sessoes.ts'
import { Recusa } from './recusa.ts'
import type { Direitos } from './servidores/direitos.ts'

export interface Sala {
  id: string
  /** The server that the channel belongs to; a conversation has none. */
  servidor: string | undefined
  trancado: boolean
}

/** Channels and conversations as rooms: who reads them, writes in them and talks in them. */
export function criarSalas(banco: Banco, direitos: Direitos) {
  const entra = (conta: string, id: string, tipo: 'text' | 'voice') =>
    Boolean(banco.um('SELECT 1 FROM acesso WHERE sala = ? AND tipo = ? AND conta = ?', id, tipo, conta))

  function abrir(conta: Conta, id: string, tipo: 'text' | 'voice'): Sala {
    if (!entra(conta.id, id, tipo)) {
      throw new Recusa(403, 'Esta sala não existe mais ou não é sua.')
    }
    const canal = banco.um<{ servidor: string; trancado: number }>(
      'SELECT servidor, trancado FROM canal WHERE tipo = ? AND id = ?',
      tipo,
      id,
    )
    return { id, servidor: canal?.servidor, trancado: Boolean(canal?.trancado) }
  }

  /** Two people write to each other only while they are friends. */
  const podeEscrever = (conta: string, conversa: string) =>
    !banco.um(
      `SELECT 1 FROM conversa JOIN participante ON conversa = id AND conta <> ?1 WHERE id = ?2 AND tipo = 'dm'
       AND NOT EXISTS (SELECT 1 FROM laco WHERE de = ?1 AND para = conta AND laco.tipo = 'amigo')`,
      conta,
      conversa,
    )

  function aberta(conta: Conta, sala: Sala): Sala {
    if (!podeEscrever(conta.id, sala.id)) throw new Recusa(403, 'Vocês não são amigos: a conversa está fechada.')
    return sala
  }

  const ler = (conta: Conta, id: string) => abrir(conta, id, 'text')
  const escrever = (conta: Conta, id: string) => aberta(conta, ler(conta, id))

  return {
    podeEscrever,
    ler,
    escrever,
    falar: (conta: Conta, id: string) => aberta(conta, abrir(conta, id, 'voice')),
    /** Whether it is a room where this account may talk at all. */
    fala: (conta: string, id: string) => entra(conta, id, 'voice'),
    /** Whether somebody may remove what others wrote there. */
    modera: (conta: Conta, { servidor }: Sala) =>
      Boolean(servidor && direitos.permissoes(conta, direitos.membro(conta, servidor)).includes('channels.manage')),
    /** Where a server's news is posted. */
    primeiraDeTexto: (servidor: string) =>
      banco.um<{ id: string }>(`SELECT id FROM canal WHERE servidor = ? AND tipo = 'text' ORDER BY rowid`, servidor)
        ?.id,
    /** Ids of a server's voice rooms. */
    deVoz: (servidor: string) =>
      banco
        .todos<{ id: string }>(`SELECT id FROM canal WHERE servidor = ? AND tipo = 'voice'`, servidor)
        .map(({ id }) => id),
    /** Account ids of those who read it. */
    leitores: (id: string) =>
      banco
        .todos<{ conta: string }>(`SELECT conta FROM acesso WHERE sala = ? AND tipo = 'text'`, id)
        .map(({ conta }) => conta),
  }
}

export type Salas = ReturnType<typeof criarSalas>
