import { expect, onTestFinished, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { empurrar, murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste } from '../../../teste/tela.tsx'
import { ATALHOS_PADRAO, normalizarAtalhos } from '../../preferencias/atalhos.ts'
import { nomeDoAtalho } from '../../preferencias/teclas.ts'
import { useChamada } from '../../sala/estado.ts'
import { avisoDoAtalho } from './avisos.ts'
import { atalhosNaJanela } from './naJanela.ts'
import { vigiarAtalhos } from './vigiar.ts'

test.each([
  ['nonsense', {}],
  [{ modo: 'x', ptt: [18, 17, 17, 300, 65, 66, 67] }, { ptt: [17, 18, 65, 66] }],
  [{ mutar: [], ensurdecer: 7 }, { mutar: [] }],
  [{ mutar: [77, 17, 77, 16, 300, 0, 2.5, '65'] }, {}],
])('stored %j differs from the defaults by %j', (guardado, diferenca) => {
  expect(normalizarAtalhos(guardado)).toEqual({ ...ATALHOS_PADRAO, ...diferenca })
})

test.each([
  [[77, 18, 16, 17], 'Ctrl + Shift + Alt + M'],
  [[112, 135, 48, 97], 'F1 + F24 + 0 + Num 1'],
  [[186, 5, 250], 'Ç + Mouse 4 + Tecla 250'],
  [[], ''],
])('%j is called "%s"', (combo, nome) => {
  expect(nomeDoAtalho(combo)).toBe(nome)
})

test.each<[number[], RegExp]>([
  [[68, 17], /mesmo atalho de “Ensurdecer”/],
  [[16, 77], /enquanto você digita/],
  ...[[17, 77], [120], [19], [5], []].map((combo): [number[], RegExp] => [combo, /^$/]),
])('muting by %j warns %s', (mutar, aviso) => {
  expect(avisoDoAtalho('mutar', { ptt: [], mutar, ensurdecer: [17, 68] }) ?? '').toMatch(aviso)
})

test('in the window, typing fires nothing without Ctrl, and losing the focus lets go', async () => {
  const feitos: string[] = []
  const anotar = (id: string) => (apertou: boolean) => feitos.push(`${apertou ? '+' : '-'}${id}`)
  const acoes = { ptt: anotar('ptt'), mutar: anotar('mutar'), ensurdecer: anotar('ensurdecer') }
  onTestFinished(atalhosNaJanela({ ptt: [86], mutar: [17, 77], ensurdecer: [] }, acoes))

  const campo = document.body.appendChild(document.createElement('input'))
  await userEvent.type(campo, 'v{Control>}m{/Control}')
  campo.remove()
  await userEvent.keyboard('{v>3}')
  window.dispatchEvent(new Event('blur'))
  expect(feitos).toEqual(['+mutar', '-mutar', '+ptt', '-ptt'])
  await userEvent.keyboard('{/v}')
})

test('in a call, a watcher of the system’s keys that ends is asked for again, later each time, and leaves none held', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  murelApp.teclas.definir.mockResolvedValue({ ativo: true })
  const escopo = escopoDeTeste({}, { atalhos: { modo: 'ptt', ptt: [86] } })
  const { setState } = escopo.store(useChamada)
  vigiarAtalhos(escopo, { toggleMic() {}, toggleDeafen() {} })
  setState({ channel: 'sala' })
  const estado = () => {
    const { teclasGlobais, pttApertado } = escopo.ler(useChamada)
    return { teclasGlobais, pttApertado }
  }
  for (const descanso of [2000, 4000, 8000]) {
    await vi.advanceTimersByTimeAsync(0)
    empurrar(murelApp.teclas.onEvento, { tipo: 'apertou', id: 'ptt' })
    expect(estado()).toEqual({ teclasGlobais: true, pttApertado: true })
    empurrar(murelApp.teclas.onEvento, { tipo: 'indisponivel' })
    await vi.advanceTimersByTimeAsync(descanso - 1)
    expect(estado()).toEqual({ teclasGlobais: false, pttApertado: false })
    await vi.advanceTimersByTimeAsync(1)
  }
  empurrar(murelApp.teclas.onEvento, { tipo: 'indisponivel' })
  setState({ channel: null })
  murelApp.teclas.definir.mockClear()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(murelApp.teclas.definir).not.toHaveBeenCalled()
})
