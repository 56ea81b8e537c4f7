/*
 * Checks the PowerShell scripts twice: first as text, by parsing them and compiling the C# they
 * hold, then at work. The second half starts a script through each of the JEITOS, changes the
 * played keyboard or window, and compares the next line printed. Each awaited line uses one up, so
 * the order of changes and reads matters.
 */
import { createRequire } from 'node:module'
import { describe, expect, test } from 'vitest'
import { Language, Parser } from 'web-tree-sitter'
import { comMono, compilar, csharpDe, JEITOS, rodar, SCRIPTS } from './bancada.ts'

await Parser.init()
const gramatica = createRequire(import.meta.url).resolve('tree-sitter-powershell/tree-sitter-powershell.wasm')
const leitor = new Parser().setLanguage(await Language.load(gramatica))

describe.each([...SCRIPTS])('%s.ps1', (nome, texto) => {
  test('is PowerShell in plain ASCII', () => {
    // Newline is the one control character allowed, so a tab or a carriage return fails as an
    // accented letter does.
    expect(texto).toMatch(/^[\n -~]+$/)
    // The grammar doesn't know the literal that loads a type of the Windows Runtime.
    const legivel = texto.replaceAll(/, [\w.]+, ContentType = WindowsRuntime\]/g, ']')
    // The parser returns a tree even for broken code and marks the trouble in it, so the tree's
    // text is searched for those marks.
    expect(leitor.parse(legivel)?.rootNode.toString()).not.toMatch(/\(ERROR|\(MISSING/)
  })

  const codigo = csharpDe(nome) ?? ''
  test.runIf(comMono && codigo)('holds C# that compiles', () => void compilar(codigo, '-target:library'))
})

describe.each(JEITOS)('through %s', (jeito) => {
  test('tab.ps1 tells of Tab and of the game in front, and ends with its parent', async () => {
    const { linha, mudar, pai } = rodar('tab', jeito)
    expect(await linha()).toBe('0 0 0 0 0 0')
    // Tab counts beside another key (87) but not beside Alt (18), and a title that merely begins
    // like the game's is not the game.
    for (const [parte, texto, dito] of [
      ['frente', 'League of Legends (TM) Client\n-1920 0 0 1080', '0 1 -1920 0 0 1080'],
      ['teclado', '87 9', '1 1 -1920 0 0 1080'],
      ['teclado', '9 18', '0 1 -1920 0 0 1080'],
      ['frente', 'League of Legends (TM) Client - Notas\n0 0 800 600', '0 0 0 0 0 0'],
    ] as const) {
      mudar(parte, texto)
      expect(await linha()).toBe(dito)
    }
    pai.kill()
    expect(await linha()).toBeUndefined()
  })

  test('teclas.ps1 tells of combinations, also when they change under the fingers, and ends with its input', async () => {
    const { linha, mudar, entrada } = rodar('teclas', jeito)
    entrada.write('ptt:17,84;ensurdecer:18,68\n')
    mudar('teclado', '84 17')
    expect(await linha()).toBe('d ptt')
    entrada.write('mutar:17\n')
    // Key 17 is still down when the new line drops ptt and gives 17 to mutar, so one release and
    // one press follow with no key moved.
    expect([await linha(), await linha()]).toEqual(['u ptt', 'd mutar'])
    entrada.end()
    expect(await linha()).toBeUndefined()
  })
})
