import { readFile } from 'node:fs/promises'
import { MASCOTE_VOZ_TOPIC } from '#comum/mascote/vozes.ts'
import { OFICIAL } from '#comum/tipos/servidores.ts'
import { figurantesNa } from '../midia/ensaio/figurantes.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { comApp, comPaginaVazia, pausa } from './app.ts'
import { entrarNaSala, ouvinte, SALA } from './inicioDoSom.ts'
import { intercalar, type Medida } from './medida.ts'

/** Twelve seconds: about as long as a notice. */
const CLIPE = new URL('../fora/sons/tom-12.mp3', import.meta.url)

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo({ gravador: () => readFile(CLIPE) })
  const { ana, bia, helo } = pessoas
  const caminho = `/servers/${OFICIAL}/mascote`

  /** Each notice is a clip that nobody has fetched yet. */
  const aviso = (quem: Awaited<ReturnType<typeof ouvinte>>) => async () => {
    const texto = crypto.randomUUID()
    const { audio } = await helo.fazer(`POST ${caminho}/ouvir`, { texto })
    return quem.cronometrar(MASCOTE_VOZ_TOPIC, { t: 'mascote:fala', texto, voz: 'gotico', audio, servidor: OFICIAL })
  }

  return comPaginaVazia((nua) =>
    comApp({ como: ana, config: { tema: 'light' } }, async ({ pagina }) => {
      const doApp = await pagina()
      await entrarNaSala(doApp)
      const { sala } = await (await figurantesNa(nua)).entrar(bia, SALA)
      const acesso = { clipes: `${servico.endereco}${caminho}/voz/`, ...servico.pecas.sessoes.abrir(bia.id) }
      await sala.evaluate((room, { clipes, accessToken }) => {
        const context = new AudioContext()
        room.on('dataReceived', async (bytes) => {
          const { audio } = JSON.parse(new TextDecoder().decode(bytes))
          if (!audio) return
          const resposta = await fetch(clipes + audio, { headers: { authorization: `Bearer ${accessToken}` } })
          const buffer = await context.decodeAudioData(await resposta.arrayBuffer())
          const fonte = new AudioBufferSourceNode(context, { buffer })
          fonte.connect(context.destination)
          fonte.start(0, 0, 0.1)
        })
      }, acesso)
      const [app, base] = [await ouvinte(doApp, ana), await ouvinte(nua, bia)]
      await pausa(2000)
      return [
        {
          id: 'mascote.fala',
          nome: 'Do pacote ao início de uma fala gravada',
          unidade: 'ms',
          ...(await intercalar(31, aviso(app), aviso(base))),
          baseNome: 'cliente nu que baixa, decodifica e toca',
          meta: 1.3,
        },
      ]
    }),
  ).finally(servico.fechar)
}
