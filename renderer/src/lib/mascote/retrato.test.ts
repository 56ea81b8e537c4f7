import { expect, onTestFinished, test, vi } from 'vitest'
import { fotoDoGato } from '../presenca/fotoDoGato.ts'
import { humorDoMascote, membroDoMascote } from '../presenca/mascote.ts'

async function corEm(foto: string | null, x: number, y: number): Promise<string> {
  const imagem = Object.assign(new Image(), { src: foto })
  await imagem.decode()
  const g = new OffscreenCanvas(192, 192).getContext('2d')
  g?.drawImage(imagem, 0, 0)
  return `#${[...(g?.getImageData(x, y, 1, 1).data.slice(0, 3) ?? [])].map((n) => n.toString(16).padStart(2, '0')).join('')}`
}

const PELO = '#05040a'
const OURO = '#f2c94c'

test.each([
  [null, PELO, PELO, false],
  ['jovem', '#c2334f', PELO, false],
  ['adulto', '#c2334f', OURO, false],
  ['lenda', '#e6b93c', OURO, true],
])('in the phase %s the collar is %s, the pendant %s and the crown %s', async (fase, coleira, pingente, coroa) => {
  const foto = fotoDoGato('brasa', fase)
  expect([await corEm(foto, 74, 153), await corEm(foto, 96, 163)]).toEqual([coleira, pingente])
  expect((await corEm(foto, 96, 58)) === OURO).toBe(coroa)
})

test('a portrait is painted once, whatever unknown name it is asked by, and not kept when it could not be', () => {
  onTestFinished(() => void vi.restoreAllMocks())
  const pedirTela = vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValueOnce(null)
  expect(fotoDoGato('noite', 'filhote')).toBeNull()
  expect(fotoDoGato('constructor', 'filhote')).toBe(fotoDoGato('noite', 'filhote'))
  expect(fotoDoGato('neve', 'velho')).toBe(fotoDoGato('neve'))
  expect(pedirTela).toHaveBeenCalledTimes(3)
})

test('a pet of which little is said is a kitten at level 1', () => {
  expect(membroDoMascote({ id: 'm', nome: 'Tom', gato: 'rosa', nivel: 0 })).toMatchObject({
    ...{ name: 'm', exibicao: 'Tom', avatar: fotoDoGato('rosa', 'filhote') },
    ...{ bot: true, online: true, nivel: 1, fase: 'filhote', humor: null },
  })
})

test.each([
  [{ online: true, voice: 'geral' }, 'De olho na call'],
  [{ online: true, voice: null }, 'Passeando pela tolva'],
  [{ online: false, voice: 'geral' }, 'Cochilando na tolva'],
  [{ online: true, voice: 'geral', bot: true }, 'Cochilando na tolva'],
])('beside %o its mood is "%s"', (membro, humor) => {
  expect(humorDoMascote([membro])).toBe(humor)
})
