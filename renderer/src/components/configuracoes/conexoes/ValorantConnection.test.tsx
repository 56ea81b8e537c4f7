/*
 * Checks what the VALORANT card answers to a refresh when the local client gives no data. An
 * ordinary reason, such as a closed client, is passed over and the profile still counts as
 * updated; the reason held in RIOT_CALADA is shown to the user as it is.
 */
import { expect, test } from 'vitest'
import { RIOT_CALADA } from '#comum/tipos/valorant.ts'
import { murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import { ValorantConnection } from './ValorantConnection.tsx'

test.each([
  ['Riot Client fechado', 'Dados de VALORANT atualizados no perfil.'],
  [RIOT_CALADA, RIOT_CALADA],
])('an update while the client says "%s" answers "%s"', async (motivo, resposta) => {
  const status = { linked: true, riotId: 'ana#BR1', sugeridoRiotId: null, valorant: { tier: 'PLATINUM', divisao: 2 } }
  murelApp.valorantLocal.mockResolvedValue({ disponivel: false, motivo })
  // Both calls return the same linked status, so the two cases differ only in the client's reason.
  const escopo = escopoDeTeste({ valorantStatus: async () => status, valorantSincronizar: async () => status })
  const tela = await mostrar(escopo, <ValorantConnection />)
  await tela.getByRole('button', { name: 'Atualizar dados' }).click()
  await expect.element(tela.getByText(resposta)).toBeVisible()
})
