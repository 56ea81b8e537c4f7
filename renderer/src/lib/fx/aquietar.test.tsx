import { expect, onTestFinished, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { escopoDeTeste } from '../../teste/tela.tsx'
import { aquietarEnfeites } from './aquietar.ts'
import { informarOrcamento, useOrcamento } from './orcamento.ts'

const Cena = ({ comNovo = false }) => (
  <>
    <style>
      {`@keyframes sumir { to { opacity: 0 } }
      @layer telas { .luz::after, .brilho { content: ""; animation: sumir 1s infinite } }`}
    </style>
    <p id="enfeite" className="luz" />
    <p id="entrada" style={{ animation: 'sumir 1000s' }} />
    <p id="toque" role="alert" className="brilho" />
    {comNovo && <p id="novo" className="brilho" />}
  </>
)

test('nobody looks, or somebody types: the ornaments rest, new ones too, while an entrance and a ring go on', async () => {
  const { naFrente } = useOrcamento.getState()
  onTestFinished(() => informarOrcamento({ naFrente }))
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] })
  onTestFinished(() => void vi.useRealTimers())
  const tela = await render(<Cena />)
  const parados = () =>
    [...tela.container.querySelectorAll('p')].flatMap((p) => (p.getAnimations({ subtree: true }).length ? [] : p.id))
  aquietarEnfeites(escopoDeTeste())

  informarOrcamento({ naFrente: false })
  expect(parados()).toEqual(['enfeite'])
  await tela.rerender(<Cena comNovo />)
  await expect.poll(parados).toEqual(['enfeite', 'novo'])
  informarOrcamento({ naFrente: true })
  expect(parados()).toEqual([])

  vi.advanceTimersByTime(59_000)
  window.dispatchEvent(new PointerEvent('pointermove'))
  vi.advanceTimersByTime(59_000)
  expect(parados()).toEqual([])
  vi.advanceTimersByTime(1000)
  expect(parados()).toEqual(['enfeite', 'novo'])
  window.dispatchEvent(new PointerEvent('pointermove'))
  expect(parados()).toEqual([])

  window.dispatchEvent(new InputEvent('input'))
  expect(parados()).toEqual(['enfeite', 'novo'])
  vi.advanceTimersByTime(1500)
  expect(parados()).toEqual([])
})
