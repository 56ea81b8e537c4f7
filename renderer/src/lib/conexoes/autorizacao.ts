import { createStore } from 'zustand'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { StatusDaLigacao } from '#comum/tipos/conexoes.ts'
import { murelApp } from '../../ponte.ts'
import type { Api } from '../api/index.ts'
import { atualizarPresenca } from '../presenca/useMembros.ts'
import { enderecoDeAutorizacao, type Plataforma } from './plataformas.ts'

const CONFERIR_MS = 2500
const MAIOR_ESPERA_MS = 600_000
/** The site's answer may still be on its way when the user is back from the browser. */
const FOLGA_DA_VOLTA_MS = 1500
const ULTIMA_OLHADA_MS = 5000

const SEM_AUTORIZACAO = 'Não recebemos a autorização. Se você fechou o navegador, é só tentar de novo.'

interface Estado {
  status?: StatusDaLigacao
  ocupado: boolean
  esperando: boolean
  erro: string
  aviso: string
}

/** Runs the clocks of one wait for the browser, and answers what stops them. */
function vigiar(ao: Record<'conferir' | 'esgotar' | 'voltar', () => void>): () => void {
  const ritmo = setInterval(ao.conferir, CONFERIR_MS)
  const limite = setTimeout(ao.esgotar, MAIOR_ESPERA_MS)
  let folga: number | undefined
  function focou() {
    clearTimeout(folga)
    folga = window.setTimeout(ao.voltar, FOLGA_DA_VOLTA_MS)
  }
  window.addEventListener('focus', focou)
  return () => {
    clearInterval(ritmo)
    clearTimeout(limite)
    clearTimeout(folga)
    window.removeEventListener('focus', focou)
  }
}

/** A link that is made in the browser: its state, the wait for it, and its end. */
export function criarAutorizacao(api: Api, plataforma: Plataforma) {
  const { avisos, falhas } = plataforma
  const estado = createStore<Estado>(() => ({ ocupado: false, esperando: false, erro: '', aviso: '' }))
  const { getState: get, setState: set } = estado
  let aVista = false
  let conferindo = false
  /** Raised around every press, so that an answer read before an unlink can't bring the link back. */
  let operacao = 0
  let pararVigia: (() => void) | undefined
  let ultimaOlhada: number | undefined

  function encerrarEspera(aviso: string) {
    pararVigia?.()
    set({ esperando: false, aviso })
  }

  function adotar(status: StatusDaLigacao) {
    if (status.linked && get().status?.linked === false) atualizarPresenca()
    set({ status, erro: '' })
    if (status.linked) encerrarEspera(avisos.vinculado)
  }

  async function conferir() {
    if (conferindo) return
    conferindo = true
    const desde = operacao
    const vale = () => aVista && desde === operacao
    try {
      const status = await api[plataforma.status]()
      if (vale()) adotar(status)
    } catch (falha) {
      if (vale()) set({ erro: textoDaFalha(falha) || falhas.conferir })
    }
    conferindo = false
  }

  async function voltar() {
    const status = await api[plataforma.status]().catch(() => undefined)
    if (!aVista || !get().esperando) return
    if (status?.linked) return adotar(status)
    encerrarEspera(SEM_AUTORIZACAO)
    clearTimeout(ultimaOlhada)
    ultimaOlhada = window.setTimeout(conferir, ULTIMA_OLHADA_MS)
  }

  async function operar(semTexto: string, fazer: () => Promise<void>) {
    if (get().ocupado || get().esperando) return
    operacao++
    set({ ocupado: true, erro: '', aviso: '' })
    await fazer().catch((falha) => set({ erro: textoDaFalha(falha) || semTexto }))
    operacao++
    set({ ocupado: false })
  }

  return {
    estado,
    conferir,
    desistir: () => encerrarEspera(avisos.desistiu),
    vincular: () =>
      operar(falhas.abrir, async () => {
        const endereco = enderecoDeAutorizacao(await api[plataforma.login](), plataforma)
        if (!endereco) throw new Error(falhas.endereco)
        await murelApp.openExternal(endereco)
        if (!aVista) return
        set({ esperando: true })
        pararVigia = vigiar({ conferir, voltar, esgotar: () => encerrarEspera(avisos.esgotou) })
      }),
    desvincular: () =>
      operar(falhas.desvincular, async () => {
        await api[plataforma.desvincular]()
        set({ status: { enabled: get().status?.enabled, linked: false }, aviso: avisos.desvinculado })
        atualizarPresenca()
      }),
    /** Reads the link now and whenever the window gets the focus. Answers what ends that, and any wait. */
    iniciar(): () => void {
      aVista = true
      conferir()
      window.addEventListener('focus', conferir)
      return () => {
        aVista = false
        pararVigia?.()
        clearTimeout(ultimaOlhada)
        window.removeEventListener('focus', conferir)
      }
    },
  }
}
