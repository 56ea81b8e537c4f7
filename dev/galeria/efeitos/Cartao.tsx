/*
 * Shows any effect on the application's own card or miniature, with an invented owner. The card
 * mounts first; once its root element is in the document, it is kept in state and the effect is
 * portalled into it. A call for the owner is published to the ambient state, apart from the React
 * tree, so it can change while the card is open.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import { ConteudoDoCartao, RaizDoCartao } from '../../../renderer/src/components/perfil/cartao/ConteudoDoCartao.tsx'
import { UserCard } from '../../../renderer/src/components/perfil/cartao/UserCard.tsx'
import { Miniatura } from '../../../renderer/src/components/perfil/efeito/Miniatura.tsx'
import { createApi } from '../../../renderer/src/lib/api/index.ts'
import { criarEscopo, EscopoContext } from '../../../renderer/src/lib/estado/escopo.ts'
import { publicarAmbiente } from '../../../renderer/src/lib/fx/ambiente.ts'
import type { Contexto } from '../../../renderer/src/lib/fx/motor/execucao.ts'
import { EFEITOS } from '../../../renderer/src/lib/fx/presets/index.ts'
import type { Membro } from '../../../renderer/src/lib/presenca/membros.ts'
import { ENSAIO } from './ensaio.ts'

export const FICHAS = [ENSAIO, ...EFEITOS]

/**
 * The `satisfies` check keeps the literal keys, so `Onde` is exactly these four names. Both sizes
 * of the card run as a popup.
 */
export const CONTEXTOS = {
  compacto: 'popup',
  completo: 'popup',
  previa: 'previa',
  miniatura: 'vitrine',
} satisfies Record<string, Contexto>

export type Onde = keyof typeof CONTEXTOS

/**
 * Percent-encoded before it enters the data URL, because a raw # in a colour would begin a
 * fragment and cut the picture short.
 */
const RETRATO = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8" width="96" height="96">
  <path fill="#17857a" d="M0 0h8v8H0z"/><g fill="#ffa45c"><circle cx="4" cy="3.2" r="1.5"/><circle cx="4" cy="8" r="2.8"/></g></svg>`

export const DONA: Membro = {
  name: 'beatriz',
  exibicao: 'Beatriz Lima',
  avatar: `data:image/svg+xml,${encodeURIComponent(RETRATO)}`,
  me: false,
  online: true,
  presenca: 'disponivel',
  voice: null,
  sharing: false,
  bio: 'Suporte de coração.',
  roles: [],
  selos: [
    { tipo: 'conquista', id: 'murel_4', nome: 'Gárgula', raridade: 'lendario' },
    { tipo: 'rating', valor: 21_050 },
  ],
}

/** Puts the owner in a call of her own. */
export function porNaChamada({ falando = false, mudo = false }, conta = DONA.name): void {
  // The identity must equal the owner's name, as the same name goes into the set of speakers. With
  // an empty state she is in the call, silent, with her microphone on.
  const localParticipant = { identity: conta, isMicrophoneEnabled: !mudo, trackPublications: new Map() }
  publicarAmbiente({
    sala: { localParticipant, remoteParticipants: new Map() },
    falando: new Set(falando ? [conta] : []),
  })
}

/**
 * Made once for the module, so rerenders keep the same context value and all cards share it.
 */
const escopo = criarEscopo(createApi({ tokenUrl: location.origin, name: 'ana' }))
const nada = () => {}

interface Props {
  onde: Onde
  pessoa: Membro
  /** Where the compact card opens. */
  x: number
  y: number
  onClose?: () => void
  /** Becomes a direct child of the card, as its owner's effect would. */
  children: ReactNode
}

/** The real card, or the miniature, round any effect at any level. */
export function Cartao({ onde, pessoa, x, y, onClose = nada, children }: Props) {
  // State instead of a ref object: setting it renders again, and the effect below then runs with
  // the element in place.
  const [previa, setPrevia] = useState<HTMLElement | null>(null)
  const [cartao, setCartao] = useState<Element | null>(null)
  // The popup is looked up in the whole document and the first match wins, so only one such card
  // should be open at a time. When there is no match the state goes back to null and the children
  // are taken out.
  useEffect(() => {
    const raiz = onde === 'previa' ? previa?.firstElementChild : document.querySelector('.uc-popup .cartao-perfil')
    // Set before the state that mounts the children, so they find the card already marked.
    raiz?.toggleAttribute('data-escuro', true)
    setCartao(raiz ?? null)
  }, [onde, previa])

  // Stays below the hooks, which React must meet in the same order on every render.
  if (onde === 'miniatura') return <Miniatura>{children}</Miniatura>
  return (
    <EscopoContext value={escopo}>
      {onde === 'previa' ? (
        <div ref={setPrevia} style={{ width: 344 }}>
          <RaizDoCartao efeito={undefined}>
            <ConteudoDoCartao user={pessoa} previa />
          </RaizDoCartao>
        </div>
      ) : (
        <UserCard user={pessoa} x={x} y={y} inicioCompleto={onde === 'completo'} onMessage={nada} onClose={onClose} />
      )}
      {cartao && createPortal(children, cartao)}
    </EscopoContext>
  )
}
