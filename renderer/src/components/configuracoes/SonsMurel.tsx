import type { Sons } from '#comum/tipos/configuracao.ts'
import { onConfigChange, useConfig } from '../../lib/preferencias/configuracao.ts'
import { sonsComPadrao } from '../../lib/som/ajustes.ts'
import { MurelSound } from '../../lib/som/MurelSound.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Campo, Interruptor } from '../base/controles/Campo.tsx'
import { Bloco } from './Bloco.tsx'
import './SonsMurel.css'

const CHAVES = [
  { chave: 'efeitos', rotulo: 'Efeitos sonoros' },
  { chave: 'mensagens', rotulo: 'Sons de mensagem, privado e menção' },
  { chave: 'chamadas', rotulo: 'Toque de ligação' },
] as const

const VOLUMES = [
  { volume: 'volumeAvisos', rotulo: 'Volume dos avisos', chave: 'efeitos', amostra: 'message' },
  { volume: 'volumeChamadas', rotulo: 'Volume do toque de ligação', chave: 'chamadas', amostra: 'call-incoming' },
] as const

const onMudar = (mudanca: Partial<Sons>) =>
  onConfigChange(({ sons }) => ({ sons: { ...sonsComPadrao(sons), ...mudanca } }))

/** The app's own sounds; those of a call are not governed here. */
export function SonsMurel() {
  const sons = sonsComPadrao(useConfig((config) => config.sons))
  return (
    <Bloco titulo="Sons do Murel">
      <div>
        {CHAVES.map(({ chave, rotulo }) => (
          <Interruptor
            key={chave}
            rotulo={rotulo}
            ligado={sons[chave]}
            disabled={chave === 'mensagens' && !sons.efeitos}
            onMudar={(ligado) => onMudar({ [chave]: ligado })}
          />
        ))}
      </div>
      {VOLUMES.map(({ volume, rotulo, chave, amostra }) => (
        <Campo key={volume} rotulo={`${rotulo}: ${sons[volume]}%`}>
          {(ligacao) => (
            <div className="sons-volume">
              <input
                {...ligacao}
                type="range"
                value={sons[volume]}
                disabled={!sons[chave]}
                onChange={(e) => onMudar({ [volume]: e.target.valueAsNumber })}
              />
              <Botao tamanho="pequeno" disabled={!sons[chave]} onClick={() => MurelSound.preview(amostra)}>
                Ouvir
              </Botao>
            </div>
          )}
        </Campo>
      ))}
      <p className="cfg-dica">
        Ensurdecer, “Não perturbar” e “Dormindo” calam todos estes sons; os avisos continuam na tela.
      </p>
    </Bloco>
  )
}
