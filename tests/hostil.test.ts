import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { MAIOR_TEXTO } from '#comum/tipos/mensagens.ts'
import { aquietar, botao } from './gestos.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

const NOME = 'AVAToWy'

/** Runs in the page: from then on it is as if the service took anything, and everybody had sent the worst. */
function atacar(nome: string) {
  const dito = `a${'\u0301'.repeat(2000)}${nome.repeat(3000)}`
  const muitos = (modelo: object) => Array.from({ length: 10_000 }, (_, i) => ({ ...modelo, id: `x${i}` }))
  const DITOS = /^(nome|apelido|bio|jogo|game|title|titulo|descricao|detalhes|regras|text|texto|quem|por|dono)$/
  const PARA_PROGRAMAS = /^[\w-]{0,4}$|^[0-9a-f-]{32,36}$|^https?:/
  const DE_CADA_PESSOA = {
    apelido: nome + dito,
    status: dito,
    jogo: dito,
    squad: { jogo: dito, recado: dito, ate: 9e12 },
    spotify: { name: dito, artist: dito, isPlaying: true },
    roblox: { placeId: '1', nome: dito },
    tags: muitos({ nome: 'Ás', jogo: 'cs2', raridade: 'raro' }),
    selos: muitos({ tipo: 'rating', valor: 1e308 }),
  }
  const DAS_FILAS: Record<string, object> = {
    bans: { conta: 'x', quem: dito, por: dito, motivo: dito },
    denuncias: { id: 'x', mensagem: { texto: dito }, detalhes: dito },
    pedidos: { id: 'x', servidor: { id: 'x', nome: dito, dono: dito, descricao: dito } },
  }

  function piorar(valor: unknown, chave = ''): unknown {
    if (typeof valor === 'string') return DITOS.test(chave) && !PARA_PROGRAMAS.test(valor) ? dito : valor
    if (Array.isArray(valor))
      return [...valor.map((item) => piorar(item, chave)), ...(DAS_FILAS[chave] ? [DAS_FILAS[chave]] : [])]
    if (typeof valor !== 'object' || !valor) return valor
    const registro = Object.fromEntries(Object.entries(valor).map(([nome, campo]) => [nome, piorar(campo, nome)]))
    return 'presenca' in registro ? { ...registro, ...DE_CADA_PESSOA } : registro
  }

  const { text } = Response.prototype
  Response.prototype.text = async function () {
    const resposta = await text.call(this)
    return this.ok && /^[{[]/.test(resposta) ? JSON.stringify(piorar(JSON.parse(resposta))) : resposta
  }
}

/** What would hold up whoever has to look at it. */
const excessos = (pagina: Page, maior: number) =>
  pagina.evaluate((maior) => {
    const textos = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
    const achados: string[] = []
    while (textos.nextNode()) {
      const { data, parentElement } = textos.currentNode as Text
      if (!parentElement?.checkVisibility()) continue
      const queixas = {
        longo: data.length > maior,
        acentos: /\p{M}{9}/u.test(data),
        kerning: getComputedStyle(parentElement).fontKerning !== 'none',
      }
      for (const [queixa, sim] of Object.entries(queixas))
        if (sim) achados.push(`${queixa}: ${parentElement.tagName}.${parentElement.className}`)
    }
    return achados
  }, maior)

test('what others send without end is shown only in part, whatever the service lets through', async () => {
  const { pessoas } = await mundoDeExemplo()
  const { pagina } = await abrirComo(pessoas.helo, { config: { tema: 'dark' } })
  await aquietar(pagina)
  await pagina.evaluate(atacar, NOME)
  const membro = pagina.locator('.mp-row', { hasText: NOME }).first()
  await membro.waitFor()
  expect(await excessos(pagina, MAIOR_TEXTO)).toEqual([])

  await membro.click()
  const cartao = pagina.locator('.uc-popup')
  await cartao.getByText('Conquistas em destaque').waitFor()
  expect(await cartao.locator('.tg').count()).toBeLessThan(20)
  expect(await excessos(pagina, MAIOR_TEXTO)).toEqual([])
  await pagina.keyboard.press('Escape')

  await botao(pagina, /^Descobrir/).click()
  await pagina.getByRole('tab', { name: 'Fila de verificação' }).click()
  await pagina.getByLabel('Código do autenticador').fill(pessoas.helo.codigo())
  await botao(pagina, 'Confirmar').click()
  await botao(pagina, 'Aprovar').first().waitFor()
  expect(await excessos(pagina, 1000)).toEqual([])
})
