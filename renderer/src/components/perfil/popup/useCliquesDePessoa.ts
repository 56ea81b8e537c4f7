import { type MouseEvent, useMemo } from 'react'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import type { Popup } from '../../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'

/** For whatever stands for a person: a click opens their card, a right click their menu. */
export function useCliquesDePessoa(conta: string) {
  const { ler } = useEscopo()
  return useMemo(() => {
    const abrir = (tipo: Popup['tipo']) => (e: MouseEvent) => {
      e.preventDefault()
      e.stopPropagation()
      // A click made with the keyboard has no place of its own.
      const { left, bottom } = e.currentTarget.getBoundingClientRect()
      ler(useNavegacao).abrirUsuario(tipo, conta, e.clientX || left, e.clientY || bottom)
    }
    return { onClick: abrir('card'), onContextMenu: abrir('menu') }
  }, [ler, conta])
}
