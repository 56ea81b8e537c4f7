import type { Api } from '../api/index.ts'
import type { Escopo } from '../estado/escopo.ts'
import { juntos, umaPorVez } from '../estado/gatilhos.ts'
import { useServidorAberto } from '../servidores/useServidores.ts'

type Assunto = 'eventos' | 'torneios'

/** Calls back when the subject changed, and at every connection of the stream: a change may have been missed. */
export const aoMudar = (api: Api, assunto: Assunto, fazer: () => void): (() => void) =>
  api.ouvirComunidade((aviso) => (aviso === 'ready' || aviso === `${assunto}:changed`) && fazer())

interface Lista<T> {
  pedir: (server: string) => Promise<T>
  /** Another server was opened, or none. */
  esvaziar: () => void
  receber: (resposta: T) => void
  falhar: (falha: unknown) => void
}

/** Keeps a list of the open server current; an answer about another one is dropped. Answers its reload, which never fails. */
export function acompanharLista<T>({ api, observar }: Escopo, assunto: Assunto, lista: Lista<T>): () => Promise<void> {
  const nada = async () => {}
  let recarregar = nada

  function acompanhar(server: string) {
    let vivo = true
    recarregar = umaPorVez(async () => {
      try {
        const resposta = await lista.pedir(server)
        if (vivo) lista.receber(resposta)
      } catch (falha) {
        if (vivo) lista.falhar(falha)
      }
    })
    recarregar()
    return juntos(aoMudar(api, assunto, recarregar), () => {
      vivo = false
      recarregar = nada
    })
  }

  observar(
    (ler) => ler(useServidorAberto).servidorValido,
    (server) => {
      lista.esvaziar()
      return server && acompanhar(server)
    },
  )
  return () => recarregar()
}
