import { nomeMostrado, useConfig } from '../../../lib/preferencias/configuracao.ts'
import { colorFor } from '../../base/pessoa/Avatar.tsx'

/** What the user's samples are drawn from. `cor` is empty while the colour is the automatic one. */
export function useVisual() {
  const nome = useConfig(nomeMostrado)
  const avatar = useConfig((c) => c.avatar)
  const cor = useConfig((c) => c.cor ?? '')
  return { nome, avatar, cor, corAtual: cor || colorFor(nome) }
}
