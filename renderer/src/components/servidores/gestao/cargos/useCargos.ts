import { useCallback, useState } from 'react'
import { useApi } from '../../../../lib/estado/escopo.ts'
import { useNavegacao } from '../../../../lib/navegacao/useNavegacao.ts'
import { useCarga } from '../../../../lib/pagina/useCarga.ts'
import { useOperacao } from '../../../../lib/pagina/useOperacao.ts'
import { atualizarPresenca } from '../../../../lib/presenca/useMembros.ts'
import { useCommunity } from '../../../../lib/servidores/useCommunity.ts'

/** The open server's roles, kept current while others change them too, and the one way in which the dialog does. */
export function useCargos() {
  const api = useApi()
  const server = useNavegacao((n) => n.servidorAtual)
  const versao = useCommunity((c) => c.versao)
  const refresh = useCommunity((c) => c.refresh)
  const carregar = useCallback(() => api.serverRoles(server), [api, server])
  const { dado, falha, recarregar } = useCarga(carregar, versao)
  const { ocupado, erro, setErro, fazer } = useOperacao()
  const [aviso, setAviso] = useState('')

  async function atualizar(): Promise<boolean> {
    if (!(await recarregar())) return false
    await refresh()
    atualizarPresenca()
    return true
  }

  return {
    server,
    dado,
    /** What is shown is what the service holds: nothing runs, and the last load worked. */
    emDia: !ocupado && !falha,
    ocupado,
    erro: erro || falha,
    aviso,
    limpar() {
      setErro('')
      setAviso('')
    },
    tentarDeNovo: () => fazer(atualizar),
    /** `depois` runs once `dado` has the change. */
    mudar: (mudanca: () => Promise<unknown>, depois?: () => void) =>
      fazer(async () => {
        setAviso('')
        await mudanca()
        if (!(await atualizar())) return
        depois?.()
        setAviso('Alterações salvas.')
      }),
  }
}

export type Cargos = ReturnType<typeof useCargos>
