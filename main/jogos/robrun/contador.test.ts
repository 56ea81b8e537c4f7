/*
 * Runs the run counter against a real log file on disk, with a faked clock and a faked screen
 * reader. The helper abrir starts a counter and hands back its spies; tests append log lines, move
 * the clock to let screen readings happen, and look at the actions reported. The last two tests
 * exercise the file follower and the diary directly.
 */
import { appendFileSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { expect, onTestFinished, test, vi } from 'vitest'
import { pastaDeDados } from '../../dados/pasta.ts'
import { criarRobrunAuto } from './contador.ts'
import { diarioRobrun } from './diario.ts'
import { seguirArquivo } from './seguidor.ts'

const caminhoLog = join(pastaDeDados, 'Player.log')
const sala = (papel: string) => `[Info] Init role: ${papel}\r\n[EOS] battle-a1 - Successfully joined room.\r\n`
const VENDA = '[Info] Use target: Buyer via BuyerCashLootPointTargetProvider\r\n'
const MORTE = '[Info] Change state: Idle -> Dead\r\n'

/** Waits for the disk, while the faked clock stands still. */
const pausa = promisify(setTimeout)
/**
 * Has no limit of its own: a condition that never comes true ends with the test's timeout.
 */
async function ate(feito: () => unknown) {
  while (!feito()) await pausa(10)
}

/**
 * Whatever is in antigo is written before the counter starts, so it stands for lines of earlier
 * runs.
 */
async function abrir(antigo = '', lerTela = true) {
  writeFileSync(caminhoLog, antigo)
  // Only these are faked; file work needs the rest to stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  const [ler, log, avisarCorrida] = [vi.fn(async (): Promise<number[]> => []), vi.fn(), vi.fn()]
  const auto = criarRobrunAuto({
    caminhoLog,
    leitorTela: { ler },
    lerPrefs: () => ({ lerTela }),
    avisarCorrida,
    avisarEstado() {},
    log,
  })
  onTestFinished(() => {
    auto.destruir()
    vi.useRealTimers()
  })
  // Returns once something new has been logged, so the text must hold an event that the counter
  // logs, or this keeps waiting.
  async function escrever(texto: string) {
    const antes = log.mock.calls.length
    appendFileSync(caminhoLog, texto)
    // The game never stops writing, so a change that the first look missed is seen with the next.
    while (log.mock.calls.length === antes) await pausa(50).then(() => appendFileSync(caminhoLog, '\r\n'))
  }
  auto.jogoAberto(true)
  // The first log call tells that following has begun. Lines appended earlier could pass for old
  // ones.
  await ate(() => log.mock.calls.length)
  return { ...auto, ler, log, escrever, acoes: () => avisarCorrida.mock.calls.map(([acao]) => acao) }
}

test('old lines are skipped; a run waits for its sale, and a notice counts once', async () => {
  const { escrever, ler, acoes, estado, log } = await abrir(MORTE.repeat(3))
  ler.mockResolvedValue([12_500])
  await escrever(sala('Citizen') + VENDA)
  await vi.advanceTimersByTimeAsync(350)
  expect(estado()).toMatchObject({ lendoTela: false, corrida: { dinheiro: 12_500 } })

  await escrever(VENDA + sala('Hubber'))
  await vi.advanceTimersByTimeAsync(1700)
  expect(log).toHaveBeenLastCalledWith('aviso repetido: 12500')
  // The log has already ended the run, but its second sale is still being looked for, so nothing
  // is reported yet.
  expect(acoes()).toEqual([])
  ler.mockResolvedValue([12_500, 800])
  await vi.advanceTimersByTimeAsync(1100)
  // The 12,500 still on the screen is not counted again; only 800 is new, and 12,500 + 800 =
  // 13,300.
  expect(acoes()).toMatchObject([{ dinheiro: 13_300, extraiu: true, nota: 'automático · 2 vendas' }])
})

test('a reading that ends its own run takes along every notice that it saw', async () => {
  const { escrever, ler, acoes, log } = await abrir()
  ler.mockResolvedValue([5000, 700])
  await escrever(sala('Settler') + VENDA + VENDA)
  await vi.advanceTimersByTimeAsync(2800)
  expect(log).toHaveBeenCalledWith('venda sem valor lido na tela')
  // One action carries both amounts, 5000 + 700, even though the log also tells of a sale without
  // one.
  expect(acoes()).toMatchObject([{ dinheiro: 5700, nota: 'automático · 2 vendas' }])
})

test('with the screen left alone, sales count and their money does not', async () => {
  const { escrever, ler, acoes } = await abrir('', false)
  await escrever(sala('Citizen') + VENDA + sala('Hubber'))
  expect(acoes()).toMatchObject([{ dinheiro: 0, nota: 'automático · 1 venda · 1 sem valor lido' }])
  expect(ler).not.toHaveBeenCalled()
})

test('the last lines are read after the game has closed, unless it comes back', async () => {
  const { jogoAberto, estado, acoes } = await abrir()
  jogoAberto(false)
  jogoAberto(true)
  // Coming back cancels the pending stop, so no timer is left.
  expect(vi.getTimerCount()).toBe(0)
  jogoAberto(false)
  appendFileSync(caminhoLog, MORTE)
  // The whole wait of ESPERA_DO_FIM_MS. Its callback then reads the disk in real time, which is
  // why the next line polls.
  vi.advanceTimersByTime(8000)
  await ate(() => !estado().ligado)
  expect(acoes()).toMatchObject([{ nota: 'morreu' }])
})

test('a log is followed through a split letter, 50 MB, and a new beginning', async () => {
  writeFileSync(caminhoLog, 'antiga\n')
  const lidas: string[] = []
  const { lerNovo, parar } = seguirArquivo({
    caminho: caminhoLog,
    aoComecar() {},
    // Leaves the long filler lines out, so that lidas stays short enough to compare.
    aoLer: (linhas) => lidas.push(...linhas.filter((linha) => linha.length < 99)),
    aoRecomecar: () => lidas.push('(outro)'),
    aoFalhar: (erro) => lidas.push(erro.message),
  })
  onTestFinished(parar)
  await lerNovo()
  const texto = Buffer.from('ladrão\n')
  // In UTF-8 "ã" takes two bytes, the fifth and sixth here, so the first piece ends in the middle
  // of the letter. The filler is 50,000 lines of 1000 bytes. The final "mei" has no line break and
  // is never handed over.
  for (const pedaco of [texto.subarray(0, 5), texto.subarray(5), `${'x'.repeat(999)}\n`.repeat(50_000), 'fim\nmei']) {
    appendFileSync(caminhoLog, pedaco)
    await lerNovo()
  }
  // Replaces the file with a far shorter one, which the follower must take for a new log.
  writeFileSync(caminhoLog, 'nova\n')
  await lerNovo()
  expect(lidas).toEqual(['ladrão', 'fim', '(outro)', 'nova'])
})

test('a full diary is set aside', () => {
  const arquivo = join(pastaDeDados, 'robrun-auto.log')
  // One byte more than 512 KiB.
  writeFileSync(arquivo, Buffer.alloc(524_289))
  diarioRobrun('ocr')('aviso 0')
  expect(readFileSync(arquivo, 'utf8')).toMatch(/^\S+Z \[ocr\] aviso 0\n$/)
  expect(statSync(`${arquivo}.old`).size).toBe(524_289)
})
