import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import '../../../components/perfil/efeito/efeito.css'
import { publicarAmbiente } from '../ambiente.ts'
import { carregarFisica, fisica, PX } from '../fisica.ts'
import { criarRelogio, inicioDe } from '../kit/ritmo.ts'
import { informarOrcamento } from '../orcamento.ts'
import type { Camada, Criar, Ctx, Preset, QuadroFx } from '../tipos.ts'
import { criarExecucao, OPCOES_PADRAO } from './execucao.ts'
import { type MontagemDoMotor, montarFx } from './index.ts'

type Pedido = Partial<Omit<MontagemDoMotor, 'preset'>>

let avisos: unknown[]
beforeEach(() => {
  avisos = []
  informarOrcamento({ naFrente: true })
  vi.spyOn(console, 'warn').mockImplementation((aviso) => avisos.push(aviso))
})
afterEach(() => {
  vi.restoreAllMocks()
  publicarAmbiente({ sala: null })
})

const criar = (pai: Element, className: string) =>
  pai.appendChild(Object.assign(document.createElement('div'), { className }))

function mesa() {
  const cartao = criar(document.body, 'uc-popup')
  cartao.style.cssText = 'position: fixed; left: 100px; top: 100px; width: 300px; height: 400px'
  cartao.innerHTML = `<div class="uc-body"><div class="uc-identity"><h3>Bia 👩‍🚀</h3></div>
    <div style="position: absolute; top: 200px; width: 300px; height: 60px; background: #222"></div></div>`
  const slot = () => criar(cartao, 'fx-slot')
  const slots = { atras: slot(), aura: slot(), frente: slot(), fora: criar(document.body, 'fx-fora') }
  onTestFinished(() => document.body.replaceChildren())
  return { cartao, slots }
}

function tocar(preset: ReturnType<Criar>, pedido: Pedido = {}) {
  const lugar = mesa()
  const motor = montarFx({ ...lugar, preset, ...pedido })
  onTestFinished(motor.parar)
  return { ...lugar, motor }
}

function aPassos(preset: ReturnType<Criar>, pedido: Pedido = {}) {
  const execucao = criarExecucao({ ...mesa(), preset, ...pedido })
  onTestFinished(execucao.parar)
  return execucao
}

const desenho = (desenhar: (ctx: Ctx, f: QuadroFx) => void, resto: object = {}): Camada => ({
  tipo: 'canvas',
  cena: () => desenhar,
  ...resto,
})
const quadro = () => new Promise(requestAnimationFrame)

test('tweens start from where a field is, from a value held at once, or from one jumped to', () => {
  const preset: Preset<{ a: number; b: number; c: number }> = {
    params: { a: 0, b: 0, c: 0 },
    entrada(tl) {
      tl.tween('a', { em: 1, para: 0, dura: 1, curva: 'linear' })
      tl.tween('a', { em: 0, para: 8, dura: 1, curva: 'inCubic' })
      tl.tween('b', { em: 1, de: 4, para: 0, dura: 1, curva: 'linear' })
      tl.tween('c', { em: 1, saltaPara: 4, para: 0, dura: 1 })
    },
    camadas: [],
  }
  const { passo, f } = aPassos(preset)
  passo(0.5)
  expect(f.p).toMatchObject({ a: 1, b: 4, c: 0 })
  passo(1)
  expect(f.p).toMatchObject({ a: 4, b: 2, c: 1 })
})

test('a moment first comes after the intro and a shortened wait, then after whole ones', () => {
  const inicios: number[] = []
  const comecou = inicioDe('pulo')
  const { simular, f } = aPassos(
    { entrada: (tl) => tl.esperar(1), camadas: [desenho((_ctx, f) => comecou(f) && inicios.push(f.t))] },
    { ficha: { momentos: [{ nome: 'pulo', a: [10, 10], dura: 2 }] } },
  )
  simular(8.3, 0.01)
  expect(f.p.momento['pulo']).toBeCloseTo(1)
  simular(20, 0.01)
  expect(inicios).toEqual([expect.closeTo(7.3, 1), expect.closeTo(19.3, 1)])
})

test('what speech speeds up goes on from where it is, however long the card has been open', () => {
  const relogio = criarRelogio()
  const { passo, f } = aPassos({ camadas: [] }, { tInicial: 600 })
  const horas = [1, 1, 3, 1].map((velocidade) => {
    passo(0.05)
    return relogio(f, velocidade)
  })
  expect(horas.map((hora, i) => hora - (horas[i - 1] ?? hora))).toEqual(
    [0, 0.05, 0.15, 0.05].map((s) => expect.closeTo(s)),
  )
})

test.each([
  ['a game that their app found', { jogo: 'Jogando Roblox' }, 1],
  ['a game that the service knows of', { game: 'Dota 2' }, 1],
  ['music alone', { atividade: 'Escutando Construção' }, 0],
])('whether an owner plays, with %s', (_, agora, jogando) => {
  const perfil = { name: 'bia', exibicao: 'Bia', me: false, online: true, voice: null, sharing: false, ...agora }
  const { simular, f } = aPassos({ camadas: [] }, { ficha: { reage: ['jogando'] }, vivo: { perfil } })
  simular(3, 0.05)
  expect(f.p.jogando).toBeCloseTo(jogando)
})

