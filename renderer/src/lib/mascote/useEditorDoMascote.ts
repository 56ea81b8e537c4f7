import { useCallback, useEffect, useState } from 'react'
import { preencher, varsDoAviso } from '#comum/mascote/palavras.ts'
import type { AvisoDeVoz, Mascote } from '#comum/mascote/registro.ts'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { type Ler, useEscopo } from '../estado/escopo.ts'
import { horaDoServico } from '../estado/horaDoServico.ts'
import { useCarga } from '../pagina/useCarga.ts'
import { useOperacao } from '../pagina/useOperacao.ts'
import { meuNome, useConfig } from '../preferencias/configuracao.ts'
import { useMembrosDoServidor } from '../presenca/useMembrosDoServidor.ts'
import { useChamada } from '../sala/estado.ts'
import { paraEditar, paraSalvar } from './rascunho.ts'
import { aquecerVoz, calarMascote, falarBaixinho, tocarGravado, tomarAVez } from './voz.ts'

const VOLUME_DA_SINTESE = 0.6
const VOLUME_DA_GRAVACAO = 0.8

/** The user among them; alone outside a call. */
function nomesDaCall(ler: Ler): string[] {
  const { room } = ler(useChamada)
  if (room?.state !== 'connected') return [meuNome(ler(useConfig))]
  const presentes = [room.localParticipant, ...room.remoteParticipants.values()]
  return presentes.map(({ name, identity }) => name || identity).filter(Boolean)
}

/** A server's pet while it is being edited. `editor` is there once the pet has loaded. */
export function useEditorDoMascote(servidor: string, onFechar: () => void) {
  const { api, ler } = useEscopo()
  const {
    dado: carga,
    falha,
    recarregar,
    mostrar,
  } = useCarga(useCallback(() => api.mascote(servidor), [api, servidor]))
  const { ocupado, erro, setErro, fazer } = useOperacao()
  /** There while something is unsaved. */
  const [editado, setEditado] = useState<Mascote>()
  const [sucesso, setSucesso] = useState('')
  /** The notice whose clip is on its way. */
  const [ouvindo, setOuvindo] = useState<number | null>(null)

  useEffect(() => {
    aquecerVoz()
    return calarMascote
  }, [])

  if (!carga) return { falha, recarregar, ocupado, editor: undefined }
  const { padrao, vozGravada, vida } = carga
  const mascote = editado ?? paraEditar(carga.mascote ?? padrao, padrao)
  const reler = () => Promise.all([recarregar(), ler(useMembrosDoServidor).recarregar()])

  function mudar(mudanca: Partial<Mascote>): void {
    setEditado({ ...mascote, ...mudanca })
    setSucesso('')
  }

  async function ouvir({ hora, texto }: AvisoDeVoz, indice: number): Promise<void> {
    const frase = preencher(texto, varsDoAviso(hora, nomesDaCall(ler), horaDoServico()))
    if (!vozGravada) return falarBaixinho(frase, VOLUME_DA_SINTESE, { voz: mascote.avisosDeVoz.voz })
    const temAVez = tomarAVez()
    setOuvindo(indice)
    setErro('')
    try {
      const { audio } = await api.ouvirMascote(servidor, frase)
      if (!temAVez()) return
      await tocarGravado(await api.audioDoMascote(servidor, audio), VOLUME_DA_GRAVACAO, null, temAVez)
    } catch (falha) {
      setErro(textoDaFalha(falha))
    } finally {
      setOuvindo(null)
    }
  }

  const salvar = async () => {
    let nome = ''
    const salvou = await fazer(async () => {
      const { mascote: guardado } = await api.salvarMascote(servidor, paraSalvar(mascote))
      nome = guardado.nome
      mostrar({ ...carga, mascote: paraEditar(guardado, mascote) })
      setEditado(undefined)
    }, reler)
    // Not before: until it has all been read again the dialog can't be closed.
    if (salvou) setSucesso(`${nome} está na tolva. Marque @${nome} ou digite !ajuda num canal para testar.`)
  }

  const remover = () =>
    fazer(async () => {
      await api.removerMascote(servidor)
      onFechar()
    }, reler)

  const existe = Boolean(carga.mascote)
  const estado = { mascote, mudado: Boolean(editado), existe, vida, vozGravada, ocupado, erro, sucesso, ouvindo }
  return { falha, recarregar, ocupado, editor: { ...estado, mudar, ouvir, salvar, remover } }
}

export type Editor = NonNullable<ReturnType<typeof useEditorDoMascote>['editor']>
