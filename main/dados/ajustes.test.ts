import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { app } from 'electron'
import { expect, test, vi } from 'vitest'
import type { Registro } from '#comum/json.ts'
import { ajustes, preserveGamePreferences } from './ajustes.ts'
import { anotarConfig, loadConfig, saveConfig } from './config.ts'
import { pastaDeDados } from './pasta.ts'
import { registrarConfig } from './pedidos.ts'

type Chave = keyof typeof ajustes

const daPagina = (registro: Registro) => saveConfig(preserveGamePreferences(registro, loadConfig()))

/** Of each row: what it is at first, what is asked of it, and what it is then. */
const LINHAS: Record<Chave, [padrao: unknown, pedido: unknown, depois: unknown]> = {
  lolAutoAceitar: [false, true, true],
  lolSoPresente: [false, true, true],
  cs2AutoAceitar: [false, true, true],
  cs2SoPresente: [false, true, true],
  cs2GsiToken: ['', 'c0ffee', 'c0ffee'],
  sobreposicao: [
    { ativa: true, soFalando: false, telaCheia: true },
    { ativa: 0, soFalando: 'sim', x: 7 },
    { ativa: false, soFalando: true, telaCheia: true },
  ],
  painelLol: [{ ativo: true }, { ativo: undefined, escala: 2 }, { ativo: false }],
  painelRobrun: [{ ativo: true, modo: 'sempre' }, { modo: 'segurar' }, { ativo: true, modo: 'segurar' }],
  robrunAuto: [{ lerTela: true }, { lerTela: null }, { lerTela: false }],
  fecharParaBandeja: [true, false, false],
  avisoBandeja: [false, true, true],
  robloxCompartilhar: [true, false, false],
}
const linhas = Object.entries(LINHAS) as [Chave, (typeof LINHAS)[Chave]][]

test.each(linhas)(
  '%s is changed by its request alone, never by a save of the page',
  (chave, [padrao, pedido, depois]) => {
    saveConfig({})
    daPagina({ tema: 'neve', [chave]: depois })
    expect(loadConfig()).toEqual({ tema: 'neve' })
    expect(ajustes[chave].ler()).toEqual(padrao)

    expect(ajustes[chave].mudar(pedido)).toEqual(depois)
    daPagina({ tema: 'ouro' })
    daPagina({ tema: 'ouro', [chave]: padrao })
    expect(loadConfig()).toEqual({ tema: 'ouro', [chave]: depois })
    expect(ajustes[chave].ler()).toEqual(depois)
  },
)

test.each<[Chave, guardado: unknown, lido: unknown]>([
  ['fecharParaBandeja', 0, true],
  ['cs2AutoAceitar', 'true', false],
  ['sobreposicao', 'sim', { ativa: true, soFalando: false, telaCheia: true }],
  ['painelLol', { escala: 1.2, x: 7 }, { ativo: true, escala: 1.2, x: 7 }],
  ['painelRobrun', { ativo: false, modo: 'f8', y: 7 }, { ativo: false, modo: 'segurar', y: 7 }],
  ['painelRobrun', { modo: 'nunca' }, { ativo: true, modo: 'sempre' }],
])('%s stored as %j reads %j, and a request that says nothing leaves it so', (chave, guardado, lido) => {
  saveConfig({ [chave]: guardado } as Registro)
  expect(ajustes[chave].ler()).toEqual(lido)
  expect(ajustes[chave].mudar(null)).toEqual(lido)
})

test('a drag that the disk refuses throws at nobody', async () => {
  const dito = vi.spyOn(console, 'error').mockImplementation(() => {})
  const naFrente = join(pastaDeDados, 'murel-config.json.tmp')
  mkdirSync(naFrente)
  expect(() => ajustes.sobreposicao.mudar({ ativa: false })).toThrow()
  ajustes.sobreposicao.anotar({ x: 7, y: 8 })
  await vi.waitFor(() => expect(dito).toHaveBeenCalledOnce(), 60_000)
  expect(ajustes.sobreposicao.ler()).toMatchObject({ ativa: false, x: 7, y: 8 })
  rmSync(naFrente, { recursive: true })
})

test('leaving writes what was changed a moment before', () => {
  registrarConfig()
  anotarConfig({ tema: 'neve' })
  app.emit('will-quit', {})
  expect(JSON.parse(readFileSync(join(pastaDeDados, 'murel-config.json'), 'utf8'))).toEqual({ tema: 'neve' })
})
