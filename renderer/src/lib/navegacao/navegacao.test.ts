import { expect, test } from 'vitest'
import { escopoDeTeste } from '../../teste/tela.tsx'
import { centroDe, type Situacao } from '../centro.ts'
import { INICIO } from './navegacao.ts'
import { useNavegacao } from './useNavegacao.ts'

const PARADA: Situacao = { ...INICIO, semServidor: false, channel: null, servidorDaChamada: 'murel', naTv: false }

test.each<[string, Partial<Situacao>, string | null, string | null]>([
  ['at the start', {}, null, 'chat'],
  ['without text channels', { textChannel: '' }, null, null],
  ['without servers', { semServidor: true, telaAberta: 'conquistas' }, 'descobrir', null],
  ['in the shop, without servers', { semServidor: true, telaAberta: 'loja' }, 'loja', null],
  ['with achievements over a game', { telaAberta: 'conquistas', telaPartidas: 'lol' }, 'conquistas', null],
  ['with a game over the call', { telaPartidas: 'lol', channel: 'geral' }, 'lol', null],
  ['in a call', { channel: 'geral' }, 'chamada', 'chat'],
  ['in a call without its chat', { channel: 'geral', chatNaChamada: false }, 'chamada', null],
  ['in a call elsewhere', { channel: 'geral', servidorAtual: 'clube', chatNaChamada: false }, null, 'chat'],
  ['in a watch-together room', { channel: 'cinema', naTv: true }, null, 'chat'],
  ['in a conversation’s call, on a server', { channel: 'dm_1' }, null, 'chat'],
  ['among friends, over the shop', { privado: { tela: 'amigos' }, telaAberta: 'loja' }, null, 'amigos'],
  ['in a conversation and its call', { privado: { conversa: 'dm_1' }, channel: 'dm_1' }, 'conversaEmChamada', 'chat'],
  ['in a conversation and another call', { privado: { conversa: 'dm_1' }, channel: 'geral' }, null, 'chat'],
])('the centre %s', (_, situacao, tela, abaixo) => {
  expect(centroDe({ ...PARADA, ...situacao })).toMatchObject({ tela, abaixo })
})

test('each server comes back with the text channel that was open in it', () => {
  const { ler } = escopoDeTeste()
  const { abrirServidor, abrirTexto } = ler(useNavegacao)
  abrirTexto('papo')
  abrirServidor('clube')
  expect(ler(useNavegacao).textChannel).toBe('')
  abrirTexto('clipes')
  abrirServidor('murel')
  expect(ler(useNavegacao).textChannel).toBe('papo')
  abrirServidor('clube')
  expect(ler(useNavegacao).textChannel).toBe('clipes')
})

test('direct messages hide the shop and remember their conversation; opening a server closes both', () => {
  const { ler } = escopoDeTeste()
  const { abrirTela, abrirConversa, abrirServidor, abrirPrivado } = ler(useNavegacao)
  abrirTela('loja')
  abrirConversa('dm_1')
  expect(ler(useNavegacao).telaAberta).toBe('loja')
  abrirServidor('murel')
  expect(ler(useNavegacao)).toMatchObject({ telaAberta: null, privado: null, tvMinimizada: true })
  abrirPrivado()
  expect(ler(useNavegacao)).toMatchObject({ privado: { conversa: 'dm_1' }, directListOpen: true })
})
