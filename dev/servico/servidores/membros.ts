/*
 * Keeps the `membro` table and tells those concerned through the 'canais' stream. `entrar` and
 * `sair` write the row and then call `avisar`, whose default audience is read through `de` at the
 * moment of the call. No member list is held in memory, so a caller that has to reach people about
 * to be removed must read the list before deleting.
 */
import type { Banco } from '../banco.ts'
import type { Mensagens } from '../chat/mensagens.ts'
import type { Conta } from '../contas/sessoes.ts'
import type { Fluxos } from '../fluxos.ts'
import type { Pessoas } from '../pessoas.ts'
import { Recusa } from '../recusa.ts'
import type { Direitos, Servidor } from './direitos.ts'
import { OFICIAL } from './tabelas.ts'

/** Belonging to a server: who does, how one comes in and out, and how the others hear of it. */
export function criarMembros(banco: Banco, direitos: Direitos, fluxos: Fluxos, mensagens: Mensagens, pessoas: Pessoas) {
  const de = (servidor: string) =>
    banco
      .todos<{ conta: string }>('SELECT conta FROM membro WHERE servidor = ? ORDER BY rowid', servidor)
      .map(({ conta }) => conta)

  const eh = (servidor: string, conta: string) =>
    Boolean(banco.um('SELECT 1 FROM membro WHERE servidor = ? AND conta = ?', servidor, conta))

  /** Channels, roles or members changed. */
  const avisar = (servidor: string, contas = de(servidor)) => fluxos.avisar('canais', contas, { t: 'catalog:changed' })

  return {
    de,
    eh,
    avisar,
    entrar(conta: Conta, servidor: Servidor): void {
      // Someone already inside gets no second greeting, and no notice goes out.
      if (eh(servidor.id, conta.id)) return
      // The phone catches a second account of a banned person; when `fone` is null, that half of
      // the condition matches nothing.
      if (
        banco.um('SELECT 1 FROM ban WHERE servidor = ? AND (conta = ? OR fone = ?)', servidor.id, conta.id, conta.fone)
      ) {
        throw new Recusa(403, 'Você foi banido deste servidor.')
      }
      banco.fazer('INSERT INTO membro VALUES (?, ?)', servidor.id, conta.id)
      // Rowid order picks the earliest channel, not the lowest id. A server without a text channel
      // just gets no greeting.
      const canal = banco.um<{ id: string }>(
        `SELECT id FROM canal WHERE servidor = ? AND tipo = 'text' ORDER BY rowid`,
        servidor.id,
      )
      if (canal) mensagens.guardar({ sala: canal.id, autor: conta.id, tipo: 'entrada' })
      avisar(servidor.id)
    },
    sair(conta: string, servidor: string): boolean {
      // Read before the DELETE so that the leaver hears of it too: with members a and b, when b
      // leaves, `avisar` reaches both and the seat notices below only a.
      const antes = de(servidor)
      const saiu = banco.fazer('DELETE FROM membro WHERE servidor = ? AND conta = ?', servidor, conta) > 0
      if (!saiu) return false
      avisar(servidor, antes)
      // Their seats at events and in teams are free.
      for (const t of ['eventos:changed', 'torneios:changed']) fluxos.avisar('canais', de(servidor), { t })
      return true
    },
    /** A server as one account sees it. */
    mostrar(servidor: Servidor, conta: Conta) {
      // Falsy `dono`, `icone` and `capa` spread to nothing, so their keys are absent instead of
      // null.
      const { id, nome, dono, selo, descricao, icone, capa } = servidor
      return {
        id,
        nome,
        selo,
        descricao,
        oficial: id === OFICIAL,
        souDono: dono === conta.id,
        editaPerfil: direitos.administra(conta, servidor),
        listado: Boolean(servidor.listado),
        membros: de(id).length,
        jaMembro: eh(id, conta.id),
        ...(dono && { dono: pessoas.nome(dono), donoId: dono }),
        ...(icone && { iconeId: icone }),
        ...(capa && { capaId: capa }),
      }
    },
  }
}

export type Membros = ReturnType<typeof criarMembros>
