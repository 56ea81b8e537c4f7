import { randomInt } from 'node:crypto'
import type { Banco } from '../banco.ts'

export type Laco = 'pedido' | 'amigo' | 'bloqueio'

/** Friendships, requests, blocks, and the tags by which people find each other. */
export function criarLacos(banco: Banco) {
  /** A name and up to four digits, chosen when the tag is first needed and kept for good. */
  function etiqueta(conta: string): string {
    const feita = banco.um<{ texto: string }>('SELECT texto FROM etiqueta WHERE conta = ?', conta)
    if (feita) return feita.texto
    const { nome } = banco.um<{ nome: string }>('SELECT nome FROM conta WHERE id = ?', conta) ?? { nome: '' }
    // Taken already: try another number.
    banco.fazer('INSERT OR IGNORE INTO etiqueta VALUES (?, ?)', conta, `${nome}#${randomInt(1, 10_000)}`)
    return etiqueta(conta)
  }

  const tipo = (de: string, para: string) =>
    banco.um<{ tipo: Laco }>('SELECT tipo FROM laco WHERE de = ? AND para = ?', de, para)?.tipo

  const amarrar = (de: string, para: string, tipo: Laco) =>
    banco.fazer('INSERT OR REPLACE INTO laco VALUES (?, ?, ?)', de, para, tipo)

  const apresentar = (sql: string, conta: string, tipo: Laco) =>
    banco
      .todos<{ id: string; nome: string }>(`${sql} ORDER BY nome COLLATE NOCASE`, conta, tipo)
      .map((pessoa) => ({ ...pessoa, etiqueta: etiqueta(pessoa.id) }))

  return {
    etiqueta,
    tipo,
    amarrar,
    soltar: (de: string, para: string, tipo: Laco) =>
      banco.fazer('DELETE FROM laco WHERE de = ? AND para = ? AND tipo = ?', de, para, tipo) > 0,
    unir: (uma: string, outra: string) =>
      banco.juntos(() => {
        amarrar(uma, outra, 'amigo')
        amarrar(outra, uma, 'amigo')
      }),
    /** Friends, requests sent, or people blocked. */
    de: (conta: string, tipo: Laco) =>
      apresentar('SELECT id, nome FROM laco JOIN conta ON id = para WHERE de = ? AND tipo = ?', conta, tipo),
    /** Requests received. */
    para: (conta: string, tipo: Laco) =>
      apresentar('SELECT id, nome FROM laco JOIN conta ON id = de WHERE para = ? AND tipo = ?', conta, tipo),
  }
}
