import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { Avatar, colorFor, initials } from './Avatar.tsx'

test.each([
  ['  ana   maria  lima ', 'AM'],
  ['bia', 'B'],
  ['   ', '?'],
  ['', '?'],
  [undefined, '?'],
])('the initials of %j are %s', (nome, esperado) => {
  expect(initials(nome)).toBe(esperado)
})

test.each([
  ['abc', '#7a5a9c'],
  ['', '#6d5bb0'],
  [undefined, '#6d5bb0'],
])('the colour of the name %j is %s', (nome, esperado) => {
  expect(colorFor(nome)).toBe(esperado)
})

test.each([
  [96, '36px'],
  [22, '8px'],
  [undefined, '13px'],
])('an avatar of size %s writes its initials in %s', async (size, esperado) => {
  const { container } = await render(<Avatar name="ana" cor="" {...(size && { size })} />)
  expect(getComputedStyle(container.firstElementChild as Element).fontSize).toBe(esperado)
})

test('a photo that is broken gives way to the initials, and the next one is shown', async () => {
  const { container, rerender } = await render(<Avatar name="ana" src="data:image/png;base64,AAAA" />)
  await expect.poll(() => container.textContent).toBe('A')
  await rerender(<Avatar name="ana" src="data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg'/>" />)
  expect(container.querySelector('img')).not.toBeNull()
})
