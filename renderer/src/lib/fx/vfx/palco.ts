// The only way into the three heavy libraries: `carregarLibs` fetches this module.
import { BloomEffect, EffectComposer, EffectPass, RenderPass } from 'postprocessing'
import {
  HalfFloatType,
  LinearMipmapNearestFilter,
  Mesh,
  OrthographicCamera,
  Scene,
  SRGBColorSpace,
  Texture,
  WebGLRenderer,
} from 'three'
import { BatchedRenderer } from 'three.quarks'
import { emPixels } from '../camadas/camada.ts'
import type { Area, Geo } from '../tipos.ts'
import { criarAcabamento } from './acabamento.ts'
import type { Bloom, ContextoVfx } from './contexto.ts'
import * as quarks from './quarks.ts'
import { TEXTURAS, type Textura } from './texturas.ts'
import * as three from './three.ts'

/** Each doubles its reach; with more, a glow would fill the whole canvas and show its rectangle. */
const NIVEIS_DO_BLOOM = 5

const imagens = new Map<string, HTMLImageElement>()

/** Before any scene, so that no flash is over before its picture has come. */
export async function carregarTexturas(): Promise<void> {
  for (const [nome, src] of Object.entries(TEXTURAS)) imagens.set(nome, Object.assign(new Image(), { src }))
  await Promise.all([...imagens.values()].map((imagem) => imagem.decode()))
}

function criarTextura(nome: Textura): Texture {
  return Object.assign(new Texture(imagens.get(nome)), {
    // The camera looks at the card with y down, which turns pictures over already.
    flipY: false,
    // A shape is drawn for the eye. Taken as linear light, its faint parts would fatten every line and every smoke.
    premultiplyAlpha: true,
    minFilter: LinearMipmapNearestFilter,
    colorSpace: SRGBColorSpace,
    needsUpdate: true,
  })
}

/** An empty scene with bloom, drawn on a context that stays the caller's. */
export function criarPalco(gl: WebGL2RenderingContext, { forca = 1.6, limiar = 0.12, raio = 0.75 }: Bloom = {}) {
  const renderer = new WebGLRenderer({ canvas: gl.canvas, context: gl, depth: false })
  renderer.setClearColor(0, 0)
  const cena = new Scene()
  const camera = new OrthographicCamera(0, 1, 0, 1, -1000, 1000)
  const lote = new BatchedRenderer()
  cena.add(lote)

  const bloom = new BloomEffect({
    mipmapBlur: true,
    luminanceThreshold: limiar,
    luminanceSmoothing: 0.25,
    intensity: forca,
    radius: raio,
    resolutionScale: 0.5,
    levels: NIVEIS_DO_BLOOM,
  })
  const acabamento = criarAcabamento()
  const composer = new EffectComposer(renderer, { frameBufferType: HalfFloatType, depthBuffer: false })
  composer.addPass(new RenderPass(cena, camera))
  composer.addPass(new EffectPass(camera, bloom, acabamento.efeito))

  const texturas = new Map<Textura, Texture>()
  function tex(nome: Textura) {
    const textura = texturas.get(nome) ?? criarTextura(nome)
    texturas.set(nome, textura)
    return textura
  }

  let enquadrado = ''
  function enquadrar({ w, h, ox, oy }: Area) {
    const pedido = `${w} ${h} ${ox} ${oy}`
    if (pedido === enquadrado) return
    enquadrado = pedido
    composer.setSize(emPixels(w, 1), emPixels(h, 1), false)
    Object.assign(camera, { left: -ox, right: emPixels(w, 1) - ox, top: -oy, bottom: emPixels(h, 1) - oy })
    camera.updateProjectionMatrix()
  }

  const contexto: ContextoVfx = { three, quarks, cena, lote, tex, bloom }
  return {
    contexto,
    desenhar(area: Area, geo: Geo, dt: number) {
      enquadrar(area)
      acabamento.medir(area, geo)
      composer.render(dt)
    },
    descartar() {
      cena.traverse((objeto) => {
        if (!(objeto instanceof Mesh)) return
        objeto.geometry.dispose()
        for (const material of [objeto.material].flat()) material.dispose()
      })
      for (const textura of texturas.values()) textura.dispose()
      composer.dispose()
      renderer.dispose()
    },
  }
}

export type Palco = ReturnType<typeof criarPalco>
