import axe from 'axe-core'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import './ponte.ts'
import { aplicarTema, TEMAS } from '../../renderer/src/lib/tema/index.ts'
import '../../renderer/src/estilos/index.css'
import { Galeria } from './Galeria.tsx'

/** Still, and without the pictures: contrast is measured against plain colours. */
const PARADA = `
  *, *::before, *::after { transition: none !important; animation: none !important }
  body::after, .palco-tela::before, .icones svg { display: none }
`

async function faltas(opcoes: axe.RunOptions = {}): Promise<string[]> {
  // An avatar's colour is its owner's choice; the name stands beside it.
  const { violations } = await axe.run({ exclude: ['.avatar'] }, { preload: false, ...opcoes })
  return violations.flatMap(({ id, nodes }) => nodes.map((no) => `${id}: ${no.target} ${no.any[0]?.message ?? ''}`))
}

test('no piece breaks a rule of accessibility, in any theme', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {}) // One section shows a screen that fails.
  await page.viewport(1300, 900)
  await render(<Galeria />)
  const estilo = document.createElement('style')
  estilo.textContent = PARADA
  document.head.append(estilo)

  for (const tema of Object.keys(TEMAS)) {
    aplicarTema(tema)
    expect(await faltas({ runOnly: ['color-contrast'] }), tema).toEqual([])
  }
  expect(await faltas()).toEqual([])

  await page.getByText('Diálogo normal').click()
  await page.getByText('Excluir canal').click()
  expect(await faltas()).toEqual([])
})
