/*
 * Checks which messages the gate lets through and what becomes of a handler that fails. Plain
 * event emitters stand in for the main window and its page, and messages are emitted straight on
 * ipcMain. The origin is set and the window presented before any message, since the gate checks
 * both.
 */
import { EventEmitter } from 'node:events'
import { type BrowserWindow, ipcMain } from 'electron'
import { expect, onTestFinished, test, vi } from 'vitest'
import { ponte } from '#comum/ponte/index.ts'
import { apresentar } from './abertas.ts'
import { definirEnderecoLocal } from './endereco.ts'
import { ouvir } from './portao.ts'

const ORIGEM = 'http://127.0.0.1:4000'
definirEnderecoLocal(ORIGEM)

const webContents = Object.assign(new EventEmitter(), { setWindowOpenHandler() {} })
const janela = Object.assign(new EventEmitter(), { webContents, isDestroyed: () => false })
apresentar('principal', janela as unknown as BrowserWindow)

const topo = { parent: null, url: `${ORIGEM}/index.html` }
/**
 * The fields of evento come last, so each case replaces only the sender or frame it is about.
 */
const dizer = (evento: object = {}) =>
  ipcMain.emit(ponte.diagnosticoTela.canal, { sender: webContents, senderFrame: topo, ...evento }, {})

test.each([
  ['the top frame of its page', {}, 1],
  ['another window', { sender: {} }, 0],
  ['a frame inside the page, on the same origin', { senderFrame: { ...topo, parent: topo } }, 0],
  ['the page once it has left the origin', { senderFrame: { ...topo, url: 'http://127.0.0.1:4001/index.html' } }, 0],
  ['a frame that is gone', { senderFrame: null }, 0],
])('the gate and a message from %s', (_, evento, vezes) => {
  const receber = vi.fn()
  // ouvir returns what stops hearing; without this, handlers of earlier cases would still get
  // later messages.
  onTestFinished(ouvir(ponte.diagnosticoTela, receber))
  dizer(evento)
  expect(receber).toHaveBeenCalledTimes(vezes)
})

test.each([
  ['at once', () => JSON.parse('')],
  ['later', async () => JSON.parse('')],
])('a message whose handler fails %s is only logged', async (_, receber) => {
  const erro = vi.spyOn(console, 'error').mockImplementation(() => {})
  onTestFinished(() => erro.mockRestore())
  onTestFinished(ouvir(ponte.diagnosticoTela, (_linha) => receber()))
  dizer()
  // The rejection of the second case is logged only after emit has returned, so the check has to
  // wait.
  await vi.waitFor(() => expect(erro).toHaveBeenCalledOnce(), 60_000)
})
