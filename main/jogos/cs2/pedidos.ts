import { spawn } from 'node:child_process'
import type { Cs2AcceptorSnapshot } from '#comum/cs2/aceite.ts'
import { ponte } from '#comum/ponte/index.ts'
import type { Aceite } from '#comum/ponte/jogos.ts'
import { ajustes } from '../../dados/ajustes.ts'
import { pararAoSair } from '../../paradas.ts'
import { empurrar, handleTrusted } from '../../ponte/portao.ts'
import { nativo } from '../../sistema/ambiente.ts'
import { powershell } from '../../sistema/powershell.ts'
import { estaNoPc } from '../presente.ts'
import { type Cs2Acceptor, createCs2Acceptor } from './aceite.ts'
import { instalarAoVivo, ligarAoVivo, pararAoVivo } from './aoVivo.ts'

let aceitador: Cs2Acceptor | undefined

function cs2(): Cs2Acceptor {
  aceitador ??= createCs2Acceptor({
    command: powershell(),
    script: nativo('murel-cs2', 'accept.ps1'),
    platform: process.platform,
    spawn,
    present: estaNoPc,
    onChange: (snapshot) => empurrar(ponte.onCs2Status, snapshot),
  })
  return aceitador
}

/** Starts or stops accepting matches, as the configuration says. */
export const ajustarAceiteDoCs2 = (): Cs2AcceptorSnapshot =>
  cs2().configure({ aceitar: ajustes.cs2AutoAceitar.ler(), soPresente: ajustes.cs2SoPresente.ler() })

function mudarAceite(mudanca: Partial<Aceite> | undefined): Cs2AcceptorSnapshot {
  ajustes.cs2AutoAceitar.mudar(mudanca?.aceitar === true ? process.platform === 'win32' : mudanca?.aceitar)
  ajustes.cs2SoPresente.mudar(mudanca?.soPresente)
  return ajustarAceiteDoCs2()
}

export function registrarCs2(): void {
  handleTrusted(ponte.cs2Status, () => cs2().snapshot())
  handleTrusted(ponte.cs2AutoAceitar, mudarAceite)
  handleTrusted(ponte.cs2AoVivo, ligarAoVivo)
  handleTrusted(ponte.cs2InstalarAoVivo, instalarAoVivo)
  pararAoSair(() => aceitador?.stop())
  pararAoSair(pararAoVivo)
}
