/*
 * Draws the Fortnite card and carries the user through the Epic sign-in, which takes place in the
 * browser. A press on the button opens the address given by the service and starts a wait, during
 * which the account is reloaded on a timer. The card gets no direct answer from the sign-in: it
 * learns of success when a verified `conta` comes down from the parent, and gives up when the time
 * runs out.
 */
import { useEffect, useState } from 'react'
import type { ContaFortnite } from '#comum/tipos/ranques.ts'
import { useVinculo } from '../../../lib/conexoes/useVinculo.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { murelApp } from '../../../ponte.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Acoes, Cartao, Dica, Nota, Vinculada } from './pecas.tsx'
import { Verificada } from './Verificada.tsx'

const RECARREGAR_MS = 3000
const MAIOR_ESPERA_MS = 300_000

interface Props {
  conta: ContaFortnite | undefined
  ligado: boolean
  onMudou: () => Promise<unknown>
}

export function ConexaoFortnite({ conta, ligado, onMudou }: Props) {
  const api = useApi()
  const { ocupado, mensagem, setMensagem, fazer } = useVinculo(onMudou)
  const [esperando, setEsperando] = useState(false)

  // Runs while rendering, so the message and the linked account appear together. Clearing
  // `esperando` makes the condition false on the next pass; without that the component would
  // render itself without end.
  if (esperando && conta?.verificado) {
    setEsperando(false)
    setMensagem({ ok: true, text: `Pronto: ${conta.apelido ?? 'conta'} vinculada.` })
  }

  useEffect(() => {
    if (!esperando) return
    const ritmo = setInterval(onMudou, RECARREGAR_MS)
    // The third argument of setTimeout is handed to the callback, so this calls
    // setEsperando(false) after 300 000 ms, room for about 100 reloads at 3000 ms each.
    const limite = setTimeout(setEsperando, MAIOR_ESPERA_MS, false)
    return () => {
      clearInterval(ritmo)
      clearTimeout(limite)
    }
  }, [esperando, onMudou])

  const entrar = () =>
    fazer(async () => {
      // The wait begins only once the address has been fetched and opened; if either step throws,
      // `esperando` stays false and no timer starts.
      await murelApp.openExternal(await api.inicioEpic())
      setEsperando(true)
    })

  const desvincular = () => fazer(() => api.desvincularJogo('fortnite'))

  function corpo() {
    // Tested before `ligado`, so a proven account still shows, and can be unlinked, on a server
    // where the Epic sign-in is off.
    if (conta?.verificado) {
      return (
        <Vinculada nome={conta.apelido} ocupado={ocupado} onDesvincular={desvincular}>
          <Verificada />
        </Vinculada>
      )
    }
    if (!ligado) {
      return (
        <Nota>
          O login da Epic ainda não está ligado neste servidor. A loja do dia funciona assim mesmo, em Minha partida.
        </Nota>
      )
    }
    return (
      <>
        {conta && (
          <Nota>
            O vínculo antigo com <b>{conta.apelido}</b> foi feito só pelo nome e não aparece para ninguém. Entre com a
            Epic para provar que a conta é sua.
          </Nota>
        )}
        <Acoes>
          <Botao estilo="cheio" ocupado={esperando} disabled={ocupado} onClick={entrar}>
            {esperando ? 'Esperando o login no navegador…' : 'Entrar com a Epic'}
          </Botao>
          {conta && (
            <Botao disabled={ocupado} onClick={desvincular}>
              Remover
            </Botao>
          )}
        </Acoes>
        <Dica>
          Abre a página da Epic no navegador. O Murel só recebe o id e o nome da sua conta, nunca a senha. As
          estatísticas precisam estar públicas: no Fortnite, Configurações → Conta e privacidade → Mostrar no ranking:
          Sim.
        </Dica>
      </>
    )
  }

  return (
    <Cartao site="fortnite" marca="FN" titulo="Fortnite" ocupado={ocupado} mensagem={mensagem}>
      {corpo()}
    </Cartao>
  )
}
