import { useEffect, useState } from 'react'
import { useAjuste } from '../../../lib/pagina/useAjuste.ts'
import { murelApp } from '../../../ponte.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Caixa } from './Caixa.tsx'

const { prefs: ler, mudar, posicionar, onEditando } = murelApp.painelRobrun

/** The controls of the panel over the game. */
export function Hud() {
  const [overlayPrefs, ajustar] = useAjuste({ ler, mudar })
  const [editandoOverlay, setEditandoOverlay] = useState(false)
  useEffect(() => onEditando(setEditandoOverlay), [])

  return (
    <section className="kit-cartao robrun-bloco" aria-label="Overlay por cima do jogo">
      <div className="robrun-linha">
        <i className="robrun-ponto" data-aceso={overlayPrefs?.ativo || undefined} />
        <h3>Overlay por cima do jogo</h3>
        <span className="robrun-ficha" data-bom>
          sem ban
        </span>
      </div>
      <p>
        Aperte a tecla <kbd>'</kbd> (do lado esquerdo do <kbd>1</kbd>, em cima do <kbd>Tab</kbd>) dentro do jogo para o
        overlay <b>aparecer ou sumir</b>. Janela 100% externa para modo <b>Sem bordas</b> — não injeta DLL nem toca na
        memória do ROB RUN.
      </p>
      {overlayPrefs && (
        <div className="robrun-linha" data-controles>
          <Caixa rotulo="Overlay ativo" marcada={overlayPrefs.ativo} onMudar={(ativo) => ajustar({ ativo })} />
          <Caixa
            rotulo="Só enquanto segurar '"
            marcada={overlayPrefs.modo === 'segurar'}
            disabled={!overlayPrefs.ativo}
            onMudar={(segurar) => ajustar({ modo: segurar ? 'segurar' : 'sempre' })}
          />
          <Botao
            className="robrun-ao-fim"
            tamanho="pequeno"
            estilo={editandoOverlay ? 'cheio' : 'leve'}
            onClick={() => posicionar(!editandoOverlay).catch(() => {})}
          >
            {editandoOverlay ? 'Concluir posição' : 'Posicionar e ver HUD'}
          </Botao>
        </div>
      )}
    </section>
  )
}
