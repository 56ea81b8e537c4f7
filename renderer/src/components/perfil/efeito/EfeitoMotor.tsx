import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { type Ficha, resolverOpcoes } from '../../../lib/fx/ficha.ts'
import type { Contexto } from '../../../lib/fx/motor/execucao.ts'
import { type Motor, montarFx } from '../../../lib/fx/motor/index.ts'
import type { Nivel } from '../../../lib/fx/motor/qualidade.ts'
import { useOrcamento } from '../../../lib/fx/orcamento.ts'
import { sementeDe } from '../../../lib/fx/semente.ts'
import type { Criar } from '../../../lib/fx/tipos.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { apontar, inclinar, tremer } from './gestos.ts'
import { type Lugar, Slots } from './Slots.tsx'
import { usePaleta } from './usePaleta.ts'

export interface PropsDoMotor {
  ficha: Ficha
  /** The level that it plays at while the machine has room. */
  teto: Nivel
  /** Another value plays it again from its start. */
  chave?: number
  /** The owner's account. */
  dono?: string | null
  contexto?: Contexto
  pausado?: boolean
  perfil?: Membro | null
  /** As a profile stores them. */
  opcoes?: unknown
}

/** This many lost contexts, each within this time of the one before, give the GPU up. */
const PERDAS_DEMAIS = 2
const PERDAS_SEGUIDAS_MS = 60_000

/** The effect's factory, once it has been fetched. */
function useCriar({ carregar }: Ficha): Criar | undefined {
  const [chegou, setChegou] = useState<{ por: Ficha['carregar']; criar: Criar }>()
  useEffect(() => {
    let vale = true
    carregar?.().then(
      (criar) => vale && setChegou({ por: carregar, criar }),
      (erro) => console.warn('[fx] preset:', erro),
    )
    return () => {
      vale = false
    }
  }, [carregar])
  return chegou?.por === carregar ? chegou?.criar : undefined
}

/** Runs the engine on the card that it is a direct child of. A restart of the same effect goes on at the same time. */
export function EfeitoMotor(props: PropsDoMotor) {
  const { ficha, teto, chave = 0, dono = null, contexto = 'popup', pausado = false, perfil = null, opcoes } = props
  const reduzido = useOrcamento((o) => o.reduzido)
  const transmitindo = useOrcamento((o) => o.transmitindo)
  const [perdas, setPerdas] = useState({ n: 0, desde: 0 })
  const [lugar, setLugar] = useState<Lugar>()
  const criar = useCriar(ficha)
  const qualidade = transmitindo || perdas.n >= PERDAS_DEMAIS ? 'baixo' : teto
  // Taken apart, since every pull of presence may bring an equal record anew.
  const { intensidade, voz, fase, cor } = resolverOpcoes(ficha, opcoes, sementeDe(dono ?? perfil?.name))
  const paleta = usePaleta(ficha, cor, perfil?.avatar || perfil?.steamAvatar)

  const motor = useRef<Motor>(null)
  const vivo = useRef({ paleta, perfil }).current
  const parouEm = useRef({ vez: '', t: 0 })
  const estaPausado = useEffectEvent(() => pausado)

  useEffect(() => {
    Object.assign(vivo, { paleta, perfil })
  }, [vivo, paleta, perfil])

  // biome-ignore lint/correctness/useExhaustiveDependencies: a still picture is drawn again in other colours
  useEffect(() => motor.current?.redesenhar(), [paleta])

  useEffect(() => {
    if (!lugar || !criar) return
    const { cartao } = lugar
    const vez = `${ficha.id}:${chave}`
    const mouse = { x: 0, y: 0, dentro: false }
    cartao.classList.add('fx-ativo')
    const este = montarFx({
      ...lugar,
      preset: criar(),
      ficha,
      qualidade,
      contexto,
      reduzido,
      dono,
      mouse,
      vivo,
      opcoes: { intensidade, voz, fase, cor },
      pausado: estaPausado(),
      tInicial: parouEm.current.vez === vez ? parouEm.current.t : 0,
      onTremer: (forca) => tremer(cartao, forca),
      // A reset of the GPU takes all of an effect's contexts at once, and is one loss.
      onPerdeuGpu() {
        const desde = performance.now()
        setPerdas({ n: desde - perdas.desde < PERDAS_SEGUIDAS_MS ? perdas.n + 1 : 1, desde })
      },
      // Once only: a layer without a twin asks for its context at every level.
      onSemGpu: () => setPerdas((antes) => (antes.n < PERDAS_DEMAIS ? { ...antes, n: PERDAS_DEMAIS } : antes)),
    })
    motor.current = este
    const soltar = apontar(cartao, mouse)
    return () => {
      parouEm.current = { vez, t: este.agora() }
      este.parar()
      soltar()
      cartao.classList.remove('fx-ativo')
    }
  }, [lugar, criar, ficha, chave, dono, qualidade, contexto, reduzido, perdas, vivo, intensidade, voz, fase, cor])

  useEffect(() => motor.current?.pausar(pausado), [pausado])

  const inclina = contexto === 'popup' && !reduzido && ficha.inclinar !== false
  useEffect(() => (lugar && inclina ? inclinar(lugar) : undefined), [lugar, inclina])

  return <Slots efeito={ficha.id} comFora={contexto === 'popup'} aoMontar={setLugar} />
}
