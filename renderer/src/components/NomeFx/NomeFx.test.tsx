import { afterEach, expect, test } from 'vitest'
import { cdp, page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import '../../estilos/index.css'
import { EFEITOS_NOME } from '../../lib/nomeEstilo/index.ts'
import { NomeFx } from './index.tsx'
import { VerifiedBadge } from './VerifiedBadge.tsx'

afterEach(() => {
  delete document.documentElement.dataset['claro']
})

const desenhar = async (elemento: React.ReactNode) => (await render(elemento)).container

test('a name without a valid style is bare text', async () => {
  const caixa = await desenhar(<NomeFx nome="Ana" estilo={{ fonte: 'arial' }} vivo />)
  expect(caixa.innerHTML).toBe('Ana')
})

test('a styled name tells the style sheet what to draw', async () => {
  const caixa = await desenhar(<NomeFx nome="Ana" estilo={{ fonte: 'coroa', paleta: 'ouro', efeito: 'falha' }} vivo />)
  const { dataset, className, textContent } = caixa.querySelector('span') as HTMLElement
  expect({ ...dataset, className, textContent }).toEqual({
    className: 'nome-fx',
    textContent: 'Ana',
    fonte: 'coroa',
    efeito: 'falha',
    grad: '',
    vivo: '',
    texto: 'Ana',
  })
})

test('a name that moves by letters has a box for each, the space too', async () => {
  const caixa = await desenhar(<NomeFx nome="Ana Luz" estilo={{ efeito: 'mare' }} />)
  const letras = [...caixa.querySelectorAll<HTMLElement>('.nf-l')]
  expect(letras.map((letra) => letra.textContent).join('')).toBe('Ana Luz')
  expect(letras[3]?.getBoundingClientRect().width).toBeGreaterThan(0)
  expect(letras[6]?.getAttribute('style')).toBe('--i: 6; --n: 7;')
  await expect.element(page.getByRole('img', { name: 'Ana Luz' })).toBeVisible()
})

test('emojis keep their colours in a painted name', async () => {
  const caixa = await desenhar(<NomeFx nome="🔥Ana🇧🇷 1" estilo={{ paleta: 'ouro' }} />)
  expect(caixa.textContent).toBe('🔥Ana🇧🇷 1')
  expect([...caixa.querySelectorAll('.nf-emoji')].map((emoji) => emoji.textContent)).toEqual(['🔥', '🇧🇷'])
})

test('a light theme paints in darker tones', async () => {
  const caixa = await desenhar(<NomeFx nome="Ana" estilo={{ paleta: 'ouro' }} />)
  const pintura = () => getComputedStyle(caixa.querySelector('.nome-fx') as Element).backgroundImage
  expect(pintura()).toContain('rgb(255, 246, 207)')
  document.documentElement.dataset['claro'] = ''
  expect(pintura()).toMatch(/^linear-gradient\(90deg, oklch\(0\.5/)
})

const animacoes = (caixa: Element) =>
  document.getAnimations().filter(({ effect }) => caixa.contains((effect as KeyframeEffect).target))

test('a name at rest has no animation; it plays while the pointer is over its row', async () => {
  const caixa = await desenhar(
    <>
      <div className="mp-row">
        <NomeFx nome="Ana" estilo={{ efeito: 'pulso' }} />
        <p>online</p>
      </div>
      <p>fora</p>
    </>,
  )
  expect(animacoes(caixa)).toHaveLength(0)
  await userEvent.hover(page.getByText('online'))
  expect(animacoes(caixa)).toHaveLength(1)
  await userEvent.hover(page.getByText('fora'))
  expect(animacoes(caixa)).toHaveLength(0)
})

test('every effect but the still one moves, and none for who asked for less motion', async () => {
  const caixa = await desenhar(
    EFEITOS_NOME.map(({ id }) => <NomeFx key={id} nome="Ana" estilo={{ efeito: id }} vivo />),
  )
  const vivos = () =>
    new Set(
      animacoes(caixa).map(({ effect }) =>
        (effect as KeyframeEffect).target?.closest('.nome-fx')?.getAttribute('data-efeito'),
      ),
    )
  expect(vivos().size).toBe(EFEITOS_NOME.length - 1)

  const navegador = cdp() as unknown as { send(comando: string, dados: object): Promise<unknown> }
  const pedirMenos = (value: string) =>
    navegador.send('Emulation.setEmulatedMedia', { features: [{ name: 'prefers-reduced-motion', value }] })
  await pedirMenos('reduce')
  try {
    expect(vivos().size).toBe(0)
  } finally {
    await pedirMenos('')
  }
})

test.each([
  [true, 1],
  ['true', 0],
  [1, 0],
  [undefined, 0],
])('verified: %j', async (verified, selos) => {
  await render(<VerifiedBadge verified={verified} />)
  const selo = page.getByRole('img', { name: 'Conta verificada: e-mail e celular confirmados' })
  expect(selo.elements()).toHaveLength(selos)
})
