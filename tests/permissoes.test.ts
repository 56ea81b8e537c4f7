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
  /** What a page is told when it looks, and what it gets when it asks. */
  const permitidas = (origem: string) =>
    murel.main(
      ({ session: { defaultSession: sessao } }, nomes, url) => {
        const dadas: string[] = []
        for (const nome of nomes) {
          sessao.pedirPermissao(null, nome, (sim: boolean) => sim && dadas.push(nome), { requestingUrl: url })
        }
        return [nomes.filter((nome) => sessao.conferirPermissao(null, nome, url, { securityOrigin: url })), dadas]
      },
      casos,
      origem,
    )
  const doMurel = ['media', 'display-capture', 'fullscreen']
  expect(await permitidas(new URL(pagina.url()).origin)).toEqual([doMurel, doMurel])
  expect(await permitidas('https://www.youtube.com')).toEqual([['fullscreen'], ['fullscreen']])
})
