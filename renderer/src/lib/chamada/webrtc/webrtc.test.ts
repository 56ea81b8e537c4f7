import { expect, onTestFinished, test, vi } from 'vitest'
import { comBandaInicial, instalarBandaInicial } from './bandaInicial.ts'
import { instalarPerfilH264, ordenarH264, perfilDe } from './perfilH264.ts'

const BANDA = 'x-google-start-bitrate'

test.each(['\n', '\r\n'])('video codecs alone get a start bitrate, with lines that end in %j', (fim) => {
  const linhas: [string, ...string[]][] = [
    ['v=0'],
    ['m=audio 9 UDP 96'],
    ['a=rtpmap:96 opus/48000/2'],
    ['a=fmtp:96 minptime=10'],
    ['m=video 9 UDP 96 97 98 99'],
    ['a=rtpmap:96 VP8/90000', 'a=rtpmap:96 VP8/90000', `a=fmtp:96 ${BANDA}=10000`],
    ['a=rtpmap:97 rtx/90000'],
    ['a=fmtp:97 apt=96'],
    ['a=rtpmap:98 h264/90000'],
    ['a=fmtp:98 packetization-mode=1', `a=fmtp:98 packetization-mode=1;${BANDA}=10000`],
    ['a=rtpmap:99 AV1/90000'],
    [`a=fmtp:99 ${BANDA}=7200`],
    [''],
  ]
  const esperadas = linhas.flatMap(([linha, ...depois]) => (depois.length ? depois : linha))
  expect(comBandaInicial(linhas.map(([linha]) => linha).join(fim))).toBe(esperadas.join(fim))
})

test('H.264 entries are ordered by profile, mode and level, in the places that they held', () => {
  const codec = (nome: string) => {
    const [perfil = '', modo] = nome.split(' ')
    if (!modo) return { nome, mimeType: `video/${nome}` }
    return { nome, mimeType: 'video/H264', sdpFmtpLine: `packetization-mode=${modo};profile-level-id=${perfil}` }
  }
  const dados = ['VP8', 'H264', '42001f 0', '42e01f 1', 'VP9', '4D001f 1', '64001f 1', '42001f 1', '640034 1']
  const ordem = ['VP8', '640034 1', '64001f 1', '4D001f 1', 'VP9', '42001f 1', '42001f 0', '42e01f 1', 'H264']
  expect(ordenarH264(dados.map(codec)).map(({ nome }) => nome)).toEqual(ordem)
})

test('between two bare connections the best profile is offered first, and the answer starts at 10 Mbit/s', async () => {
  const daPlataforma = vi.spyOn(RTCPeerConnection.prototype, 'setRemoteDescription')
  for (const instalar of [instalarBandaInicial, instalarPerfilH264]) {
    instalar()
    instalar()
  }
  const [envia, recebe] = [new RTCPeerConnection(), new RTCPeerConnection()]
  onTestFinished(() => {
    envia.close()
    recebe.close()
  })
  for (const track of document.createElement('canvas').captureStream().getTracks()) envia.addTransceiver(track)

  const oferta = await envia.createOffer()
  await envia.setLocalDescription(oferta)
  await recebe.setRemoteDescription(oferta)
  const resposta = await recebe.createAnswer()
  await envia.setRemoteDescription(resposta)

  const perfis = (textos: (string | undefined)[]) => textos.flatMap((texto) => perfilDe(texto) ?? [])
  const ordem = ordenarH264(RTCRtpSender.getCapabilities('video')?.codecs ?? [])
  expect(perfis(oferta.sdp?.split('\n') ?? [])).toEqual(perfis(ordem.map(({ sdpFmtpLine }) => sdpFmtpLine)))
  expect(daPlataforma.mock.calls[0]?.[0]).toBe(oferta)
  expect(resposta.sdp).not.toContain(BANDA)
  expect(envia.getSenders()[0]?.getParameters().codecs[0]?.sdpFmtpLine).toBe(`${BANDA}=10000`)
})
