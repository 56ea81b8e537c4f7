import { LocalTrack, RemoteTrack, type Track } from 'livekit-client'
import { useEffect, useRef } from 'react'
import { lerRelatorio } from '../../../lib/chamada/diagnostico/relatorio.ts'
import { criarLeitor } from '../../../lib/chamada/palco/estatisticas.ts'
import { repetir } from '../../../lib/estado/gatilhos.ts'

const A_CADA_MS = 2000

/** How a screen is being sent or received. The lines are written straight into their elements. */
export function TileStats({ track, isLocal }: { track: Track; isLocal: boolean }) {
  const caixa = useRef<HTMLDivElement>(null)

  useEffect(() => {
    if (!(track instanceof LocalTrack || track instanceof RemoteTrack)) return
    const ler = criarLeitor(isLocal)
    let ativo = true
    const medir = async () => {
      const relatorio = await lerRelatorio(track).catch(() => undefined)
      const linhas = ativo && relatorio && ler(relatorio, performance.now())
      for (const [i, texto] of (linhas || []).entries()) caixa.current?.children[i]?.replaceChildren(texto)
    }
    void medir()
    const parar = repetir(medir, A_CADA_MS)
    return () => {
      ativo = false
      parar()
    }
  }, [track, isLocal])

  return (
    <div ref={caixa} className="ladrilho-numeros">
      <div />
      <div />
      <div className="ladrilho-alerta" />
    </div>
  )
}
