import { PLANOS } from '#comum/loja/catalogo.ts'
import type { Banco } from '../banco.ts'
import { Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { type Vigencia, vigorar } from './vigencias.ts'

const PLANO_DO_TIME = 'zelvo-pro'
/** Beside the payer. */
const VAGAS = 4

export interface Assinatura {
  plano: string
  expiraEm: number
  /** The account whose group plan it is, when it is somebody else's. */
  dono?: string
}

/** Who has which paid plan, by their own purchase or by a seat in a group plan. */
export function criarPlanos(banco: Banco) {
  /** An account's own running plans, the highest first. */
  function proprios(conta: string): Assinatura[] {
    const correndo = banco.todos<Assinatura>(
      'SELECT sku AS plano, max(ate) AS expiraEm FROM vigencia WHERE conta = ? AND ate > ? GROUP BY sku',
      conta,
      relogio.agora(),
    )
    return PLANOS.toReversed().flatMap((id) => correndo.filter(({ plano }) => plano === id))
  }
  const proprio = (conta: string, id: string) => proprios(conta).find(({ plano }) => plano === id)

  function assinatura(conta: string): Assinatura | undefined {
    const [maior] = proprios(conta)
    if (maior?.plano === PLANO_DO_TIME) return maior
    const vaga = banco.um<{ dono: string }>('SELECT dono FROM vaga WHERE conta = ?', conta)
    const doTime = vaga && proprio(vaga.dono, PLANO_DO_TIME)
    return doTime ? { ...doTime, ...vaga } : maior
  }

  /** The seats of who pays a group plan. */
  const time = (dono: string) =>
    proprio(dono, PLANO_DO_TIME) && {
      membros: banco.todos<{ conta: string }>('SELECT conta FROM vaga WHERE dono = ? ORDER BY rowid', dono),
      vagas: VAGAS,
    }

  return {
    proprios,
    assinatura,
    time,
    de: (conta: string) => assinatura(conta)?.plano,
    /** A period begins where the account's plans end that give as much or more: under them it would be used up. */
    somar(vigencia: Vigencia): void {
      const { conta, sku } = vigencia
      const fins = proprios(conta)
        .filter(({ plano }) => PLANOS.indexOf(plano) >= PLANOS.indexOf(sku))
        .map(({ expiraEm }) => expiraEm)
      vigorar(banco, vigencia, Math.max(relogio.agora(), ...fins))
    },
    darVaga(dono: string, conta: string): void {
      const membros = time(dono)?.membros
      if (!membros) throw new Recusa(403, 'Só quem paga o Zelvo Pro escolhe o time.')
      if (conta === dono) throw new Recusa(400, 'Você já está no seu Zelvo.')
      if (!banco.um('SELECT 1 FROM conta WHERE id = ?', conta)) throw new Recusa(404, 'Não achei essa conta.')
      if (assinatura(conta)?.plano === PLANO_DO_TIME) throw new Recusa(409, 'Essa conta já está em um Zelvo.')
      if (membros.length >= VAGAS) throw new Recusa(409, `As ${VAGAS} vagas do seu Zelvo estão ocupadas.`)
      // The account may still sit in a plan that has lapsed.
      banco.fazer('INSERT OR REPLACE INTO vaga VALUES (?, ?)', conta, dono)
    },
    tirarVaga(dono: string, conta: string): void {
      if (!banco.fazer('DELETE FROM vaga WHERE conta = ? AND dono = ?', conta, dono))
        throw new Recusa(404, 'Essa conta não está no seu Zelvo.')
    },
  }
}

export type Planos = ReturnType<typeof criarPlanos>
