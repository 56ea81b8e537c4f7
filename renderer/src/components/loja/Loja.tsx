/*
 * Renders the shop page: a header, a tab strip, the panel of the open tab and, while a purchase is
 * pending, the checkout. Loja owns the open tab, the pending purchase and the scrolling element,
 * and shares them with the loaded state through LojaContext. Panels take no props: they read that
 * context, call irPara to move to another tab and onComprar to start a purchase. The checkout
 * stays mounted until onFechar sets the purchase back to null.
 */
import { type ComponentType, useCallback, useMemo, useRef, useState } from 'react'
import type { Compra, ItemDoCatalogo } from '#comum/loja/catalogo.ts'
import { useEstadoDaLoja } from '../../lib/loja/useEstadoDaLoja.ts'
import { type AbaDaLoja, LojaContext } from '../../lib/loja/useLoja.ts'
import { useFocoRetomado } from '../../lib/pagina/foco.ts'
import { atualizarPresenca } from '../../lib/presenca/useMembros.ts'
import { useServidores } from '../../lib/servidores/useServidores.ts'
import { Abas } from '../base/controles/Abas.tsx'
import { IconLoja } from '../icons/index.ts'
import { ContaDaCasa } from './abas/ContaDaCasa.tsx'
import { Destaques } from './abas/Destaques.tsx'
import { Efeitos } from './abas/Efeitos.tsx'
import { Mascote } from './abas/Mascote.tsx'
import { Nomes } from './abas/Nomes.tsx'
import { Planos } from './abas/Planos.tsx'
import { Servidor } from './abas/Servidor.tsx'
import { Temas } from './abas/Temas.tsx'
import { CheckoutLoja } from './checkout/CheckoutLoja.tsx'
import './Loja.css'

/**
 * The order here is the order of the strip. The first entry is also the fallback panel, so it must
 * be one without equipe.
 */
const ABAS: readonly { id: AbaDaLoja; nome: string; Painel: ComponentType; equipe?: true }[] = [
  { id: 'destaques', nome: 'Destaques', Painel: Destaques },
  { id: 'planos', nome: 'Planos', Painel: Planos },
  { id: 'efeitos', nome: 'Efeitos', Painel: Efeitos },
  { id: 'nomes', nome: 'Nomes', Painel: Nomes },
  { id: 'temas', nome: 'Temas', Painel: Temas },
  { id: 'servidor', nome: 'Servidor', Painel: Servidor },
  { id: 'mascote', nome: 'Mascote', Painel: Mascote },
  { id: 'casa', nome: 'Conta da casa', Painel: ContaDaCasa, equipe: true },
]

const Cabeca = () => (
  <header className="loja-cabeca">
    <span className="loja-emblema">
      <IconLoja size={26} />
    </span>
    <h1>Loja</h1>
    <p>Tudo o que você usa hoje continua grátis. A Loja é para quem quer mais, e é ela que mantém o Murel no ar.</p>
    <small>Pix instantâneo · Cartão Brasil e Internacional · sem fidelidade</small>
  </header>
)

export default function Loja({ abaInicial = 'destaques' }: { abaInicial?: AbaDaLoja }) {
  const equipe = useServidores((s) => s.equipe)
  const { servidorAtual, estado, conhecido, carregando, carregarEstado } = useEstadoDaLoja()
  // The tab and its starting item live in one state, so a panel never renders with the item meant
  // for another tab.
  const [lugar, setLugar] = useState<{ aba: AbaDaLoja; inicial?: string | undefined }>({ aba: abaInicial })
  const [compra, setCompra] = useState<Compra | null>(null)
  const rolagem = useRef<HTMLDivElement>(null)
  useFocoRetomado(rolagem)

  const onAtualizarEstado = useCallback(() => {
    // A plan's badge comes with presence.
    atualizarPresenca()
    return carregarEstado()
  }, [carregarEstado])

  // The state setters and the ref keep their identity, so they are left out of the dependencies.
  // Opening or closing the checkout leaves this value as it was, and consumers of the context
  // don't render again for it.
  const vitrine = useMemo(
    () => ({
      estado,
      conhecido,
      carregando,
      servidorAtual,
      inicial: lugar.inicial,
      onAtualizarEstado,
      onComprar: (item: ItemDoCatalogo, anual = false) => setCompra({ item, anual }),
      // Leaving out inicial clears the one from the previous jump.
      irPara(aba: AbaDaLoja, inicial?: string) {
        rolagem.current?.scrollTo({ top: 0 })
        setLugar({ aba, inicial })
      },
    }),
    [estado, conhecido, carregando, servidorAtual, lugar.inicial, onAtualizarEstado],
  )

  const visiveis = ABAS.filter((aba) => equipe || !aba.equipe)
  // A tab that isn't visible falls back to the first one: 'casa' without equipe opens 'destaques'.
  // The requested tab stays in lugar, so 'casa' opens by itself if equipe turns true later.
  const aberta = visiveis.find(({ id }) => id === lugar.aba) ?? ABAS[0]
  // filter keeps the same ABAS objects, so this element changes only with the tab. Reusing it
  // spares the panel a render when Loja renders for its own reasons, such as a new compra.
  const painel = useMemo(() => aberta && <aberta.Painel />, [aberta])
  if (!aberta) return null

  return (
    <LojaContext value={vitrine}>
      <div ref={rolagem} className="loja">
        <Cabeca />
        <div className="loja-tira" data-equipe={equipe || undefined}>
          <Abas
            rotulo="Seções da Loja"
            className="loja-abas"
            abas={visiveis.map(({ id, nome }) => ({ id, rotulo: nome }))}
            atual={aberta.id}
            onTrocar={vitrine.irPara}
          />
        </div>
        <div key={aberta.id} className="loja-painel" role="tabpanel" aria-label={aberta.nome}>
          {painel}
        </div>
      </div>
      {compra && <CheckoutLoja compra={compra} onFechar={() => setCompra(null)} />}
    </LojaContext>
  )
}
