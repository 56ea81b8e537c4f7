import { expect, test } from 'vitest'
import type { Conversa } from '#comum/tipos/amigos.ts'
import { murelApp } from '../teste/ponte.ts'
import { salaDeTeste } from '../teste/sala.ts'
import { escopoDeTeste } from '../teste/tela.tsx'
import { usePrivado } from './amigos/usePrivado.ts'
import { useChamada } from './sala/estado.ts'
import { useSalasDeVoz } from './servidores/useSalasDeVoz.ts'
import { Sobreposicao } from './sobreposicao.ts'

function naChamada(channel: string) {
  const escopo = escopoDeTeste()
  const sala = salaDeTeste()
  const chamada = escopo.store(useChamada)
  escopo.store(useSalasDeVoz).setState({ salas: { resenha: { nome: 'Resenha', server: 'clube' } } })
  escopo.store(usePrivado).setState({ conversas: [{ id: 'grupo_1', nome: 'Os de sempre' } as Conversa] })
  Sobreposicao(escopo)
  chamada.setState({ room: sala.room, channel })
  return { ...sala, chamada, mudou: () => chamada.setState(({ versao }) => ({ versao: versao + 1 })) }
}

/** What was sent since the last look. */
const enviados = () => murelApp.sobreposicao.estado.mock.calls.splice(0).map(([estado]) => estado)

test('the overlay is told of arriving, muting, speaking and leaving, and of nothing else', () => {
  const { chegar, chamada, mudou } = naChamada('resenha')
  const eu = { id: 'ana', nome: 'Alguém', avatar: '', cor: '', falando: false, mudo: true, eu: true }
  expect(enviados()).toEqual([null, { titulo: 'Resenha · outro servidor', pessoas: [eu] }])
  const deBia = () => enviados().map((estado) => estado?.pessoas[1])

  const bia = chegar('bia')
  const voz = bia.publicar('microphone')
  voz.mutar(false)
  mudou()
  mudou()
  expect(deBia()).toMatchObject([{ nome: 'bia', mudo: false, falando: false, eu: false }])
  bia.falar()
  voz.mutar(true)
  mudou()
  expect(deBia()).toMatchObject([{ falando: true, mudo: false }, { mudo: true }])

  chamada.setState({ room: null, channel: null })
  expect(enviados()).toEqual([null])
})

test('without a connection the overlay says so, and nobody speaks', () => {
  const { chegar } = naChamada('cinema')
  chegar('bia').falar()
  enviados()
  window.dispatchEvent(new Event('offline'))
  window.dispatchEvent(new Event('online'))
  const vistos = enviados().map((estado) => [estado?.titulo, estado?.pessoas.some(({ falando }) => falando)])
  expect(vistos).toEqual([
    ['Reconectando voz…', false],
    ['Cinema', true],
  ])
})

test.each([
  ['grupo_1', 'Chamada com Os de sempre'],
  ['cinema', 'Cinema'],
  ['desconhecida', ''],
])('the title of the room %s', (sala, titulo) => {
  naChamada(sala)
  expect(enviados().at(-1)?.titulo).toBe(titulo)
})
