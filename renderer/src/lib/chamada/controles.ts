import { definirStore } from '../estado/escopo.ts'
import { vigiarAtalhos } from './atalhos/vigiar.ts'
import { criarMicrofone } from './microfone/microfone.ts'
import { AudioBridge } from './mistura/audioBridge.ts'
import { serMovido } from './mudancas/serMovido.ts'
import { aCadaSala } from './sala.ts'
import { acompanharSala } from './sessao/acompanhar.ts'
import { criarCamera } from './sessao/camera.ts'
import { criarSessao } from './sessao/sessao.ts'

/** All that can be done to the call, whose state is `useChamada`. The functions never change. */
export const useControles = definirStore({}, ({ escopo }) => {
  const { preparar, abrir, fechar, ...microfone } = criarMicrofone(escopo)
  const sessao = criarSessao(escopo, { preparar, abrir, fechar })
  const { join, irPara, disconnect, entrarNaSala, entrarTv } = sessao
  acompanharSala(escopo)
  aCadaSala(escopo, (room) => AudioBridge(escopo, room))
  aCadaSala(escopo, async (room) => (await import('./diagnostico/index.ts')).gravarDiagnosticos(room))
  vigiarAtalhos(escopo, microfone)
  return {
    join,
    irPara,
    disconnect,
    entrarNaSala,
    entrarTv,
    sairTv: disconnect,
    ...microfone,
    ...criarCamera(escopo),
    ...serMovido(escopo, sessao),
  }
})
