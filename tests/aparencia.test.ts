import { expect, onTestFinished } from 'vitest'
import { nativeImage } from '../dev/electron/imagem.ts'
import { abrirServico } from '../dev/servico/index.ts'
import { abrirConta } from '../dev/servico/pessoa.ts'
import { abrirMurel, testNaCasca } from './murel.ts'

const OURO = new URL('../resources/icones/ouro.png', import.meta.url).pathname

testNaCasca('a theme, an icon and an own picture are chosen by hand, and are still there after a restart', async () => {
  const env = { MUREL_COMO_WINDOWS: '1' }
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  onTestFinished(() => servico.fechar())
  const murel = await abrirMurel({ env })
  const pagina = await murel.pagina()
  await abrirConta(pagina, servico, 'ana')
  await pagina.getByRole('button', { name: 'Configurações' }).first().click()
  await pagina.getByRole('button', { name: 'Aparência do app' }).click()
  const raiz = pagina.locator('html')

  await pagina.getByRole('radio', { name: 'Light Mode' }).focus()
  await pagina.keyboard.press('ArrowRight')
  await pagina.locator('html[data-tema=dark]').waitFor()
  for (const tecla of ['Tab', 'Tab', 'Enter']) await pagina.keyboard.press(tecla)
  expect(await raiz.getAttribute('data-tema')).toBe('sangue')

  const pedido = pagina.waitForEvent('filechooser')
  await pagina.getByRole('button', { name: 'Escolher imagem' }).click()
  await (await pedido).setFiles(OURO)
  await pagina.locator('html[data-fundo=proprio]').waitFor()

  await pagina.getByRole('button', { name: 'Ouro' }).click()
  const icones = (de: typeof murel) =>
    de.main(({ janelaCom, Tray }) => ({
      janela: janelaCom()?.anotado['setIcon'],
      bandeja: [...Tray.todas][0]?.imagem.toPNG().toString('base64'),
    }))
  const pequeno = nativeImage.createFromPath(OURO).resize({ width: 16, height: 16 })
  const esperados = { janela: [OURO], bandeja: pequeno.toPNG().toString('base64') }
  await expect.poll(() => icones(murel)).toEqual(esperados)

  await murel.main(({ app }) => app.quit())
  await murel.fim
  const denovo = await abrirMurel({ dados: murel.dados, env })
  const depois = await denovo.pagina()
  await depois.locator('html[data-tema=sangue][data-fundo=proprio]').waitFor()
  expect(await depois.locator('.barra-janela img').getAttribute('src')).toContain('ouro')
  await depois.getByRole('button', { name: 'Configurações' }).first().click()
  await depois.getByRole('button', { name: 'Aparência do app' }).click()
  expect(await depois.getByRole('button', { name: 'Remover' }).isEnabled()).toBe(true)
  await expect.poll(() => icones(denovo)).toEqual(esperados)
})
