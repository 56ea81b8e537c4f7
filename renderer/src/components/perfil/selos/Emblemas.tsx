import { EMBLEMAS } from '../../../lib/jogos/emblemasLol.ts'
import { corFaceit, corGc, corPremier, numeroPremier } from '../../../lib/jogos/ranksCs.ts'
import { tingido } from './tingido.ts'
import './Emblemas.css'

interface PropsDeNivel {
  nivel: number
  /** Pixels across. */
  tamanho?: number
  semNumero?: boolean
}

const OCTOGONO = 'M12 .6 21.4 5.1 23.7 15.3 17.2 23.4H6.8L.3 15.3 2.6 5.1Z'
const ANEL = `${OCTOGONO}M12 2.8 19.7 6.5 21.6 14.8 16.3 21.4H7.8L2.5 14.8 4.4 6.5Z`

export function EmblemaGc({ nivel, tamanho = 24, semNumero = false }: PropsDeNivel) {
  const cor = corGc(nivel)
  return (
    <svg className="emblema" viewBox="0 0 24 24" width={tamanho} height={tamanho} aria-hidden="true">
      <path d={OCTOGONO} fill={`color-mix(in srgb, ${cor} 22%, #15161c)`} />
      <path d={ANEL} fill={cor} fillRule="evenodd" />
      {!semNumero && (
        <text x={12} y={12.6} fill="#fff" fontSize={nivel >= 10 ? 8.4 : 9.6}>
          {nivel}
        </text>
      )}
    </svg>
  )
}

const RAIO = 15.5
const VOLTA = 2 * Math.PI * RAIO
const ARCO = 0.75 * VOLTA

export function EmblemaFaceit({ nivel, tamanho = 24, semNumero = false }: PropsDeNivel) {
  const cor = corFaceit(nivel)
  const cheio = ARCO * Math.min(1, Math.max(0.1, nivel / 10))
  return (
    <svg className="emblema" viewBox="0 0 38 38" width={tamanho} height={tamanho} aria-hidden="true">
      <circle cx={19} cy={19} r={18.5} fill="#1f1f22" />
      <g fill="none" strokeWidth={3} transform="rotate(135 19 19)">
        <circle cx={19} cy={19} r={RAIO} stroke="#fff" strokeOpacity={0.12} strokeDasharray={`${ARCO} ${VOLTA}`} />
        <circle cx={19} cy={19} r={RAIO} stroke={cor} strokeDasharray={`${cheio} ${VOLTA}`} />
      </g>
      {!semNumero && (
        <text x={19} y={20} fill={cor} fontSize={nivel >= 10 ? 14 : 16}>
          {nivel}
        </text>
      )}
    </svg>
  )
}

export function FaixaPremier({ valor }: { valor: number }) {
  const [grande, pequeno] = numeroPremier(valor)
  return (
    <span className="emblema-premier" {...tingido(corPremier(valor))}>
      <b>
        {grande}
        <small>{pequeno}</small>
      </b>
    </span>
  )
}

export function EmblemaLol({ tier, tamanho = 24 }: { tier: string; tamanho?: number }) {
  const src = EMBLEMAS.get(tier)
  return src && <img className="emblema" src={src} width={tamanho} height={tamanho} alt="" draggable={false} />
}
