/*
 * Shows the League card: the linked Riot ID with its rank, or a field to link one. The frame and
 * the body pass nothing to each other, since both read the state kept by `useRiot`.
 */
import { useRiot } from '../../../lib/conexoes/useRiot.ts'
import { resumoDeElo } from '../../../lib/jogos/elo.ts'
import { Cartao, Dica, Nota, Pedido, Vinculada } from './pecas.tsx'

function Corpo() {
  const { riot, riotInput, riotBusy, digitar, vincularRiot, desvincularRiot } = useRiot()
  // Only an explicit false counts. While `riot` is still unset, the code falls through to the
  // form.
  if (riot?.enabled === false) {
    return (
      <Nota>
        A integração com a Riot ainda não está disponível neste servidor. Peça a quem administra para habilitá-la.
      </Nota>
    )
  }
  if (riot?.riotId) {
    const resumo = resumoDeElo(riot.elo)
    return (
      <Vinculada nome={riot.riotId} ocupado={riotBusy} onDesvincular={desvincularRiot}>
        {resumo && ` · ${resumo.casa}`}
      </Vinculada>
    )
  }
  return (
    <>
      <Pedido
        aria-label="Riot ID do League"
        placeholder="SeuNome#TAG"
        value={riotInput}
        botao={riotBusy ? 'Buscando…' : 'Vincular'}
        pronto={riotInput.includes('#')}
        ocupado={riotBusy}
        onMudar={digitar}
        onEnviar={vincularRiot}
      />
      <Dica>
        É o nome que aparece no cliente do League, com a tag depois do <b>#</b> — não o nome de invocador antigo.
      </Dica>
    </>
  )
}

export function ConexaoLeague() {
  // Reads by selector, so that the frame depends on just the message and the busy flag; what is
  // typed in the field concerns `Corpo` alone.
  const mensagem = useRiot((r) => r.riotMsg)
  const ocupado = useRiot((r) => r.riotBusy)
  return (
    <Cartao site="lol" marca="RIOT" titulo="Meu elo no League" ocupado={ocupado} mensagem={mensagem}>
      <Corpo />
    </Cartao>
  )
}
