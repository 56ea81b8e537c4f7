/*
 * Checks in a browser that the arrow keys go on working along the game tabs when each step
 * replaces the whole bar.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import { SeletorJogo } from './SeletorJogo.tsx'

/**
 * A new `key` makes React discard the old bar and mount another, so the focused tab is lost at
 * each step.
 */
const BarraDeCadaTela = () => <SeletorJogo key={useNavegacao((n) => n.telaPartidas)} />

test('the arrows walk on from screen to screen, though each draws its own bar', async () => {
  const escopo = escopoDeTeste()
  escopo.ler(useNavegacao).abrirPartidas('cs2')
  await mostrar(escopo, <BarraDeCadaTela />)
  // A locator is looked up anew at each use, so it finds whichever tab is selected by then.
  const aberta = page.getByRole('tab', { selected: true })
  await aberta.click()
  for (const jogo of ['lol', 'pubg']) {
    await userEvent.keyboard('{ArrowRight}')
    expect(escopo.ler(useNavegacao).telaPartidas).toBe(jogo)
    await expect.element(aberta).toHaveFocus()
  }
})
