import { expect, onTestFinished, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { escopoDeTeste } from '../../teste/tela.tsx'
import { aquietarEnfeites } from './aquietar.ts'
import { informarOrcamento, useOrcamento } from './orcamento.ts'

const SEM_FIM = { animation: 'sumir 1s infinite' }

const Cena = ({ comNovo = false }) => (
  <>
    <style>{'@keyframes sumir { to { opacity: 0 } }'}</style>
    <p id="enfeite" style={SEM_FIM} />
    <p id="entrada" style={{ animation: 'sumir 1000s' }} />
    <p id="toque" role="alert" style={SEM_FIM} />
    {comNovo && <p id="novo" style={SEM_FIM} />}
  </>
)

test('behind a game the ornaments stop, new ones too, while an entrance and a ring go on', async () => {
  const { naFrente } = useOrcamento.getState()
  onTestFinished(() => informarOrcamento({ naFrente }))
  const tela = await render(<Cena />)
  const parados = () =>
    [...tela.container.querySelectorAll('p')].flatMap((p) => (p.getAnimations()[0]?.playbackRate ? [] : p.id))
  aquietarEnfeites(escopoDeTeste())

  informarOrcamento({ naFrente: false })
  expect(parados()).toEqual(['enfeite'])
  await tela.rerender(<Cena comNovo />)
  await expect.poll(parados).toEqual(['enfeite', 'novo'])

  informarOrcamento({ naFrente: true })
  expect(parados()).toEqual([])
})
