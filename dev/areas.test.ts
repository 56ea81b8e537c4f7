import { globSync, readFileSync } from 'node:fs'
import { dirname, join, relative, resolve } from 'node:path'
import { expect, test } from 'vitest'

const projeto = join(import.meta.dirname, '..')

/** Lowest first: an area imports only those that stand before it. */
const ORDEM = {
  main: 'paradas ponte dados sistema captura sobreposicao janelas contas teclas painelRobrun jogos painelLol index',
  'renderer/src/lib':
    'api estado entrada preferencias tema pagina sala navegacao som servidores presenca centro gradeChamada chamada nomeEstilo amigos nomesDeVoz moderacao fx sobreposicao jogos chat fundoVivo conexoes novidades conquistas eventos loja mascote soundboard tv perfil',
  'renderer/src/components':
    'icons base conquistas denuncias entrada NomeFx perfil Chamada configuracoes servidores soundboard jogos loja eventos mascote membros chat amigos canais tv RoomView',
}

test.each(Object.entries(ORDEM))('every area of %s has its place, and imports no later one', (pasta, ordem) => {
  const areas = ordem.split(' ')
  const raiz = join(projeto, pasta)
  const areaDe = (arquivo: string) => relative(raiz, arquivo).replace(/[/.].*/, '')
  const lugar = (arquivo: string) => areas.indexOf(areaDe(arquivo))
  const arquivos = globSync(`${raiz}/**/*.{ts,tsx}`, { exclude: (f) => f.includes('.test.') })
  expect(new Set(arquivos.map(areaDe))).toEqual(new Set(areas))

  const subindo = arquivos.flatMap((arquivo) =>
    [...readFileSync(arquivo, 'utf8').matchAll(/(?:from|import\() ?'(\.[^']+)'/g)]
      .map(([, alvo = '']) => resolve(dirname(arquivo), alvo))
      .filter((alvo) => alvo.startsWith(`${raiz}/`) && lugar(alvo) > lugar(arquivo))
      .map((alvo) => `${relative(raiz, arquivo)} → ${relative(raiz, alvo)}`),
  )
  expect(subindo).toEqual([])
})
