import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { Api } from '../../lib/api/index.ts'
import { FalhaDaApi } from '../../lib/api/operacoes.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import Conquistas from '../conquistas/Conquistas.tsx'
import PartidaCs2 from './cs2/PartidaCs2.tsx'
import LojaFortnite from './fortnite/LojaFortnite.tsx'
import PartidaPubg from './pubg/PartidaPubg.tsx'
import PartidaRobrun from './robrun/PartidaRobrun.tsx'

test.each<[keyof Api, object, () => React.ReactNode, string | RegExp]>([
  ['cs2Perfil', { vinculada: false }, PartidaCs2, /^Vincule a sua conta da Steam/],
  ['lojaFortnite', { secoes: [] }, LojaFortnite, 'A loja está vazia agora.'],
  ['jogosMinhas', { ligados: { pubg: true } }, PartidaPubg, 'Vincule o seu nick do PUBG'],
  ['robrunPainel', { kills: 0 }, PartidaRobrun, 'Suas estatísticas no ROB RUN'],
  ['conquistas', { conquistas: [] }, Conquistas, 'da coleção'],
])('a screen whose %s was refused asks again when told to', async (operacao, resposta, Tela, texto) => {
  let foraDoAr = true
  const carregar = async () => {
    if (foraDoAr) throw new FalhaDaApi('Fora do ar.', 403)
    return resposta
  }
  await mostrar(escopoDeTeste({ [operacao]: carregar }), <Tela />)
  await expect.element(page.getByText('Fora do ar.')).toBeVisible()
  foraDoAr = false
  await page.getByRole('button', { name: 'Tentar novamente' }).click()
  await expect.element(page.getByText(texto)).toBeVisible()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})
