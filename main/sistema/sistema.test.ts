/*
 * Tries the desktop functions on temporary folders and on the electron module that the tests run
 * with, where shortcuts are kept as JSON text. The Windows group changes process-wide values and
 * puts the platform and packaged flag back after each test. Short links are followed through a
 * made-up request function, so those tests need no network. The last group replaces console.warn
 * to read what would have been printed, and uses fake time to avoid a real wait.
 */
import { mkdirSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { app, clipboard } from 'electron'
import { afterEach, describe, expect, test, vi } from 'vitest'
import { saveConfig } from '../dados/config.ts'
import { abrirLink } from '../ponte/cerca.ts'
import { prepararCdm } from './cdm.ts'
import { copiarImagem, copiarTexto } from './copiar.ts'
import { criarFundo } from './fundo.ts'
import { aplicarIcone, imagemDoIcone } from './icones.ts'
import { gravarInicioComWindows, lerInicioComWindows } from './inicio.ts'
import { abrirLinkNovidades, linkPermitido, resolverTiktok } from './links.ts'

const pastaNova = () => mkdtempSync(join(tmpdir(), 'murel-'))

describe('installed on Windows', () => {
  // Read before any test replaces it, because instalar(false) needs the real value to put back.
  const plataforma = process.platform
  const instalar = (sim: boolean) => {
    // The platform is a read-only property, so a plain assignment would throw; redefining it
    // works, and can be repeated.
    Object.defineProperty(process, 'platform', { value: sim ? 'win32' : plataforma })
    Object.assign(app, { isPackaged: sim })
  }
  // Runs after a failed test too, so the pretended platform does not reach the next one.
  afterEach(() => instalar(false))

  test('an icon dresses the app’s own shortcuts and no other', () => {
    const [desktop, appData, resources] = [pastaNova(), pastaNova(), pastaNova()]
    // Moving both paths into temporary folders keeps the search away from the real shortcuts of
    // whoever runs the tests.
    app.setPath('desktop', desktop)
    app.setPath('appData', appData)
    mkdirSync(join(resources, 'icones'))
    // An empty file is enough, since the code only asks whether the icon exists.
    writeFileSync(join(resources, 'icones', 'ouro.ico'), '')
    Object.assign(process, { resourcesPath: resources })
    const atalho = (nome: string, conteudo: object | string) => {
      const arquivo = join(desktop, nome)
      writeFileSync(arquivo, typeof conteudo === 'string' ? conteudo : JSON.stringify(conteudo))
      return () => readFileSync(arquivo, 'utf8')
    }
    // The upper-case extension and target check that neither comparison depends on case, and the
    // arguments must still be there after the update.
    const murel = atalho('Murel.LNK', { target: process.execPath.toUpperCase(), args: '--x' })
    const outro = atalho('Outro.lnk', { target: '/outro.exe' })
    // Its text is not JSON, so reading it as a shortcut fails, and that failure must not escape
    // from aplicarIcone.
    atalho('Quebrado.lnk', 'não é atalho')
    instalar(true)

    // Without a window, only the shortcuts are dressed.
    expect(aplicarIcone(undefined, 'ouro')).toBe('ouro')
    const ico = join(resources, 'icones', 'ouro.ico')
    expect(JSON.parse(murel())).toMatchObject({ args: '--x', icon: ico, iconIndex: 0 })
    expect(JSON.parse(outro())).toEqual({ target: '/outro.exe' })
    // An unknown id falls back to the default, which sends the shortcut from the .ico file back to
    // the executable's own icon.
    expect(aplicarIcone(undefined, 'nada')).toBe('gotico')
    expect(JSON.parse(murel()).icon).toBe(process.execPath)
  })

  test('starting with Windows is a login item', () => {
    // Not installed yet, so nothing may be written; the reading after instalar(true) confirms it
    // by still saying false.
    expect(gravarInicioComWindows(true)).toEqual({ disponivel: false, ligado: false })
    instalar(true)
    expect(lerInicioComWindows()).toEqual({ disponivel: true, ligado: false })
    expect(gravarInicioComWindows(true)).toEqual({ disponivel: true, ligado: true })
    expect(gravarInicioComWindows(false)).toEqual({ disponivel: true, ligado: false })
  })
})

test('the tray picture is small, whatever the id', () => {
  expect(imagemDoIcone('sangue').getSize()).toEqual({ width: 16, height: 16 })
  // The unknown id gets the default variant's picture, not an empty one.
  expect(imagemDoIcone('nada').isEmpty()).toBe(false)
})

describe('the background file', () => {
  // Only the two marks that the check looks at are filled in, so a file of any wanted size can be
  // made without a real picture.
  const webp = (tamanho: number) => {
    const bytes = Buffer.alloc(tamanho)
    bytes.write('RIFF')
    bytes.write('WEBP', 8)
    return bytes
  }

  test('is kept, read and removed', () => {
    // The folder "fundo" does not exist yet, so reading must give null and saving must create it.
    const { salvarFundo, lerFundo, apagarFundo } = criarFundo(join(pastaNova(), 'fundo', 'proprio.webp'))
    expect(lerFundo()).toBeNull()
    // This is 8 × 1024 × 1024, the largest size allowed; the table below begins with one byte
    // more.
    expect(salvarFundo(webp(8_388_608))).toBe(true)
    expect(lerFundo()).toHaveLength(8_388_608)
    // The second removal finds no file and still answers true.
    expect([apagarFundo(), apagarFundo(), lerFundo()]).toEqual([true, true, null])
  })

  test.each([
    ['too large', webp(8_388_609)],
    ['a PNG', Buffer.from('89504e470d0a1a0a0000000d', 'hex')],
    ['nothing', undefined],
    ['a number', 8 as never],
  ])('refuses %s', (_, bytes) => {
    expect(() => criarFundo(join(pastaNova(), 'x')).salvarFundo(bytes)).toThrow('Imagem inválida.')
  })
})

describe('the clipboard', () => {
  test.each([
    ['a text', 'oi', true],
    ['200 characters', 'a'.repeat(200), true],
    ['201 characters', 'a'.repeat(201), false],
    ['nothing', '', false],
    ['a number', 7, false],
  ])('takes %s: %#', async (_, texto, copiado) => {
    // A known text is put there first, so a refused copy can be seen to leave the clipboard
    // untouched.
    await clipboard.writeText('antes')
    expect(await copiarTexto(texto)).toBe(copiado)
    expect(await clipboard.readText()).toBe(copiado ? texto : 'antes')
  })

  test('takes a picture and refuses what is none', async () => {
    const png = readFileSync(join(app.getAppPath(), 'resources/icones/neve.png'))
    expect(await copiarImagem(Buffer.from('não é imagem'))).toBe(false)
    expect(await copiarImagem(new Uint8Array(png))).toBe(true)
  })
})

describe('links', () => {
  // The address parser drops :443 as the default port for https, so that row passes only if the
  // written text is examined too. The gist row shows that a subdomain of an allowed host is not
  // enough.
  test.each([
    ['https://github.com/murel/x', true],
    ['https://github.com:443/murel', false],
    ['https://github.com:8443/murel', false],
    ['https://eu@github.com/murel', false],
    ['http://github.com/murel', false],
    ['https://gist.github.com/murel', false],
    ['github.com', false],
  ])('a release note may open %s: %s', (url, permitido) => {
    expect(linkPermitido(url, ['github.com'])).toBe(permitido)
  })

  test('a release note may open the chosen service too', async () => {
    expect(await abrirLinkNovidades('https://servico.example/nota')).toBe(false)
    // The service's address is read from the settings at each call, so the same link is allowed as
    // soon as this is saved.
    saveConfig({ tokenUrl: 'https://servico.example' })
    expect(await abrirLinkNovidades('https://servico.example/nota')).toBe(true)
  })

  test.each(['mailto:a@b.c', 'file:///etc/passwd', 'javascript:alert(1)', 7, undefined])(
    '%s stays closed',
    async (url) => {
      expect(await abrirLink(url)).toBe(false)
    },
  )

  // The id has 19 digits, more than a JavaScript number holds exactly, so it is compared as text.
  // The query after it is not part of the path that is searched.
  const video = 'https://www.tiktok.com/@a/video/7123456789012345678?x=1'
  // Each row gives the link, the redirects answered in turn, and the expected id. A relative
  // redirect is resolved against the address before it. In the fifth-redirect row the four allowed
  // requests lead to /1, /2, /3 and /4, so the video's address is never reached.
  test.each<[string, string, string[], string | null]>([
    ['two redirects', 'https://vm.tiktok.com/abc', ['https://m.tiktok.com/v/1', video], '7123456789012345678'],
    ['a path of the main site', 'https://tiktok.com/t/abc', ['/@a/video/1234567'], '1234567'],
    ['a way out of the site', 'https://vt.tiktok.com/abc', ['https://tiktok.com.evil.example/video/1234567'], null],
    ['a fifth redirect', 'https://vm.tiktok.com/a', ['/1', '/2', '/3', '/4', video], null],
    ['no redirect', 'https://vm.tiktok.com/a', [], null],
    ['plain http', 'http://vm.tiktok.com/a', [video], null],
    ['another path', 'https://www.tiktok.com/@a', [video], null],
    ['no address', 'oi', [video], null],
  ])('a short link with %s', async (_, link, saltos, id) => {
    // Each request uses up one redirect from the row; once none is left the answer has no
    // location, which ends the search with null.
    const pedir = vi.fn(
      async () => new Response(null, { headers: saltos[0] ? { location: saltos.shift() ?? '' } : {} }),
    )
    expect(await resolverTiktok(link, pedir)).toBe(id)
  })
})

describe('the protected-media component', () => {
  const dito = () => vi.spyOn(console, 'warn').mockImplementation(() => {})

  test('is not waited for where the shell has none', async () => {
    const aviso = dito()
    await prepararCdm()
    expect(aviso.mock.calls[0]?.join(' ')).toMatch(/Widevine indisponível: .+ — Spotify ficará de fora/)
  })

  test('holds the start for 20 s at most', async () => {
    // Fake time has to be in place before prepararCdm starts, or its limit would run on the real
    // clock.
    vi.useFakeTimers()
    const aviso = dito()
    // This whenReady never settles, so only the time limit can end the wait.
    const pronto = prepararCdm({ whenReady: () => new Promise(() => {}), status: () => ({}) })
    await vi.advanceTimersByTimeAsync(20_000)
    await pronto
    vi.useRealTimers()
    expect(aviso.mock.calls.at(-1)?.join(' ')).toContain('demorou demais')
  })
})
