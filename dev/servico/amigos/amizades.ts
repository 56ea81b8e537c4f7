import { Hono } from 'hono'
import * as v from 'valibot'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'

const vazio = v.strictObject({})
const alvo = v.union([v.strictObject({ etiqueta: v.string() }), v.strictObject({ conta: v.string() })])

export function rotasDeAmizade({ banco, sessoes, fluxos, lacos, pessoas }: Pecas) {
  /** The lists of both change; the other one hears what happened. */
  function avisar(eu: string, outra: string, t?: 'pedido' | 'amizade'): void {
    fluxos.avisar('conversas', [eu], { t: 'lista' })
    fluxos.avisar('conversas', [outra], t ? { t, nome: pessoas.nome(eu) } : { t: 'lista' })
  }

  function achar(pedido: v.InferOutput<typeof alvo>, eu: string): string {
    const achada =
      'etiqueta' in pedido
        ? banco.um<{ id: string }>('SELECT conta AS id FROM etiqueta WHERE texto = ?', pedido.etiqueta.trim())
        : banco.um<{ id: string }>('SELECT outra AS id FROM conhece WHERE conta = ? AND outra = ?', eu, pedido.conta)
    // Who blocked somebody can't be found by them any more.
    if (!achada || lacos.tipo(achada.id, eu) === 'bloqueio') throw new Recusa(404, 'Não achei essa pessoa.')
    return achada.id
  }

  return new Hono()
    .get('/amigos', (c) => {
      const { id } = sessoes.quem(c).conta
      return c.json({
        etiqueta: lacos.etiqueta(id),
        amigos: lacos.de(id, 'amigo'),
        pedidos: { recebidos: lacos.para(id, 'pedido'), enviados: lacos.de(id, 'pedido') },
        bloqueados: lacos.de(id, 'bloqueio'),
      })
    })
    .post('/amigos/pedido', async (c) => {
      const eu = sessoes.quem(c).conta.id
      const outra = achar(await corpo(c, alvo), eu)
      if (outra === eu) throw new Recusa(400, 'Essa etiqueta é a sua.')
      const laco = lacos.tipo(eu, outra)
      if (laco === 'amigo') throw new Recusa(409, 'Vocês já são amigos.')
      if (laco === 'bloqueio') throw new Recusa(409, 'Você bloqueou essa pessoa. Desbloqueie antes.')
      if (lacos.tipo(outra, eu) === 'pedido') {
        lacos.unir(eu, outra)
        avisar(eu, outra, 'amizade')
        return c.json({ amizade: true })
      }
      if (!laco) {
        lacos.amarrar(eu, outra, 'pedido')
        avisar(eu, outra, 'pedido')
      }
      return c.json({ amizade: false })
    })
    .post('/amigos/pedido/:de/aceitar', async (c) => {
      const eu = sessoes.quem(c).conta.id
      await corpo(c, vazio)
      const de = c.req.param('de')
      if (lacos.tipo(de, eu) !== 'pedido') throw new Recusa(404, 'Este pedido não existe mais.')
      lacos.unir(eu, de)
      avisar(eu, de, 'amizade')
      return c.json({})
    })
    .delete('/amigos/pedido/:quem', (c) => {
      const eu = sessoes.quem(c).conta.id
      const quem = c.req.param('quem')
      if (!lacos.soltar(eu, quem, 'pedido') && !lacos.soltar(quem, eu, 'pedido')) {
        throw new Recusa(404, 'Este pedido não existe mais.')
      }
      avisar(eu, quem)
      return c.json({})
    })
    .delete('/amigos/:quem', (c) => {
      const eu = sessoes.quem(c).conta.id
      const quem = c.req.param('quem')
      if (!lacos.soltar(eu, quem, 'amigo')) throw new Recusa(404, 'Vocês não são amigos.')
      lacos.soltar(quem, eu, 'amigo')
      avisar(eu, quem)
      return c.json({})
    })
    .post('/amigos/bloqueio/:quem', async (c) => {
      const eu = sessoes.quem(c).conta.id
      await corpo(c, vazio)
      const quem = c.req.param('quem')
      if (quem === eu || !banco.um('SELECT 1 FROM conta WHERE id = ?', quem)) {
        throw new Recusa(404, 'Não achei essa pessoa.')
      }
      lacos.soltar(quem, eu, 'amigo')
      lacos.soltar(quem, eu, 'pedido')
      lacos.amarrar(eu, quem, 'bloqueio')
      avisar(eu, quem)
      return c.json({})
    })
    .delete('/amigos/bloqueio/:quem', (c) => {
      const eu = sessoes.quem(c).conta.id
      lacos.soltar(eu, c.req.param('quem'), 'bloqueio')
      fluxos.avisar('conversas', [eu], { t: 'lista' })
      return c.json({})
    })
}
