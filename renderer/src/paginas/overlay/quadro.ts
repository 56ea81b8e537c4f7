import type { EstadoDaSobreposicao, QuadroDaSobreposicao } from '#comum/tipos/sobreposicao.ts'
import { criarLinha, type Linha } from './linha.ts'

/** Stands in for a call while the user places the overlay outside one. */
const EXEMPLO: EstadoDaSobreposicao = {
  titulo: 'Exemplo · canal de voz',
  pessoas: [
    { id: 'eu', nome: 'Seu nome', avatar: '', cor: '#7e58ff', falando: true, mudo: false, eu: true },
    { id: 'falando', nome: 'Alguém falando', avatar: '', cor: '#3fb6a8', falando: true, mudo: false, eu: false },
    { id: 'mudo', nome: 'Alguém no mudo', avatar: '', cor: '#ef5f7a', falando: false, mudo: true, eu: false },
  ],
}

/**
 * The overlay's whole content. It is told everything but the pictures again every moment, for hours, over a running game:
 * rows live as long as their people are shown, and nothing is touched that stays as it is.
 */
export function criarQuadro(aoConcluir: () => void) {
  const elemento = document.createElement('main')
  elemento.hidden = true
  elemento.innerHTML = `
    <header hidden><span>Arraste para posicionar</span><button type="button">Pronto</button></header>
    <h1 hidden></h1>
    <ul></ul>`
  const [edicao, titulo, lista] = elemento.children as unknown as [HTMLElement, HTMLElement, HTMLElement]
  edicao.querySelector('button')?.addEventListener('click', () => aoConcluir())

  const linhas = new Map<string, Linha>()
  /** Of everybody in the call, shown or not. */
  let fotos = new Map<string, string>()

  function desenhar({ estado, editando, soFalando }: QuadroDaSobreposicao) {
    const chamada = estado && {
      titulo: estado.titulo,
      pessoas: estado.pessoas.map((pessoa) => ({ ...pessoa, avatar: pessoa.avatar ?? fotos.get(pessoa.id) ?? '' })),
    }
    fotos = new Map(chamada?.pessoas.map(({ id, avatar }) => [id, avatar]))
    const dados = chamada ?? (editando ? EXEMPLO : undefined)
    const pessoas = (dados?.pessoas ?? []).filter(({ falando }) => falando || editando || !soFalando)
    const mostradas = new Map(pessoas.map((pessoa) => [pessoa.id, pessoa]))

    for (const [id, { elemento }] of linhas) {
      if (mostradas.has(id)) continue
      elemento.remove()
      linhas.delete(id)
    }
    let lugar = lista.firstElementChild
    for (const [id, pessoa] of mostradas) {
      const linha = linhas.get(id) ?? criarLinha()
      linhas.set(id, linha)
      linha.mostrar(pessoa)
      if (linha.elemento === lugar) lugar = lugar.nextElementSibling
      else lista.insertBefore(linha.elemento, lugar)
    }

    const texto = dados?.titulo ?? ''
    if (titulo.textContent !== texto) titulo.textContent = texto
    mudarVisibilidade(titulo, texto !== '')
    mudarVisibilidade(edicao, editando)
    elemento.classList.toggle('editando', editando)
    mudarVisibilidade(elemento, editando || mostradas.size > 0)
  }

  return { elemento, desenhar }
}

function mudarVisibilidade(elemento: HTMLElement, visivel: boolean) {
  if (elemento.hidden === visivel) elemento.hidden = !visivel
}
