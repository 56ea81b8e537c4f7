import { createRoot } from 'react-dom/client'
import { type Lugar, Slots } from '../../../renderer/src/components/perfil/efeito/Slots.tsx'
import { publicarAmbiente } from '../../../renderer/src/lib/fx/ambiente.ts'
import { carregarLibs } from '../../../renderer/src/lib/fx/camadas/vfx.ts'
import { type Ficha, resolverOpcoes } from '../../../renderer/src/lib/fx/ficha.ts'
import { carregarFisica } from '../../../renderer/src/lib/fx/fisica.ts'
import { criarExecucao } from '../../../renderer/src/lib/fx/motor/execucao.ts'
import { SANGRIA } from '../../../renderer/src/lib/fx/motor/geometria.ts'
import type { Nivel } from '../../../renderer/src/lib/fx/motor/qualidade.ts'
import { paletaDoEfeito } from '../../../renderer/src/lib/fx/paletaAvatar.ts'
import { gerador, sementeDe } from '../../../renderer/src/lib/fx/semente.ts'
import type { Camada } from '../../../renderer/src/lib/fx/tipos.ts'
import type { Membro } from '../../../renderer/src/lib/presenca/membros.ts'
import { Cartao, CONTEXTOS, DONA, type Onde, porNaChamada } from './Cartao.tsx'

export interface Pedido {
  ficha: Ficha
  qualidade?: Nivel
  /** As a profile stores them: `{ fase: 2, intensidade: 'forte' }`. */
  opcoes?: unknown
  onde?: Onde
  pessoa?: Membro
  reduzido?: boolean
  /** The second that it starts at, as after a restart. */
  tInicial?: number
  /** Seeds `Math.random`. */
  sorte?: number
  semPaleta?: boolean
}

/** No catalogue's moment waits longer. */
const MAIOR_ESPERA_S = 60
const MARGEM = SANGRIA + 12

/** An effect on the real card, with its libraries at hand, seeded chance, and a clock that only `avancar` moves. */
export async function abrirBancada({
  ficha,
  qualidade = 'ultra',
  opcoes,
  onde = 'compacto',
  pessoa = DONA,
  reduzido = false,
  tInicial = 0,
  sorte = 1,
  semPaleta = false,
}: Pedido) {
  const criar = await ficha.carregar?.()
  if (!criar) throw new Error(`O efeito ${ficha.id} não tem preset.`)
  const mesa = document.body.appendChild(document.createElement('div'))
  mesa.style.padding = `${MARGEM}px`
  const raiz = createRoot(mesa)
  const lugar = await new Promise<Lugar>((aoMontar) =>
    raiz.render(
      <Cartao onde={onde} pessoa={pessoa} x={MARGEM} y={MARGEM}>
        <Slots efeito={ficha.id} comFora={CONTEXTOS[onde] === 'popup'} aoMontar={aoMontar} />
      </Cartao>,
    ),
  )
  const comParticulas = qualidade !== 'baixo' && criar().camadas.some(({ tipo }) => tipo === 'vfx')
  await Promise.all([document.fonts.ready, carregarFisica(), comParticulas && carregarLibs()])

  const acaso = Math.random
  Math.random = gerador(sorte)
  const mouse = { x: 0, y: 0, dentro: false }
  lugar.cartao.classList.add('fx-ativo')
  const execucao = criarExecucao({
    ...lugar,
    preset: criar(),
    ficha,
    qualidade,
    reduzido,
    tInicial,
    mouse,
    contexto: CONTEXTOS[onde],
    dono: pessoa.name,
    vivo: { perfil: pessoa, paleta: semPaleta ? null : paletaDoEfeito(ficha) },
    opcoes: resolverOpcoes(ficha, opcoes, sementeDe(pessoa.name)),
  })
  // Layers that wait for a library are built in the next task.
  await new Promise((pronto) => setTimeout(pronto))
  execucao.ensaiar(0)
  const { f } = execucao
  const dt = 1 / f.q.fps

  return {
    ...lugar,
    execucao,
    mouse,
    voz: (estado: { falando?: boolean; mudo?: boolean }) => porNaChamada(estado, pessoa.name),
    /** Steps at the level's rate until that second, and paints only then. */
    avancar(ate: number) {
      while (f.t + dt / 2 < ate) execucao.ensaiar(dt)
      execucao.redesenhar()
    },
    /** On to the middle of the next moment; answers whether the effect has any. */
    ateOMomento(): boolean {
      const noMeio = () => Object.values(f.p.momentoK).some((k) => k >= 0.5)
      const limite = f.t + (ficha.momentos.length && MAIOR_ESPERA_S)
      while (!noMeio() && f.t < limite) execucao.ensaiar(dt)
      execucao.redesenhar()
      return noMeio()
    },
    fechar() {
      execucao.parar()
      raiz.unmount()
      mesa.remove()
      publicarAmbiente({ sala: null })
      Math.random = acaso
    },
  }
}

export type Bancada = Awaited<ReturnType<typeof abrirBancada>>

/** The same effect with other layers. */
export const comCamadas = (ficha: Ficha, trocar: (camadas: readonly Camada[]) => Camada[]): Ficha => ({
  ...ficha,
  async carregar() {
    const criar = await ficha.carregar?.()
    return () => {
      const preset = criar?.()
      return { ...preset, camadas: trocar(preset?.camadas ?? []) }
    }
  },
})
