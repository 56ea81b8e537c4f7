import { lazy, Suspense } from 'react'
import { useCentro } from '../../lib/centro.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { useCommunity } from '../../lib/servidores/useCommunity.ts'
import { ErrorBoundary } from '../base/estados/ErrorBoundary.tsx'
import { Carregando, Vazio } from '../base/estados/Estado.tsx'
import { FundoVivo } from '../base/fundo/FundoVivo.tsx'
import { IconHash } from '../icons/index.ts'
import { Faixas } from './Faixas.tsx'
import { ABAIXO, TELAS } from './telas.ts'

const TVRoom = lazy(() => import('../tv/TVRoom.tsx'))

/** It keeps this one place in the tree whatever its form, or its player would load again. */
function SalaDeTv() {
  const tvRoom = useChamada((c) => c.murelToken && c.tvRoom)
  if (!tvRoom) return null
  return (
    <ErrorBoundary key={tvRoom} nome="A sala de vídeo">
      <Suspense>
        <TVRoom channel={tvRoom} />
      </Suspense>
    </ErrorBoundary>
  )
}

function SemCanais() {
  const vazio = useCommunity((c) => c.ready && !c.text.length)
  const aCaminho = useCommunity((c) => Boolean(c.server) && !c.ready && !c.error)
  const naTv = useCentro((c) => c.tvNoCentro)
  if (naTv) return null
  return (
    <>
      <h1 className="so-leitor">Murel</h1>
      {aCaminho && <Carregando />}
      {vazio && (
        <Vazio
          icone={<IconHash size={24} />}
          titulo="Nenhum canal de texto"
          texto="Quando este servidor tiver um, a conversa aparece aqui."
        />
      )}
    </>
  )
}

/** The centre column: banners, one screen, and below it the chat or the friends. */
export function Centro() {
  const tela = useCentro((c) => c.tela)
  const abaixo = useCentro((c) => c.abaixo)
  return (
    <>
      <div className="room-fundo palco">
        <FundoVivo />
      </div>
      <section className="room-centro">
        <Faixas />
        <SalaDeTv />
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
        {!tela && !abaixo && <SemCanais />}
      </section>
    </>
  )
}
