// What each item grants.
import { randomInt } from 'node:crypto'
import { item, PLANOS, PREFIXO_DO_PRESENTE, VALE_PRESENTE } from '#comum/loja/catalogo.ts'
import type { Banco } from '../banco.ts'
import type { Pecas } from '../pecas.ts'
import { Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { type Vigencia, vigorar } from './vigencias.ts'

/**
 * How many boosts a purchase gives; the lookup also decides whether an item is a boost.
 */
const IMPULSOS: Record<string, number> = { impulso: 1, 'impulso-duplo': 2 }
const MENTE = 'mascote-ia'
const RACAO = 'racao'

/** Without those that are read as one another. */
const LETRAS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
const LETRAS_DO_CODIGO = 10

const respostasDe = (sku: string) => item(sku)?.respostas ?? 0

/**
 * The latest end still ahead, or undefined when the server has none. A null server matches no row,
 * since SQL's `=` is not true for NULL.
 */
const fimDaMente = (banco: Banco, servidor: string | null) =>
  banco.um<{ ate: number }>(
    'SELECT ate FROM vigencia WHERE sku = ? AND servidor = ? AND ate > ? ORDER BY ate DESC',
    MENTE,
    servidor,
    relogio.agora(),
  )?.ate

/**
 * The row itself is the unspent voucher: `resgatar` deletes it. Ten letters out of 32 make 2^50
 * possible codes.
 */
function novoPresente(banco: Banco): string {
  const letras = Array.from({ length: LETRAS_DO_CODIGO }, () => LETRAS[randomInt(LETRAS.length)])
  const codigo = PREFIXO_DO_PRESENTE + letras.join('')
  banco.fazer('INSERT INTO presente VALUES (?)', codigo)
  return codigo
}

/** Grants a purchase, and answers the gift code when it was a voucher. */
export function entregar({ banco, planos }: Pecas, compra: Vigencia): string | null {
  const { conta, sku, servidor = null } = compra
  const impulsos = IMPULSOS[sku]
  // A voucher returns before a period is started, because its plan begins when somebody redeems
  // the code.
  if (sku === VALE_PRESENTE) return novoPresente(banco)
  // One branch runs for each purchase, and what no earlier one takes goes to the inventory. Treats
  // are inserted by selecting the server's row, so a server that doesn't exist gets none.
  if (PLANOS.includes(sku)) planos.somar(compra)
  else if (impulsos) {
    // The boosts of one purchase share one period and end together; `impulso-duplo` writes two
    // rows with the same end.
    const ate = vigorar(banco, compra)
    for (let i = 0; i < impulsos; i++)
      banco.fazer('INSERT INTO impulso (conta, servidor, ate) VALUES (?, ?, ?)', conta, servidor, ate)
  } else if (sku === MENTE) vigorar(banco, compra, fimDaMente(banco, servidor))
  else if (sku === RACAO)
    banco.fazer('INSERT INTO racao SELECT id, ? FROM servidor WHERE id = ?', respostasDe(sku), servidor)
  else banco.fazer('INSERT OR IGNORE INTO inventario VALUES (?, ?)', conta, sku)
  return null
}

export function resgatar({ banco, planos }: Pecas, conta: string, codigo: string): void {
  banco.juntos(() => {
    // Deleting is both check and claim, so a code can't be spent twice. The seat is checked
    // afterwards, and that refusal relies on `juntos` undoing the delete to leave the code usable.
    if (!banco.fazer('DELETE FROM presente WHERE codigo = ?', codigo.toUpperCase()))
      throw new Recusa(404, 'Este código não existe ou já foi usado.')
    // A seat lasts as long as its payer wants: there is no end at which the gift could begin.
    if (planos.assinatura(conta)?.dono)
      throw new Recusa(409, 'Seu lugar no Zelvo já inclui o Murel+. Guarde este código para depois.')
    planos.somar({ conta, sku: 'murel-plus', periodo: 'mensal', centavos: 0 })
  })
}

/** Treats are kept for a pet whose mind is off. */
export function menteDoMascote(banco: Banco, servidor: string) {
  const ativa = Boolean(fimDaMente(banco, servidor))
  // `total` gives 0 for a server without treats, where `sum` would give NULL.
  const racao = banco.um<{ soma: number }>('SELECT total(respostas) AS soma FROM racao WHERE servidor = ?', servidor)
  return { ativa, respostasRestantes: (ativa ? respostasDe(MENTE) : 0) + (racao?.soma ?? 0) }
}