test.each([
  ['the owner’s own card', 'bia', true, { fala: 1, nivel: 1 }],
  ['a friend’s card', 'ana', true, { mudo: 1, nivel: 0 }],
  ['a card that was told not to', 'bia', false, { fala: 0, nivel: 0 }],
])('the call moves %s', (_, dono, voz, sinais) => {
  const localParticipant = { identity: 'bia', isMicrophoneEnabled: true, trackPublications: new Map() }
  const remoteParticipants = new Map([['ana', { identity: 'ana', isMicrophoneEnabled: false }]])
  publicarAmbiente({ sala: { localParticipant, remoteParticipants }, falando: new Set(['bia']) })
  vi.stubGlobal('__fxNivelFalso', 1)
  onTestFinished(() => void vi.unstubAllGlobals())
  const { passo, f } = aPassos(
    { camadas: [] },
    { dono, ficha: { reage: ['nivel'] }, opcoes: { ...OPCOES_PADRAO, voz } },
  )
  passo(10)
  expect(f.p).toMatchObject(sinais)
})

test.each([
  ['a miniature at its own frame', { pausado: true }, 0.52],
  ['a miniature that was left later, as if it had never played', { pausado: true, tInicial: 9 }, 0.52],
  ['reduced motion after the intro', { reduzido: true }, 3.6],
  ['reduced motion, also on a restart', { reduzido: true, tInicial: 9 }, 3.6],
])('a still picture shows %s, unshaken and with its whole name', (_, pedido, t) => {
  const onTremer = vi.fn()
  const entrada: Preset['entrada'] = (tl, _p, { tremer }) => {
    tl.chamar(0.1, () => tremer(2))
    tl.esperar(3)
  }
  const { motor, cartao } = tocar(
    { quadroDaVitrine: 0.52, entrada, camadas: [] },
    { ...pedido, onTremer, ficha: { letras: {} } },
  )
  expect(motor.agora()).toBeCloseTo(t, 1)
  expect(onTremer).not.toHaveBeenCalled()
  expect(cartao.querySelector('.fx-nome')).toBeNull()
  expect(cartao.getAnimations({ subtree: true })).toEqual([])
})

test('a still picture paints only its last step, builds no particles, and follows its card', async () => {
  const pintados: number[] = []
  const pintar = desenho(
    (ctx, { t, geo }) => {
      ctx.fillRect(0, 0, geo.w, geo.h)
      if (ctx.getImageData(100, 100, 1, 1).data[3]) pintados.push(t)
    },
    { slot: 'fora' },
  )
  const { cartao, slots } = tocar({ camadas: [pintar, { tipo: 'vfx', cena: () => () => {} }] }, { reduzido: true })
  expect(pintados).toEqual([expect.closeTo(2.6, 1)])
  expect(document.querySelectorAll('canvas')).toHaveLength(1)
  cartao.style.left = '200px'
  await expect.poll(() => slots.fora.style.left).toBe('112px')
  cartao.style.width = '500px'
  await expect.poll(() => slots.fora.querySelector('canvas')?.width).toBe(500 + 2 * 88)
  expect(new Set(pintados).size).toBe(1)
})

test('what spills over the popup leaves its close button free, wherever that is', async () => {
  const { cartao, slots } = mesa()
  const janela = criar(document.body, 'uc-janela')
  janela.append(cartao)
  const botao = criar(cartao, 'uc-fechar')
  botao.style.cssText = 'position: absolute; top: 10px; right: 10px; width: 32px; height: 32px'
  const motor = montarFx({ cartao, slots, preset: { camadas: [] } })
  onTestFinished(motor.parar)
  const livreEm = () => /circle at ([^,]+),/.exec(slots.fora.style.maskImage)?.[1]
  expect(livreEm()).toBe(`${88 + 300 - 26}px ${88 + 26}px`)
  cartao.style.width = '500px'
  await expect.poll(livreEm).toBe(`${88 + 500 - 26}px ${88 + 26}px`)
  botao.remove()
  cartao.style.width = '300px'
  await expect.poll(() => slots.fora.style.maskImage).toBe('')
})

test('what spills over the popup ends where the panel beside it begins', async () => {
  const { cartao, slots } = mesa()
  const janela = criar(document.body, 'uc-janela')
  const painel = criar(janela, 'uc-painel')
  janela.prepend(cartao)
  painel.style.cssText = 'position: fixed; left: 404px; top: 110px; width: 250px; height: 380px'
  onTestFinished(montarFx({ cartao, slots, preset: { camadas: [] } }).parar)
  const pontoLivre = (x: number, y: number) => document.elementFromPoint(x, y) !== slots.fora
  slots.fora.style.pointerEvents = 'auto'
  expect([pontoLivre(402, 300), pontoLivre(408, 300), pontoLivre(408, 104)]).toEqual([false, true, false])
})

