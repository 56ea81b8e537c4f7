import { spawn } from 'node:child_process'
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmdirSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { criarConfig } from './config.ts'

/** While set, another program holds every record, and reading one fails with this. */
const preso = vi.hoisted(() => ({ code: '' }))
vi.mock('node:fs', async (original) => {
  const fs = await original<typeof import('node:fs')>()
  const readFileSync = (arquivo: string, ...resto: [BufferEncoding]) => {
    if (preso.code && arquivo.endsWith('murel-config.json')) throw Object.assign(new Error(preso.code), preso)
    return fs.readFileSync(arquivo, ...resto)
  }
  return { ...fs, readFileSync }
})
beforeEach(() => {
  preso.code = ''
})

const nova = (conteudo?: string) => {
  const pasta = mkdtempSync(join(tmpdir(), 'murel-'))
  const arquivo = join(pasta, 'murel-config.json')
  if (conteudo !== undefined) writeFileSync(arquivo, conteudo)
  return { pasta, arquivo, noDisco: () => JSON.parse(readFileSync(arquivo, 'utf8')), ...criarConfig(arquivo) }
}

test('starts empty, and the first save makes the file', () => {
  const { loadConfig, saveConfig, arquivo } = nova()
  expect(loadConfig()).toEqual({})
  saveConfig({ tema: 'neve' })
  expect(readFileSync(arquivo, 'utf8')).toBe('{\n  "tema": "neve"\n}')
  expect(loadConfig()).toEqual({ tema: 'neve' })
})

test('a record that is no JSON changes nothing', () => {
  const { loadConfig, saveConfig } = nova('{"tema":"neve"}')
  expect(() => saveConfig({ tema: 1n as never })).toThrow()
  expect(loadConfig()).toEqual({ tema: 'neve' })
})

test('secrets never stay in the file', () => {
  const { loadConfig, saveConfig, noDisco } = nova('{"secret":"x","account":{"id":"1"},"tema":"neve"}')
  expect(loadConfig()).toEqual({ tema: 'neve' })
  expect(noDisco()).toEqual({ tema: 'neve' })
  const comSegredos = { tema: 'ouro', account: {}, accessToken: 'a', refreshToken: 'b', password: 'c' }
  saveConfig(comSegredos)
  expect(noDisco()).toEqual({ tema: 'ouro' })
})

test.each([
  ['is cut off', '{"tema": "ne'],
  ['holds no record', '[1, 2]'],
  ['is empty', ''],
])('a file that %s is kept under another name before the first save', (_, conteudo) => {
  const { loadConfig, saveConfig, pasta, arquivo, noDisco } = nova(conteudo)
  expect(loadConfig()).toEqual({})
  expect(readFileSync(arquivo, 'utf8')).toBe(conteudo)
  saveConfig({ tema: 'ouro' })
  saveConfig({ tema: 'prata' })
  const guardados = readdirSync(pasta).filter((nome) => nome.includes('ilegivel'))
  expect(guardados.map((nome) => readFileSync(join(pasta, nome), 'utf8'))).toEqual([conteudo])
  expect(noDisco()).toEqual({ tema: 'prata' })
})

test.each(['EBUSY', 'EACCES'])(
  'a good file that can’t be opened (%s) gets what was changed meanwhile',
  async (code) => {
    const { loadConfig, saveConfig, configInteira, anotarConfig, pasta, noDisco } = nova(
      '{"tema":"neve","icone":"ouro"}',
    )
    preso.code = code
    expect(loadConfig()).toEqual({})
    const inteira = configInteira()
    const anotada = anotarConfig({ ...loadConfig(), apelido: 'Ana' })
    preso.code = ''
    const registro = { tema: 'neve', icone: 'ouro', apelido: 'Ana' }
    expect([await inteira, await anotada, noDisco()]).toEqual([registro, true, registro])
    saveConfig({ tema: 'prata' })
    expect([noDisco(), readdirSync(pasta)]).toEqual([{ tema: 'prata' }, ['murel-config.json']])
  },
)

test('a file that another program still holds is not written over', () => {
  const { saveConfig, gravarDevido, noDisco } = nova('{"tema":"neve"}')
  preso.code = 'EBUSY'
  expect(() => saveConfig({ apelido: 'Ana' })).toThrow('EBUSY')
  preso.code = ''
  gravarDevido()
  expect(noDisco()).toEqual({ tema: 'neve', apelido: 'Ana' })
})

test('a save that fails reaches the caller, and the running program goes on with the new record', () => {
  const { loadConfig, saveConfig, arquivo, noDisco } = nova('{"tema":"neve"}')
  loadConfig()
  mkdirSync(`${arquivo}.tmp`)
  expect(() => saveConfig({ tema: 'ouro' })).toThrow()
  expect(noDisco()).toEqual({ tema: 'neve' })
  expect(loadConfig()).toEqual({ tema: 'ouro' })
})

test('the steps of a drag are in memory at once, and on disk by one write', async () => {
  const { loadConfig, anotarConfig, noDisco } = nova('{"prefsVersion":0}')
  const [primeiro, ...passos] = Array.from({ length: 61 }, (_, i) => anotarConfig({ prefsVersion: i + 1 }))
  expect([loadConfig(), noDisco()]).toEqual([{ prefsVersion: 61 }, { prefsVersion: 0 }])
  await primeiro
  expect(noDisco()).toEqual({ prefsVersion: 61 })
  await Promise.all(passos)
})

test('a record that never rests reaches the disk all the same', async () => {
  const { anotarConfig, noDisco } = nova('{"prefsVersion":0}')
  let passo = 0
  const arrasto = setInterval(() => anotarConfig({ prefsVersion: ++passo }), 5)
  await anotarConfig({ prefsVersion: passo })
  clearInterval(arrasto)
  expect(noDisco().prefsVersion).toBeGreaterThan(0)
})

test('what the disk refuses fails for all who wait, and is written by the next chance', async () => {
  const { anotarConfig, gravarDevido, arquivo, noDisco } = nova('{"tema":"neve"}')
  mkdirSync(`${arquivo}.tmp`)
  const esperas = [anotarConfig({ tema: 'prata' }), anotarConfig({ tema: 'ouro' })]
  expect((await Promise.allSettled(esperas)).map(({ status }) => status)).toEqual(['rejected', 'rejected'])
  rmdirSync(`${arquivo}.tmp`)
  gravarDevido()
  expect(noDisco()).toEqual({ tema: 'ouro' })
})

test('a process killed while it saves leaves a whole record', async () => {
  const { arquivo, noDisco } = nova('{"n":0,"texto":""}')
  const raiz = join(import.meta.dirname, '../..')
  const codigo = `
    import { criarConfig } from ${JSON.stringify(join(import.meta.dirname, 'config.ts'))}
    const { saveConfig } = criarConfig(${JSON.stringify(arquivo)})
    console.log('pronto')
    for (let n = 1; ; n++) saveConfig({ n, texto: String(n % 10).repeat(200_000) })`
  for (let vez = 0; vez < 12; vez++) {
    const args = ['--import', join(raiz, 'dev/electron/registrar.ts'), '--input-type=module', '-e', codigo]
    const filho = spawn(process.execPath, args, { env: process.env })
    const fim = new Promise((r) => filho.once('exit', r))
    await new Promise((r) => filho.stdout.once('data', r))
    await new Promise((r) => setTimeout(r, 10 + vez * 3))
    filho.kill('SIGKILL')
    await fim
    const { n, texto } = noDisco()
    expect(texto).toBe(String(n % 10).repeat(texto.length))
  }
})
