/** How much of something is done, from 0 to 1. */
export function Barra({ rotulo, fracao }: { rotulo: string; fracao: number }) {
  const porcento = Math.min(100, Math.max(0, Math.round(fracao * 100)))
  return (
    <div className="cq-barra" role="progressbar" aria-label={rotulo} aria-valuenow={porcento}>
      <i style={{ width: `${porcento}%` }} />
    </div>
  )
}
