import { useMemo, useState } from 'react'
import type { SoundboardSound } from '#comum/tipos/som.ts'
import { useApi } from '../estado/escopo.ts'
import { useCarga } from '../pagina/useCarga.ts'
import { useOperacao } from '../pagina/useOperacao.ts'
import { useChamada } from '../sala/estado.ts'
import { useSonsDeEntrada } from './acesso.ts'

/** Reads and changes one person's entry sound on the call's server. */
export function useEditorDeEntrada() {
  const api = useApi()
  const room = useChamada((c) => c.channel ?? '')
  const isAdmin = useSonsDeEntrada((s) => s.isAdmin)
  const [pediuAbrir, abrir] = useState(false)
  /** Made anew to load the same person again. */
  const [escolha, setEscolha] = useState({ pessoa: '' })
  /** What the last save did, in words. */
  const [salvo, setSalvo] = useState('')
  const { ocupado: saving, erro: erroAoSalvar, setErro, fazer } = useOperacao()
  const aberto = pediuAbrir && isAdmin
  const { pessoa } = escolha

  const carregar = useMemo(
    () => (aberto && escolha.pessoa ? async () => (await api.soundboardEntry(escolha.pessoa, room)).sound : undefined),
    [api, aberto, escolha, room],
  )
  /** A null sound is the usual tone. */
  const { carregando, dado: sound, falha, mostrar } = useCarga(carregar)

  function escolher(pessoa: string) {
    setSalvo('')
    setErro('')
    setEscolha({ pessoa })
  }

  function saveEntry(novo: SoundboardSound | null): void {
    if (!pessoa || saving) return
    setSalvo('')
    fazer(async () => {
      const { sound } = await api.setSoundboardEntry(pessoa, novo, room)
      mostrar(sound)
      setSalvo(novo ? 'Som de entrada salvo.' : 'Som padrão restaurado.')
    })
  }

  return {
    loading: carregando,
    sound,
    erroAoCarregar: falha,
    salvo,
    isAdmin,
    aberto,
    pessoa,
    saving,
    erroAoSalvar,
    podeSalvar: Boolean(pessoa) && !saving && !carregando && !falha,
    alternar() {
      escolher(pessoa)
      abrir(!aberto)
    },
    escolher,
    recarregar: () => escolher(pessoa),
    saveEntry,
  }
}

export type Editor = ReturnType<typeof useEditorDeEntrada>
