import type { Atalho } from '#comum/tipos/teclas.ts'
import { avisoDoAtalho } from '../../../lib/chamada/atalhos/avisos.ts'
import { atalhosDe, combosAtivos, onAtalhos } from '../../../lib/preferencias/atalhos.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { Campo } from '../../base/controles/Campo.tsx'
import { Bloco } from '../Bloco.tsx'
import { Gravador } from './Gravador.tsx'

const ROTULOS: Record<Atalho, string> = { ptt: 'Tecla para falar', mutar: 'Mutar e desmutar', ensurdecer: 'Ensurdecer' }

export function AtalhosVoz() {
  const atalhos = useConfig(atalhosDe)
  // Outside a call nothing was asked of the system yet, so nothing was refused.
  const globais = useChamada((c) => c.teclasGlobais || !c.channel)
  const combos = combosAtivos(atalhos)

  const gravador = (id: Atalho) => (
    <Gravador
      rotulo={ROTULOS[id]}
      valor={combos[id]}
      aviso={avisoDoAtalho(id, combos)}
      onMudar={(combo) => onAtalhos({ [id]: combo })}
    />
  )
  return (
    <Bloco titulo="Modo de entrada e atalhos">
      <div className="aba-audio-atalhos">
        <Campo rotulo="Modo de entrada">
          {(ligacao) => (
            <select
              {...ligacao}
              value={atalhos.modo}
              onChange={(e) => onAtalhos({ modo: e.target.value === 'ptt' ? 'ptt' : 'voz' })}
            >
              <option value="voz">Detecção de voz</option>
              <option value="ptt">Aperte para falar</option>
            </select>
          )}
        </Campo>
        {atalhos.modo === 'ptt' && gravador('ptt')}
      </div>
      <div className="aba-audio-atalhos">
        {gravador('mutar')}
        {gravador('ensurdecer')}
      </div>
      <p className="cfg-dica">
        {globais
          ? 'Os atalhos funcionam com o jogo aberto, mesmo com o Murel em segundo plano, e o jogo continua recebendo as teclas.'
          : 'Neste computador os atalhos só funcionam com a janela do Murel em foco.'}
      </p>
    </Bloco>
  )
}
