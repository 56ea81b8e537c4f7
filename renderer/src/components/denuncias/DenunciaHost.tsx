import { lazy, useEffect, useState } from 'react'
import { type AlvoDeDenuncia, DENUNCIAR } from './abrirDenuncia.ts'

const DenunciaDialog = lazy(() => import('./DenunciaDialog.tsx'))

/** Opens the report dialog for whatever is announced. The same target again keeps what was typed. */
export function DenunciaHost() {
  const [alvo, setAlvo] = useState<AlvoDeDenuncia>()

  useEffect(() => {
    const abrir = ({ detail }: CustomEvent<AlvoDeDenuncia>) => setAlvo(detail)
    window.addEventListener(DENUNCIAR, abrir)
    return () => window.removeEventListener(DENUNCIAR, abrir)
  }, [])

  return alvo && <DenunciaDialog key={`${alvo.alvo} ${alvo.id}`} alvo={alvo} onClose={() => setAlvo(undefined)} />
}
