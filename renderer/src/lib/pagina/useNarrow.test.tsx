import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { useNarrow } from './useNarrow.ts'

const Largura = () => (useNarrow() ? 'estreita' : 'larga')

test('a window is narrow up to 980 pixels, and screens follow it', async () => {
  await page.viewport(980, 600)
  const { container } = await render(<Largura />)
  expect(container.textContent).toBe('estreita')
  await page.viewport(981, 600)
  await expect.poll(() => container.textContent).toBe('larga')
})
