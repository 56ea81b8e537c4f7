import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { dicaDe, onVideoChange } from '../../lib/preferencias/video.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { Campo } from '../base/controles/Campo.tsx'
import { IconMonitor, IconSparkles } from '../icons/index.ts'
import { Bloco } from './Bloco.tsx'
import './Video.css'

/** The one thing about a share that is chosen ahead of time, and what the app decides by itself. */
export default function Video() {
  const hint = useConfig(({ video }) => dicaDe(video))
  const sharing = useChamada((c) => c.sharing)
  return (
    <>
      <Bloco titulo="Compartilhamento de tela" descricao="O que pesa mais na hora de mandar a sua tela.">
        <div className="aba-video-conteudo">
          <Campo rotulo="Conteúdo da tela">
            {(ligacao) => (
              <select {...ligacao} value={hint} onChange={(e) => onVideoChange({ hint: e.target.value })}>
                <option value="detail">Nitidez</option>
                <option value="motion">Movimento — jogos</option>
              </select>
            )}
          </Campo>
        </div>
        {sharing ? (
          <p className="cfg-dica">
            As opções de vídeo valem no <b>próximo compartilhamento</b> (pare e compartilhe de novo).
          </p>
        ) : (
          <p className="cfg-dica">
            As opções de vídeo valem no <b>compartilhamento</b>.
          </p>
        )}
      </Bloco>
      <Bloco titulo="Como o Murel transmite" descricao="O que ele decide sozinho, para você não ter que decidir.">
        <ul className="aba-video-fatos">
          <li>
            <IconSparkles size={18} />
            <p>Codifica pela placa de vídeo quando ela der conta, para o jogo não perder desempenho.</p>
          </li>
          <li>
            <IconMonitor size={18} />
            <p>
              Resolução e FPS são escolhidos ao clicar em <b>Compartilhar tela</b>. O padrão é 1080p a 60 FPS.
            </p>
          </li>
        </ul>
      </Bloco>
    </>
  )
}
