import { useEffect, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { somOuNada } from '#comum/soundboard.ts'
import type { SoundboardSound } from '#comum/tipos/som.ts'
import { useApi } from '../estado/escopo.ts'
import { useOperacao } from '../pagina/useOperacao.ts'
import { useChamada } from '../sala/estado.ts'
import { useSonsDeEntrada } from './acesso.ts'

interface Atual {
  loading?: boolean
  /** Null is the usual tone. */
  sound?: SoundboardSound | null
  erroAoCarregar?: string
  /** What the last save did, in words. */
  salvo?: string
}

/** Reads and changes one person's entry sound on the call's server. */
export function useEditorDeEntrada() {
  const api = useApi()
  const room = useChamada((c) => c.channel ?? '')
  const isAdmin = useSonsDeEntrada((s) => s.isAdmin)
  const [pediuAbrir, abrir] = useState(false)
  /** Made anew to load the same person again. */
  const [escolha, setEscolha] = useState({ pessoa: '' })
  const [atual, setAtual] = useState<Atual>({})
  const { ocupado: saving, erro: erroAoSalvar, setErro, fazer } = useOperacao()
  const aberto = pediuAbrir && isAdmin
  const { pessoa } = escolha

  useEffect(() => {
    if (!aberto || !escolha.pessoa) return
    let vale = true
    setAtual({ loading: true })
    api.soundboardEntry(escolha.pessoa, room).then(
      ({ sound }) => vale && setAtual({ sound: somOuNada(sound) }),
      (falha) => vale && setAtual({ erroAoCarregar: textoDaFalha(falha) }),
    )
    return () => {
      vale = false
      setAtual({})
      setErro('')
    }
  }, [api, aberto, escolha, room, setErro])

  function saveEntry(novo: SoundboardSound | null): void {
    if (!pessoa || saving) return
    setAtual(({ sound = null }) => ({ sound }))
    fazer(async () => {
      const { sound } = await api.setSoundboardEntry(pessoa, novo, room)
      setAtual({ sound: somOuNada(sound), salvo: novo ? 'Som de entrada salvo.' : 'Som padrão restaurado.' })
    })
  }

  return {
    ...atual,
    isAdmin,
    aberto,
    pessoa,
    saving,
    erroAoSalvar,
    podeSalvar: Boolean(pessoa) && !saving && !atual.loading && !atual.erroAoCarregar,
    alternar: () => abrir(!aberto),
    escolher: (pessoa: string) => setEscolha({ pessoa }),
    recarregar: () => setEscolha({ pessoa }),
    saveEntry,
  }
}

export type Editor = ReturnType<typeof useEditorDeEntrada>
