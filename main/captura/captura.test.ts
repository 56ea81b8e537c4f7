/*
 * Tests how a capture request finds its source and how the GPU maker is found, saved and used.
 * Requests read and write the shared object escolha, with Electron's source list replaced by a
 * spy, so each test sets its own selected id. The maker's tests pass in the platform and the
 * registry's answer, and use a new temporary folder each time so that no saved maker leaks between
 * them.
 */
import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type DesktopCapturerSource, desktopCapturer } from 'electron'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { escolha, fonteDoPedido } from './escolha.ts'
import { featuresDoEncoder, lerOuDetectarVendor, lerVendorSalvo, salvarVendor, vendorAtivo } from './placa.ts'

describe('a capture request', () => {
  const fonte = (id: string, name = id) => ({ id, name }) as DesktopCapturerSource
  const getSources = vi.spyOn(desktopCapturer, 'getSources')
  beforeEach(() => {
    // The second name has 100 characters so that the cut to 80 shows in the recorded choice.
    getSources.mockReset().mockResolvedValue([fonte('window:1:0'), fonte('window:2:0', 'j'.repeat(100))])
    escolha.fontesCapturadas.clear()
  })

  test('gets the picked source of the last list without asking the system again', async () => {
    escolha.selectedSourceId = 'screen:0:0'
    escolha.fontesCapturadas.set('screen:0:0', fonte('screen:0:0', 'Tela inteira'))
    expect((await fonteDoPedido())?.id).toBe('screen:0:0')
    expect(escolha.fonteEscolhida).toEqual({ tipo: 'tela', nome: 'Tela inteira' })
    // The source was already in fontesCapturadas, so a second listing would be wasted work.
    expect(getSources).not.toHaveBeenCalled()
  })

  test('finds a picked window that the last list lacks', async () => {
    escolha.selectedSourceId = 'window:2:0'
    expect((await fonteDoPedido())?.id).toBe('window:2:0')
    // The id begins with "window", so screens are left out of the listing.
    expect(getSources.mock.calls[0]?.[0].types).toEqual(['window'])
    expect(escolha.fonteEscolhida).toEqual({ tipo: 'janela', nome: 'j'.repeat(80) })
  })

  test.each([
    ['the picked window has closed', () => {}],
    ['the system can not list its windows', () => getSources.mockRejectedValue(new Error('sem acesso'))],
  ])('gets nothing, never another window, when %s', async (_, preparar) => {
    preparar()
    escolha.selectedSourceId = 'window:9:0'
    expect(await fonteDoPedido()).toBeUndefined()
    // The choice must be empty as well, or the diagnostics would name a source that is not being
    // shared.
    expect(escolha.fonteEscolhida).toBeNull()
  })
})

describe('the GPU maker', () => {
  const pastaNova = () => mkdtempSync(join(tmpdir(), 'murel-'))
  // Imitates the registry's printed lines, one per card, with the maker's id in hexadecimal after
  // "ven_".
  const registro = (...ids: string[]) => ids.map((id) => `MatchingDeviceId REG_SZ pci\\ven_${id}&dev_1`).join('\r\n')

  test.each([
    ['the first real card of the registry', registro('1414', '10DE', '1002'), 0x10de],
    ['nothing when only the software adapter is there', registro('1414'), null],
    ['nothing when the registry has no answer', '', null],
  ])('is %s', (_, saida, vendor) => {
    const pasta = pastaNova()
    // In the first case 1414 is passed over and 10DE wins over the later 1002; the next check
    // reads the same result back from the folder.
    expect(lerOuDetectarVendor(pasta, 'win32', () => saida)).toBe(vendor)
    expect(lerVendorSalvo(pasta)).toBe(vendor)
  })

  test('is asked of the registry only on Windows and only without a saved one', () => {
    const executar = vi.fn(() => registro('1002'))
    const pasta = pastaNova()
    expect(lerOuDetectarVendor(pasta, 'linux', executar)).toBeNull()
    // The saved maker must be a number: "AMD" is not accepted, so the next call asks the registry.
    // The call after it finds 0x1002 saved, which leaves the count at one.
    writeFileSync(join(pasta, 'placa-de-video.json'), '{"vendor":"AMD"}')
    expect(lerOuDetectarVendor(pasta, 'win32', executar)).toBe(0x1002)
    expect(lerOuDetectarVendor(pasta, 'win32', executar)).toBe(0x1002)
    expect(executar).toHaveBeenCalledTimes(1)
    // The answer tells whether the saved maker changed: 0x1002 is already there, 0x10de is new.
    expect([salvarVendor(pasta, 0x1002), salvarVendor(pasta, 0x10de)]).toEqual([false, true])
  })

  test.each([
    ['active', [{ vendorId: 0x10de }, { vendorId: 0x1002, active: true }], 0x1002],
    ['first real', [{ vendorId: 0x1414, active: true }, { vendorId: 0x8086 }], 0x8086],
    ['missing', 'nada', null],
  ])('in use is the %s card', (_, placas, vendor) => {
    // An active card does not win if it is 0x1414: the second case passes it over for 0x8086. A
    // value that is not a list gives null.
    expect(vendorAtivo(placas)).toBe(vendor)
  })

  test('decides the encoder features of the next start', () => {
    expect(featuresDoEncoder(0x1002)).toHaveLength(4)
    expect(featuresDoEncoder(0x10de)).toEqual([])
  })
})
