/*
 * Draws the overlay in a real page with its stylesheet and checks what a person would see, since
 * `innerText`, `checkVisibility` and computed styles need a browser's layout. The tests go through
 * `abrir`, which mounts a fresh card and hands back a short way to draw states and read the rows.
 * Together they cover the order and reuse of rows, how little is touched, remembered pictures,
 * hiding, placing and faces.
 */
import { expect, test, vi } from 'vitest'
import type { PessoaNaSobreposicao, PessoaNoQuadro } from '#comum/tipos/sobreposicao.ts'
import { criarQuadro } from './quadro.ts'
import './overlay.css'

const pessoa = (id: string, mais: Partial<PessoaNaSobreposicao> = {}): PessoaNaSobreposicao => ({
  id,
  nome: `Pessoa ${id}`,
  avatar: '',
  cor: '',
  falando: false,
  mudo: false,
  eu: false,
  ...mais,
})

/**
 * Replaces all that the body held, so the card of the previous test can't be read by mistake.
 * `mais` is spread last and overrides the flags of a state.
 */
function abrir(concluir = () => {}) {
  const { elemento, desenhar } = criarQuadro(concluir)
  document.body.replaceChildren(elemento)
  const mostrar = (pessoas: PessoaNoQuadro[] | null, mais = {}) =>
    desenhar({ estado: pessoas && { titulo: 'Sala', pessoas }, editando: false, soFalando: false, ...mais })
  const linhas = () => [...elemento.querySelectorAll('li')]
  // biome-ignore lint/performance/useDomNodeTextContent: only what a person can read counts here
  const texto = () => elemento.innerText
  return { elemento, mostrar, linhas, texto }
}

test('rows follow the order of the call, and each person keeps theirs', () => {
  const { mostrar, linhas, texto } = abrir()
  mostrar([pessoa('a', { eu: true }), pessoa('b'), pessoa('c', { mudo: true })])
  // The title was told as "Sala": `innerText` gives it as the stylesheet shows it, and leaves out
  // the "(você)" hidden in the other rows.
  expect(texto()).toBe('SALA\nP\nPessoa a (você)\nP\nPessoa b\nP\nPessoa c')
  expect(linhas().map((linha) => linha.querySelector('svg')?.checkVisibility())).toEqual([false, false, true])
  const [a, b, c] = linhas()
  // One step does everything at once: "b" leaves, "d" arrives in front, and "c" and "a" change
  // places.
  mostrar([pessoa('d'), pessoa('c'), pessoa('a', { falando: true })])
  expect(linhas().slice(1)).toEqual([c, a])
  expect(b?.isConnected).toBe(false)
})

test('what is told again unchanged touches nothing, and speaking touches only classes', async () => {
  const { elemento, mostrar } = abrir()
  const todos = ['a', 'b', 'c'].map((id) => pessoa(id, { avatar: PONTO, mudo: true }))
  mostrar(todos)
  await vi.waitFor(() => expect(elemento.querySelectorAll('img')).toHaveLength(3), 60_000)
  const mudancas = new MutationObserver(() => {})
  mudancas.observe(elemento, { subtree: true, childList: true, attributes: true, characterData: true })
  // A clone has equal values in new objects, so this fails if anything compares people by
  // reference.
  mostrar(structuredClone(todos))
  // `takeRecords` empties the queue at once; waiting for the observer's empty callback would lose
  // the records.
  expect(mudancas.takeRecords()).toEqual([])
  mostrar(todos.map((p) => ({ ...p, falando: true })))
  // A record of added or removed nodes has a null `attributeName`, so this set also proves that no
  // node came or went.
  expect(new Set(mudancas.takeRecords().map((m) => m.attributeName))).toEqual(new Set(['class']))
})

test('a picture that was told once stays, also through a silence that hides its person', async () => {
  const { elemento, mostrar } = abrir()
  // Without the key at all, the state says nothing about the picture; that differs from an empty
  // string, which says there is none.
  const { avatar: _, ...semFoto } = pessoa('a')
  mostrar([pessoa('a', { avatar: PONTO, falando: true })], { soFalando: true })
  // The silence removes the row and its image, so the next state can only get the picture from
  // what the card remembers.
  mostrar([semFoto], { soFalando: true })
  mostrar([{ ...semFoto, falando: true }], { soFalando: true })
  expect(elemento.querySelector('img')?.src).toBe(PONTO)
  // The empty avatar from `pessoa` replaces the remembered picture, and the face goes back to an
  // initial.
  mostrar([pessoa('a')])
  expect(elemento.querySelector('img')).toBeNull()
})

test('with only who speaks asked for, silence shows nothing at all, except while it is being placed', () => {
  const { elemento, mostrar, linhas } = abrir()
  mostrar([pessoa('a', { falando: true }), pessoa('b')], { soFalando: true })
  expect(linhas()).toHaveLength(1)
  mostrar([pessoa('a'), pessoa('b')], { soFalando: true })
  expect(elemento.checkVisibility()).toBe(false)
  // Placing the overlay overrides the filter, so both silent people are back.
  mostrar([pessoa('a'), pessoa('b')], { soFalando: true, editando: true })
  expect(linhas()).toHaveLength(2)
})

test('outside a call it is placed by a sample, and its button ends that', () => {
  const concluir = vi.fn()
  const { elemento, mostrar, texto } = abrir(concluir)
  mostrar(null, { editando: true })
  expect(texto()).toContain('Arraste para posicionar')
  // The `s` flag lets `.*` cross line breaks, so the pattern checks the order of the sample's rows
  // too.
  expect(texto()).toMatch(/EXEMPLO · CANAL DE VOZ.*Seu nome \(você\).*Alguém falando.*Alguém no mudo/s)
  expect(getComputedStyle(elemento).getPropertyValue('app-region')).toBe('drag')
  elemento.querySelector('button')?.click()
  expect(concluir.mock.calls).toEqual([[]]) // an event could not travel over the bridge
  mostrar(null)
  expect(elemento.checkVisibility()).toBe(false)
})

test('a face is the picture, else the initial of the name on its colour', async () => {
  const { mostrar, linhas } = abrir()
  const rostos = () => linhas().map((linha) => linha.querySelector<HTMLElement>('.rosto'))
  mostrar([
    pessoa('a', { nome: '  élfo', cor: '#3fb6a8' }),
    pessoa('b', { nome: '   ' }),
    pessoa('c', { nome: '🦇 Corvo' }),
    pessoa('d', { avatar: 'data:image/png;base64,quebrada' }),
    pessoa('e', { avatar: PONTO }),
  ])
  // "P" appears only after the broken picture has failed to load, hence the wait. The others are
  // trimmed, uppercased, or "?" for a blank name.
  await vi.waitFor(() => expect(rostos().map((rosto) => rosto?.textContent)).toEqual(['É', '?', '🦇', 'P', '']), 60_000)
  // `#3fb6a8` is 63, 182, 168. The second person has an empty colour, which sets no inline style,
  // so the stylesheet's own colour shows.
  expect(
    rostos()
      .map((rosto) => rosto && getComputedStyle(rosto).backgroundColor)
      .slice(0, 2),
  ).toEqual(['rgb(63, 182, 168)', 'rgb(126, 88, 255)'])
})

/**
 * Declared below the tests that use it, which works because their bodies run after the whole
 * module has been evaluated.
 */
const PONTO = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'
