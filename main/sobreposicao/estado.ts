import { ehRegistro } from '#comum/json.ts'
import type { EstadoDaSobreposicao, PessoaNaSobreposicao } from '#comum/tipos/sobreposicao.ts'

const MAIS_PESSOAS = 25
const MAIOR_AVATAR = 400_000
const COR = /^#[0-9a-f]{3,8}$/i

const texto = (valor: unknown, maximo: number) => (typeof valor === 'string' ? valor.slice(0, maximo) : '')

function limparPessoa(valor: unknown): PessoaNaSobreposicao {
  const { id, nome, avatar, cor, falando, mudo, eu } = ehRegistro(valor) ? valor : {}
  // The overlay loads nothing from anywhere else.
  const embutido = typeof avatar === 'string' && avatar.startsWith('data:image/') && avatar.length < MAIOR_AVATAR
  return {
    id: texto(id, 80),
    nome: texto(nome, 40) || 'Alguém',
    avatar: embutido ? avatar : '',
    cor: typeof cor === 'string' && COR.test(cor) ? cor : '',
    falando: Boolean(falando),
    mudo: Boolean(mudo),
    eu: Boolean(eu),
  }
}

/** The call as the main page tells it, reduced to what the overlay may draw; null when there is no call. */
export function limparEstado(valor: unknown): EstadoDaSobreposicao | null {
  if (!ehRegistro(valor) || !Array.isArray(valor['pessoas'])) return null
  const pessoas = valor['pessoas']
    .slice(0, MAIS_PESSOAS)
    .map(limparPessoa)
    .filter(({ id }) => id)
  return pessoas.length ? { titulo: texto(valor['titulo'], 60), pessoas } : null
}
