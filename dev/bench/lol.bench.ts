import { execFileSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, openSync, rmSync, writeFileSync, writeSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import type { MurelApp } from '#comum/ponte/index.ts'
import { abrirFora } from '../fora/index.ts'
import { abrirLol, vincularRiot } from '../jogos/lol/index.ts'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { comApp, pausa } from './app.ts'
import { tempoDeScript } from './custo.ts'
import { intercalar, type Medida, repetir } from './medida.ts'
import { relogioDe } from './relogio.ts'

/** One heartbeat of presence falls into each sample. */
const SEGUNDOS = 20

type ComPonte = { murelApp: MurelApp }

/** A Windows whose Tab watcher says what it is told, so that the moment of each line is known. */
function criarWindows(pasta: string) {
  const [sistema, cano] = [join(pasta, 'System32/WindowsPowerShell/v1.0'), join(pasta, 'linhas')]
  mkdirSync(sistema, { recursive: true })
  execFileSync('mkfifo', [cano])
  writeFileSync(join(sistema, 'powershell.exe'), `#!/bin/sh\ncase "$*" in *tab.ps1*) exec cat "${cano}";; esac`, {
    mode: 0o755,
  })
  const saida = openSync(cano, 'r+')
  return (tab: 0 | 1, naFrente: 0 | 1) => writeSync(saida, `${tab} ${naFrente} 0 0 1920 1080\n`)
}

/** From the line to the end of the window's first frame after it. */
async function atePintar(janela: Page, agora: () => number, apertar: () => void): Promise<number> {
  const espera = await janela.evaluateHandle(() => ({
    pintou: new Promise<number>((pronto) => {
      const parar = (window as unknown as ComPonte).murelApp.painelLol.onEstado(() => {
        parar()
        requestAnimationFrame(() => setTimeout(() => pronto(performance.now())))
      })
    }),
  }))
  const inicio = agora()
  apertar()
  return (await espera.evaluate(({ pintou }) => pintou)) - inicio
}

const lerSemMais = (pagina: Page) =>
  pagina.evaluate(async (segundos) => {
    for (let i = 0; i < segundos / 2; i++) {
      await (window as unknown as ComPonte).murelApp.lolAoVivo()
      await new Promise((pronto) => setTimeout(pronto, 2000))
    }
  }, SEGUNDOS)

export async function medir(): Promise<Medida[]> {
  const [{ servico, pessoas }, fora] = await Promise.all([abrirExemplo(), abrirFora()])
  const { banco } = servico.pecas
  const dados = mkdtempSync(join(tmpdir(), 'murel-bench-'))
  const lol = await abrirLol({ dados, banco, riotId: vincularRiot(banco, pessoas.ana.id, 'Ana#BR1') })
  const dizer = criarWindows(dados)
  let tempo = 900
  await lol.comecar(() => tempo++)
  const env = { MUREL_FORA: fora.endereco, MUREL_COMO_WINDOWS: '1', SystemRoot: dados }

  try {
    return await comApp(
      { como: pessoas.ana, config: { tema: 'dark', lolPath: lol.pasta }, env },
      async ({ pagina }) => {
        const principal = await pagina()
        const porMinuto = async (acao: () => Promise<unknown>) =>
          ((await tempoDeScript(principal, acao)) * 60) / SEGUNDOS
        await principal.locator('.jogo').getByRole('button', { name: 'Fechar' }).click()
        dizer(1, 1)
        const painel = await pagina('painel-lol.html')
        const endereco = painel.url()
        const apertos = (url: string) => async () => {
          await painel.goto(url)
          const agora = await relogioDe(painel)
          return repetir(7, async () => {
            // Outside the game a press reads new numbers and shows nothing.
            tempo += 5
            for (const tab of [0, 1, 0] as const) dizer(tab, 0)
            await pausa(150)
            return atePintar(painel, agora, () => dizer(1, 1))
          })
        }
        const tab = await intercalar(7, apertos(endereco), apertos('about:blank'))
        dizer(0, 1)

        const valor = await porMinuto(() => pausa(SEGUNDOS * 1000))
        // The game goes on, but the page stops following it.
        lol.cliente.estado.fase = 'Lobby'
        await principal.getByTitle('partida em andamento').waitFor({ state: 'detached' })
        const base = await porMinuto(() => lerSemMais(principal))
        return [
          {
            id: 'lol.tab',
            nome: 'do Tab ao painel pintado',
            ...tab,
            unidade: 'ms',
            baseNome: 'com uma página vazia na mesma janela',
            meta: 1.5,
          },
          {
            id: 'lol.partida',
            nome: 'scripts da página durante uma partida, com a tela do League fechada',
            valor,
            base,
            unidade: 'ms por minuto',
            baseNome: 'a mesma página só lendo a partida',
            meta: 2,
          },
        ]
      },
    )
  } finally {
    await Promise.all([lol.fechar(), fora.fechar(), servico.fechar()])
    rmSync(dados, { recursive: true })
  }
}
