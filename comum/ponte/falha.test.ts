/*
 * Checks how failures become sentences to show, both straight from an engine and after the bridge
 * has wrapped them in its own English prefix. `textoDaFalha` keeps what the app says itself and
 * replaces the rest; `limpo` does so for a promise, with the caller's sentence as the replacement.
 */
import { ConnectionError } from 'livekit-client'
import { expect, onTestFinished, test, vi } from 'vitest'
import { limpo, textoDaFalha } from './falha.ts'

const daPonte = (resto: string) => `Error invoking remote method 'auth:action': ${resto}`

// Only an error kind right after the channel's name is cut, so a later "Error:" stays. A
// capitalised word such as EPIC is not taken for a system code, because the rest lacks the form ",
// open 'x'".
test.each([
  [daPonte('Error: Código errado.'), 'Código errado.'],
  [daPonte('sem espaço: Error: y'), 'sem espaço: Error: y'],
  ['Código errado.', 'Código errado.'],
  ['EPIC não respondeu.', 'EPIC não respondeu.'],
  ['EPIC: conta já vinculada, tente outra.', 'EPIC: conta já vinculada, tente outra.'],
])('%s', (mensagem, texto) => {
  expect(textoDaFalha(new Error(mensagem))).toBe(texto)
  // A sentence already made may pass through again: a bare string counts as a plain error and
  // comes back unchanged.
  expect(textoDaFalha(textoDaFalha(new Error(mensagem)))).toBe(texto)
})

/**
 * The kind alone must choose the sentence, since the message says nothing useful.
 */
const deMotor = (name: string) => Object.assign(new Error('In English'), { name })
const SEM_REDE = 'Não consegui chegar ao servidor.'
const SEM_PERMISSAO = 'O Windows não deixou o Murel fazer isso.'
const INESPERADA = 'Algo deu errado no Murel. Tente de novo.'

// The device's own sentences come before the general ones: an AbortError means a slow server, but
// with "microfone" a microphone slow to open. A code without a sentence, such as EBADF, falls to
// the unexpected one.
test.each<[unknown, string, ('microfone' | 'camera')?]>([
  [new TypeError('Failed to fetch'), SEM_REDE],
  [new TypeError('Failed to fetch dynamically imported module: x'), INESPERADA],
  [new TypeError("Cannot read properties of undefined (reading 'x')"), INESPERADA],
  [new Error(daPonte('TypeError [ERR_INVALID_URL]: Invalid URL')), INESPERADA],
  [new Error(daPonte("Error: EACCES: permission denied, open 'C:\\\\x'")), SEM_PERMISSAO],
  [new Error(daPonte('Error: ENOSPC: no space left on device, write')), 'Não há espaço livre suficiente neste PC.'],
  [new Error(daPonte('Error: EBADF: bad file descriptor, close')), INESPERADA],
  ['listen EACCES: permission denied 127.0.0.1:37651', SEM_PERMISSAO],
  [new Error(daPonte('Error: net::ERR_INTERNET_DISCONNECTED')), SEM_REDE],
  [undefined, INESPERADA],
  [deMotor('TimeoutError'), 'O servidor demorou demais para responder.'],
  [new SyntaxError("Unexpected token '<'"), expect.stringContaining('A resposta não veio do Murel.')],
  [ConnectionError.internal('could not establish pc connection'), expect.stringContaining('firewall')],
  [ConnectionError.notAllowed('invalid token', 401), expect.stringContaining('recusou')],
  [deMotor('NotAllowedError'), expect.stringContaining('Privacidade e segurança › Microfone'), 'microfone'],
  [deMotor('NotAllowedError'), expect.stringContaining('Privacidade e segurança › Câmera'), 'camera'],
  [deMotor('AbortError'), 'O microfone demorou demais para abrir. Tente novamente.', 'microfone'],
])('%s is told in Portuguese, and kept for the console', (falha, texto, aparelho) => {
  const warn = vi.fn()
  vi.stubGlobal('console', { warn })
  onTestFinished(() => void vi.unstubAllGlobals())
  expect(textoDaFalha(falha, aparelho)).toEqual(texto)
  // The console gets the failure itself, not its text.
  expect(warn).toHaveBeenCalledWith(expect.any(String), falha)
})

// An empty message gives way to the caller's sentence too, not only a foreign kind.
test.each([
  ['Error: ', 'Sem resposta.'],
  ['TypeError: fetch failed', 'Sem resposta.'],
  ['Error: Busca inválida.', 'Busca inválida.'],
])('the bridge passes on "%s" as "%s"', async (resto, texto) => {
  await expect(limpo(Promise.reject(new Error(daPonte(resto))), 'Sem resposta.')).rejects.toThrow(texto)
})
