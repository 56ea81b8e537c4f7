/*
 * Checks that the settings screen leaves no timers or listeners behind. It goes repeatedly through
 * two tabs that keep timers running, leaves each while they run, and compares what remains after
 * one visit with what remains after twenty.
 */
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { comApp } from './app.ts'
import type { Medida } from './medida.ts'
import { contarRestos, vigiarRelogios } from './restos.ts'

const VISITAS = 20

export async function medir(): Promise<Medida[]> {
  const { servico, pessoas } = await abrirExemplo()
  const env = { MUREL_SERVICO: servico.endereco }
  // Gui's challenge is pending, so his PUBG card polls.
  return comApp({ como: pessoas.gui, config: { tema: 'dark' }, env }, async ({ pagina }) => {
    const app = await pagina()
    const botao = (name: string) => app.getByRole('button', { name, exact: true })
    const aba = (name: string) => app.locator('.cfg-nav').getByRole('button', { name, exact: true }).click()
    await app.getByRole('button', { name: 'Configurações' }).first().click()
    // A handle to an object living in the page; `relogios` reads its current size anew at each
    // call.
    const vivos = await app.evaluateHandle(vigiarRelogios, /\/(Conexoes|Jogos)-/)
    const relogios = () => vivos.evaluate(({ size }) => size)

    async function sairComRelogios(para: string) {
      // Without a counted timer here, a zero at the end would prove nothing, so the run fails
      // instead.
      if (!(await relogios())) throw new Error('Os relógios da aba não estão sendo contados.')
      await aba(para)
    }

    /** Each visit leaves in the middle of a wait for the browser. */
    async function restosDepoisDe(visitas: number) {
      for (let i = 0; i < visitas; i++) {
        await aba('Conexões')
        await botao('Vincular Twitch').click()
        await botao('Aguardando autorização…').waitFor()
        await botao('Já fiz, conferir').waitFor()
        await sairComRelogios('Jogos')
        await botao('Posicionar sobreposição').waitFor()
        await sairComRelogios('Windows')
      }
      await app.getByText('Continuar na bandeja').waitFor()
      return (await contarRestos(app)) + (await relogios())
    }

    const base = await restosDepoisDe(1)
    return [
      {
        id: 'ajustes.restos',
        nome: `relógios e ouvintes depois de ${VISITAS} visitas a Conexões e Jogos`,
        unidade: '',
        valor: await restosDepoisDe(VISITAS - 1),
        base,
        baseNome: 'depois de uma',
        meta: 1,
      },
    ]
  }).finally(servico.fechar)
}
