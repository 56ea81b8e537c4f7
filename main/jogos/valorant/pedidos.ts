import { ponte } from '#comum/ponte/index.ts'
import { handleTrusted } from '../../ponte/portao.ts'
import { lerDadosValorantLocal } from './index.ts'

export function registrarValorant(): void {
  handleTrusted(ponte.valorantLocal, () => lerDadosValorantLocal().catch(() => ({ disponivel: false as const })))
}
