import { mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { chatCredential } from './chave.ts'

const pastaNova = () => mkdtempSync(join(tmpdir(), 'murel-'))

test('the chat key belongs to one installation and one server', () => {
  const [aqui, ali] = [pastaNova(), pastaNova()]
  const chave = chatCredential(aqui, 'https://servico.example/a')
  expect(chave).toMatch(/^[0-9a-f]{64}$/)
  expect(chatCredential(aqui, 'https://servico.example/b?c')).toBe(chave)
  expect(chatCredential(aqui, 'https://outro.example')).not.toBe(chave)
  expect(chatCredential(ali, 'https://servico.example')).not.toBe(chave)
})

test('a key file that is none, and an address that is no web server, are refused', () => {
  const pasta = pastaNova()
  expect(() => chatCredential(pasta, 'file:///x')).toThrow('Servidor inválido.')
  writeFileSync(join(pasta, 'murel-chat-key'), 'A'.repeat(64))
  expect(() => chatCredential(pasta, 'https://servico.example')).toThrow('Chave do chat inválida.')
})

test('an installation’s key gives what it always gave, and an empty file gets a key that stays', () => {
  const pasta = pastaNova()
  const pedir = () => chatCredential(pasta, 'https://servico.example')
  writeFileSync(join(pasta, 'murel-chat-key'), 'ab'.repeat(32))
  expect(pedir()).toBe('af1e264cdfe9cae6400eaed448b38191843ee5008fa58da8d5fd5fdaa143679b')
  writeFileSync(join(pasta, 'murel-chat-key'), '')
  expect(pedir()).toBe(pedir())
})
