// The screen reader against the frames that the game draws, through the recognition script's stand-in.
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { criarLeitorDeTela } from '../../../main/jogos/robrun/tela/leitor.ts'
import { rodarOcr } from '../../../main/jogos/robrun/tela/ocr.ts'
import { app, desktopCapturer, screen } from '../../electron/index.ts'
import { abrirRobrun } from './index.ts'

/**
 * The game writes its frames under the same folder that the reader's capture belongs to.
 */
const dados = app.getPath('userData')
const log = vi.fn()
const FULL_HD = { x: 0, y: 0, width: 1920, height: 1080 }

beforeEach(() => {
  vi.stubEnv('SystemRoot', join(import.meta.dirname, '../../windows'))
  // Temporary files then land in a folder that the test can list.
  vi.stubEnv('TMPDIR', dados)
  // The mock is shared, so calls from an earlier test would spoil the check that nothing was
  // logged.
  log.mockClear()
})
afterEach(() => void vi.unstubAllEnvs())

// Sizes are in display coordinates: at a scale of 1.5, 2560 by 1440 is drawn as 3840 by 2160
// pixels. Without a known window the reader gets null, while the game still fills the display.
test.each([
  ['a window of 720 lines', [FULL_HD], { x: 200, y: 120, width: 1280, height: 720 }, 1, [7340]],
  ['a window that is not known', [FULL_HD], null, 1, [12_500, 986]],
  [
    'a second display of 4K at 150 %',
    [FULL_HD, { x: 1920, y: 0, width: 2560, height: 1440, scaleFactor: 1.5 }],
    { x: 1920, y: 0, width: 2560, height: 1440 },
    1.5,
    [1_234_567, 48_900],
  ],
])('amounts are read, top first, in %s', async (_, telas, janela, escala, valores) => {
  screen.trocar(telas)
  const jogo = abrirRobrun({ dados, janela: janela ?? FULL_HD, escala })
  const { ler } = criarLeitorDeTela({ script: 'ocr.ps1', retangulo: () => janela, log })
  // Before a sale the frame holds the city alone, whose green sign and lamp must not be taken for
  // notices.
  expect(await ler()).toEqual([])
  expect(log).not.toHaveBeenCalled()
  jogo.vender(...valores)
  // The second argument is shown on failure, so the reader's own log explains a wrong amount.
  expect(await ler(), log.mock.calls.join('\n')).toEqual(valores)
  // Polled, as the reader's temporary files may go a little after its answer.
  await expect.poll(() => readdirSync(dados).join()).not.toContain('murel-robrun-')
})

test('a capture that fails is no amount', async () => {
  // Fails one capture; the error must end in the log and not reject `ler`.
  vi.spyOn(desktopCapturer, 'getSources').mockRejectedValueOnce(new Error('sem tela'))
  expect(await criarLeitorDeTela({ script: 'ocr.ps1', log }).ler()).toEqual([])
  expect(log).toHaveBeenCalledWith('falhou: sem tela')
})

// The first case names an image that was never written; the second allows 1 ms, so the script is
// killed by SIGTERM.
test.each([
  ['fails', undefined, /^OCR saiu com 1: ./],
  ['outlasts its time', 1, /^OCR saiu com SIGTERM/],
])('a script that %s gives no text', async (_, tempoMs, queixa) => {
  expect(await rodarOcr('ocr.ps1', join(dados, 'nada.png'), log, tempoMs)).toBe('')
  expect(log).toHaveBeenCalledWith(expect.stringMatching(queixa))
})
