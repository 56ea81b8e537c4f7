import { useEffect, useState } from 'react'
import { repetir } from '../estado/gatilhos.ts'
import { horaDoServico } from '../estado/horaDoServico.ts'

const SEGUNDO_MS = 1000

const doisDigitos = (valor: number) => String(Math.floor(valor)).padStart(2, '0')

/** The countdown to a moment. It reads the clock, so it is right after the machine has slept. */
export function useRelogio(fim: number | undefined): { resta?: number; texto: string } {
  const [hora, setHora] = useState(horaDoServico)
  useEffect(() => (fim ? repetir(() => setHora(horaDoServico()), SEGUNDO_MS) : undefined), [fim])

  if (!fim) return { texto: '' }
  const resta = Math.max(0, fim - hora)
  const segundos = resta / SEGUNDO_MS
  return { resta, texto: `${doisDigitos(segundos / 60)}:${doisDigitos(segundos % 60)}` }
}
