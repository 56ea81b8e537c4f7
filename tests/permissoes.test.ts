import { expect, test } from 'vitest'
import { abrirMurel } from './murel.ts'

test('the main page gets the microphone, the camera and a screen without its sound; strangers get none', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  const faixas = await pagina.evaluate(async () => {
    const voz = await navigator.mediaDevices.getUserMedia({ audio: true, video: true })
    const tela = await navigator.mediaDevices.getDisplayMedia({ video: true, audio: true })
    return [voz, tela].map((fluxo) => fluxo.getTracks().map((faixa) => faixa.kind))
  })
  expect(faixas).toEqual([['audio', 'video'], ['video']])

  const casos = ['media', 'display-capture', 'fullscreen', 'notifications', 'clipboard-read']
  const permitidas = (origem: string) =>
    murel.main(
      ({ session }, nomes, securityOrigin) =>
        nomes.filter((nome) =>
          session.defaultSession.conferirPermissao(null, nome, securityOrigin, { securityOrigin }),
        ),
      casos,
      origem,
    )
  expect(await permitidas(new URL(pagina.url()).origin)).toEqual(['media', 'display-capture', 'fullscreen'])
  expect(await permitidas('https://www.youtube.com')).toEqual(['fullscreen'])
})
