/*
 * Builds the list item of one person and afterwards changes only the parts that differ from what
 * it last showed. The person shown last is kept in the closure and compared on each call, so
 * speaking costs a few class changes while the face is rebuilt only for a new name, picture or
 * colour.
 */
import type { PessoaNaSobreposicao } from '#comum/tipos/sobreposicao.ts'

const MUDO = `<svg viewBox="0 0 16 16" role="img" aria-label="no mudo">
  <path d="M8 1.5a2.4 2.4 0 0 0-2.4 2.4v3.6a2.4 2.4 0 0 0 4.8 0V3.9A2.4 2.4 0 0 0 8 1.5ZM3.4 7.3a4.6 4.6 0 0 0 9.2 0M8 12v2.5" />
  <path class="vao" d="m3.4 1.4 11 11.4" />
  <path d="m2 1.8 12 12.4" />
</svg>`

/** Speaking fades by one step in between: that is two frames over the game, where a transition takes nine. */
const MEIO_DA_MUDANCA_MS = 70

export type Linha = ReturnType<typeof criarLinha>

/** One person's row. */
export function criarLinha() {
  const elemento = document.createElement('li')
  // Only fixed markup is parsed here; the name comes in later as text.
  elemento.innerHTML = `<span class="rosto"></span><span class="nome"><bdi></bdi><small> (você)</small></span>${MUDO}`
  const rosto = elemento.querySelector('.rosto') as HTMLElement
  const nome = elemento.querySelector('bdi') as HTMLElement
  let antes: PessoaNaSobreposicao | undefined
  let mudando: ReturnType<typeof setTimeout> | undefined

  function esmaecer() {
    elemento.classList.add('mudando')
    // A second change within the 70 ms starts the wait again, or the first timer would end the new
    // step early.
    clearTimeout(mudando)
    mudando = setTimeout(() => elemento.classList.remove('mudando'), MEIO_DA_MUDANCA_MS)
  }

  return {
    elemento,
    mostrar(pessoa: PessoaNaSobreposicao) {
      const { falando, mudo, eu } = pessoa
      // A row shown for the first time has nothing to fade from.
      if (antes && antes.falando !== falando) esmaecer()
      elemento.classList.toggle('falando', falando)
      elemento.classList.toggle('mudo', mudo)
      elemento.classList.toggle('eu', eu)
      if (antes?.nome !== pessoa.nome) nome.textContent = pessoa.nome
      if (antes?.nome !== pessoa.nome || antes.avatar !== pessoa.avatar || antes.cor !== pessoa.cor) {
        vestir(rosto, pessoa)
      }
      antes = pessoa
    },
  }
}

function vestir(rosto: HTMLElement, { nome, avatar, cor }: PessoaNaSobreposicao) {
  // Destructuring a string takes a whole code point, so "🦇 Corvo" gives the bat and not half of
  // it. A blank name gives "?".
  const [inicial = '?'] = nome.trim().toUpperCase()
  rosto.style.backgroundColor = cor
  rosto.textContent = avatar ? '' : inicial
  if (!avatar) return
  const imagem = new Image()
  imagem.alt = ''
  imagem.src = avatar
  // A picture that can't be read gives way to the initial.
  imagem.onerror = () => {
    rosto.textContent = inicial
  }
  rosto.append(imagem)
}
