/*
 * Measures what the page spends to turn a presence answer about 500 people into its member list
 * when 50 of them have changed. `respostas` gets two real answers from a service held in memory,
 * and `medir` loads the list's code into a plain Chromium page. There `puxar` feeds it both texts
 * by turns, so every pull meets the same number of changes. The same loop with nothing but the
 * JSON parsing is the baseline.
 */
import { chromium } from 'playwright-core'
import { acharChromium } from '../chromium.mjs'
import { abrirServico } from '../servico/index.ts'
import { criarPessoa } from '../servico/pessoa.ts'
import { custoDaPagina } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'
import { empacotar } from './pacote.ts'

/**
 * Only a type, gone at run time: the code itself reaches the page as a bundle, under
 * `window.membros`.
 */
type Membros = typeof import('../../renderer/src/lib/presenca/membros.ts')

const PESSOAS = 500
const MUDAM = 50
const VEZES = 200
/**
 * 8 characters repeated 500 times put 4,000 characters of picture in each person's data, so the
 * texts have some weight to parse.
 */
const FOTO = `data:image/webp;base64,${'UklGRiQA'.repeat(500)}`

/** Two answers of the service about the same people, a tenth of whom did something in between. */
async function respostas(): Promise<[string, string]> {
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  const pessoas = Array.from({ length: PESSOAS }, (_, i) => criarPessoa(servico, `Pessoa ${i}`))
  // The nickname comes from the index in the given list. The second call passes a slice that
  // starts at 0, so those 50 people send the same nickname again and differ only in `jogo`.
  const bater = (algumas: typeof pessoas, jogo: string | null) =>
    Promise.all(
      algumas.map(({ pedir }, i) =>
        pedir('POST /presence', {
          apelido: `Apelido ${i}`,
          avatar: FOTO,
          bio: 'Jogo à noite, quase sempre com os mesmos amigos.',
          nomeEstilo: { fonte: 'gotica', efeito: 'brasa', cores: ['#7e58ff', '#b28fff'] },
          presenca: 'disponivel',
          roblox: null,
          squad: null,
          jogo,
        }),
      ),
    )
  // Both readings are made by the same person and kept as text, because parsing is part of each
  // pull.
  const ler = async () => (await pessoas[0]?.ir('GET /presence'))?.text() ?? ''
  await bater(pessoas, null)
  const antes = await ler()
  await bater(pessoas.slice(0, MUDAM), 'Jogando Counter-Strike 2')
  const depois = await ler()
  await servico.fechar()
  return [antes, depois]
}

export async function medir(): Promise<Medida[]> {
  const textos = await respostas()
  const executablePath = acharChromium()
  const navegador = await chromium.launch({ ...(executablePath && { executablePath }) })
  try {
    const pagina = await navegador.newPage()
    await pagina.addScriptTag({ content: await empacotar('lib/presenca/membros.ts', 'membros') })

    /** The mean processor time of a pull, from the text of its answer to the member list, or of reading the text alone. */
    async function puxar(soLer: boolean) {
      // The handle keeps `ver` alive in the page with its closure, so the timed loop goes on from
      // lists that were already built once.
      const ver = await pagina.evaluateHandle(
        ({ textos, ficam, soLer }) => {
          const { criarAproveitamento, criarMescla } = (window as unknown as { membros: Membros }).membros
          const [aproveitar, mesclar] = [criarAproveitamento(), criarMescla()]
          const contexto = { me: '', sala: null, naCall: new Map(), elos: {} }
          // Even numbers read the first answer and odd ones the second. The turns must alternate,
          // for the same text twice in a row would bring no change to find.
          const ver = (i: number) => {
            const { users } = JSON.parse(textos[i % 2] as string)
            return soLer ? users : mesclar(aproveitar(users), contexto)
          }
          const [antes, depois] = [ver(0), ver(1)]
          // Counts by identity, not by content: 500 - 50 = 450 members must be the very same
          // objects as before. Any other number stops the bench, as the time would then belong to
          // different work.
          const iguais = depois.filter((membro: unknown, i: number) => membro === antes[i]).length
          if (!soLer && iguais !== ficam) throw new Error(`${iguais} pessoas ficaram como eram, e não ${ficam}`)
          return ver
        },
        { textos, ficam: PESSOAS - MUDAM, soLer },
      )
      const { tarefas } = await custoDaPagina(pagina, () =>
        ver.evaluate(async (ver, vezes) => {
          // In a task of the page's own: what the driver runs is not counted.
          await new Promise((pronto) => setTimeout(pronto))
          // Starts at 0 because the last call above was `ver(1)`, so the first timed pull already
          // brings changes.
          for (let i = 0; i < vezes; i++) ver(i)
        }, VEZES),
      )
      // Lets the page drop this round's lists, which would otherwise pile up in its memory during
      // the next rounds.
      await ver.dispose()
      return tarefas / VEZES
    }

    const tempos = await intercalar(
      7,
      () => puxar(false),
      () => puxar(true),
    )
    return [
      {
        id: 'presenca.lista',
        meta: 2,
        nome: `lista de ${PESSOAS} pessoas, das quais ${MUDAM} mudaram`,
        ...tempos,
        unidade: 'ms',
        baseNome: 'só ler o JSON',
        porque: 'cada pessoa é comparada com a de antes, e o que mudou é conferido campo a campo',
      },
    ]
  } finally {
    await navegador.close()
  }
}