test('actions that stay in sight while the card scrolls are free of what spills over it, and lie at its end', async () => {
  const { cartao: popup, slots } = mesa()
  popup.style.overflow = 'hidden'
  popup.firstElementChild?.remove()
  const cartao = criar(popup, 'cartao-perfil')
  cartao.style.cssText = 'position: relative; height: 600px'
  cartao.innerHTML = `<div class="uc-body" style="height: 560px"></div>
    <div class="direct-profile-action" style="position: sticky; bottom: 0; height: 40px; background: #111">
      <button style="width: 100px; height: 40px; background: #222"></button></div>`
  const geos: QuadroFx['geo'][] = []
  const preset = { camadas: [desenho((_ctx, { geo }) => geos.push(geo))] }
  onTestFinished(montarFx({ cartao, slots, preset }).parar)
  expect(geos[0]).toMatchObject({ fimDoCorpo: 360, blocos: [{ y: 560 }] })
  expect(slots.fora.style.clipPath).toMatch(/M ?100 448 ?h ?276 ?V/)
  popup.scrollTo(0, 9999)
  await expect.poll(() => slots.fora.style.clipPath).toBe('')
})

test('the name arrives by graphemes, and the heading comes back', () => {
  const { passo, f } = aPassos({ camadas: [] }, { ficha: { letras: { estilo: 'embaralhar', em: 0.5 } } })
  const letras = () => [...f.geo.cartao.querySelectorAll('.fx-nome span')].map(({ textContent }) => textContent)
  passo(0.6)
  expect(letras().join('')).toMatch(/^[^a-z]{4}$/i)
  passo(0.6)
  expect(letras()).toEqual(['B', 'i', 'a', '👩‍🚀'])
  passo(0.3)
  expect(letras()).toEqual([])
})

test('an effect takes as long as the clock does', () => {
  let agora = performance.now()
  let proximo: FrameRequestCallback | undefined
  vi.spyOn(performance, 'now').mockImplementation(() => agora)
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((fazer) => {
    proximo = fazer
    return 1
  })
  const { motor } = tocar({ camadas: [] })
  for (let i = 0; i < 60; i++) {
    agora += 1000 / 60
    proximo?.(agora)
  }
  expect(motor.agora()).toBeCloseTo(1, 1)
})

test('without the focus an intro plays out, and then no frame is asked for', async () => {
  informarOrcamento({ naFrente: false })
  const { motor } = tocar({ camadas: [] })
  await expect.poll(motor.agora).toBeGreaterThan(0.3)
  await quadro()
  const espera = quadro()
  const pedir = vi.spyOn(window, 'requestAnimationFrame')
  await espera
  expect(pedir).not.toHaveBeenCalled()
  informarOrcamento({ naFrente: true })
  await expect.poll(motor.agora).toBeGreaterThan(0.5)
})

test('layers that fail are told of once, give their contexts back, and count as no loss', async () => {
  const falhar = () => {
    throw new Error('de propósito')
  }
  const abrir = vi.spyOn(HTMLCanvasElement.prototype, 'getContext')
  const onPerdeuGpu = vi.fn()
  const boa = vi.fn()
  const camadas: Camada[] = [
    { tipo: 'canvas', cena: falhar },
    desenho(falhar),
    { tipo: 'shader', frag: 'erro' },
    { tipo: 'vfx', cena: falhar },
    desenho(boa),
  ]
  tocar({ camadas }, { onPerdeuGpu })
  await vi.waitFor(() => expect(avisos).toContain('[fx] vfx:'), 60_000)
  const vezes = boa.mock.calls.length
  await expect.poll(() => boa.mock.calls.length).toBeGreaterThan(vezes + 3)
  expect(avisos.filter((aviso) => String(aviso).startsWith('[fx]'))).toEqual([
    '[fx] camada',
    '[fx] shader:',
    '[fx] camada quebrou:',
    '[fx] vfx:',
  ])
  const contextos = abrir.mock.results.map(({ value }) => value).filter((gl) => gl instanceof WebGL2RenderingContext)
  expect(contextos.map((gl) => gl.isContextLost())).toEqual([true, true])
  expect(onPerdeuGpu).not.toHaveBeenCalled()
})

test.each([30, 60])(
  'at %i frames a second the wind blows in full, and a body lands on a panel and knocks it',
  async (fps) => {
    const batidas: number[] = []
    let corpos: readonly { y: number }[] = []
    const cena = fisica({
      vento: 1,
      colide: ['painel'],
      nascer: (_f, soltar) => corpos.length || soltar({ x: 50, y: 80, r: 5, quica: 0, amortece: 0 }),
      aoBater: ({ vx }) => batidas.push(vx),
      desenhar: (_ctx, todos) => {
        corpos = todos
      },
    })
    const { simular, f } = aPassos({ camadas: [{ tipo: 'canvas', cena }] })
    await carregarFisica()
    simular(1, 1 / fps)
    // It falls for half a second.
    expect(batidas).toEqual([expect.closeTo(0.5 * PX, -0.3)])
    expect(corpos[0]?.y).toBeCloseTo(195, 0)
    expect(f.geo.blocos[1]?.el.getAnimations()).toHaveLength(1)
  },
)
