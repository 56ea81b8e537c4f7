import { Suspense } from 'react'
import { useCentro } from '../../lib/navegacao/centro.ts'
import { ErrorBoundary } from '../base/estados/ErrorBoundary.tsx'
import { Carregando } from '../base/estados/Estado.tsx'
import { FundoVivo } from '../base/fundo/FundoVivo.tsx'
import { Faixas } from './Faixas.tsx'
import { ABAIXO, TELAS } from './telas.ts'

/** The centre column: banners, one screen, and below it the chat or the friends. */
export function Centro() {
  const tela = useCentro((c) => c.tela)
  const abaixo = useCentro((c) => c.abaixo)
  return (
    <section className="room-centro palco">
      <FundoVivo />
      <Faixas />
      {[tela && TELAS[tela], abaixo && ABAIXO[abaixo]].map(
        (parte) =>
          parte && (
            <ErrorBoundary key={parte.nome} nome={parte.nome}>
              <Suspense fallback={<Carregando />}>
                <parte.Tela />
              </Suspense>
            </ErrorBoundary>
          ),
      )}
    </section>
  )
}
