import type { PrefsComNativo } from '#comum/tipos/sobreposicao.ts'
import { useAjuste } from '../../../lib/pagina/useAjuste.ts'
import { murelApp } from '../../../ponte.ts'
import { Interruptor } from '../../base/controles/Campo.tsx'
import { Bloco } from '../Bloco.tsx'
import { Posicionar } from './Posicionar.tsx'

const RELER_MS = 1500

const { sobreposicao, painelLol, painelRobrun } = murelApp

/** No event tells of a change of the overlay's record. */
function relerSobreposicao(receber: (prefs: PrefsComNativo) => void) {
  const relogio = setInterval(() => sobreposicao.prefs().then(receber, () => {}), RELER_MS)
  return () => clearInterval(relogio)
}

export function SobreposicaoSettings() {
  const [prefs, ajustar] = useAjuste({ ler: sobreposicao.prefs, mudar: sobreposicao.mudar, ouvir: relerSobreposicao })
  if (!prefs) return null
  return (
    <Bloco
      titulo="Sobreposição na call"
      descricao="Jogando com uma tela só: quando o Murel está em segundo plano e você está numa call, aparece por cima do jogo quem está na call e quem está falando. Ela não pega o clique do jogo."
    >
      <div>
        <Interruptor
          rotulo="Mostrar a sobreposição"
          explicacao="nas calls do servidor e nas ligações com amigos"
          ligado={prefs.ativa}
          onMudar={(ativa) => ajustar({ ativa })}
        />
        <Interruptor
          rotulo="Só quem está falando"
          explicacao="quem está calado some da lista até abrir o microfone"
          ligado={prefs.soFalando}
          disabled={!prefs.ativa}
          onMudar={(soFalando) => ajustar({ soFalando })}
        />
      </div>
      <Posicionar
        janela={sobreposicao}
        rotulo="Posicionar sobreposição"
        dica="Abre um exemplo na tela para você arrastar até o canto que preferir."
        dicaEditando="Arraste a caixa tracejada para onde quiser na tela. A posição fica salva."
      />
      <p className="cfg-dica">
        A sobreposição funciona em aplicativos e jogos em modo janela ou Sem bordas. Em tela cheia exclusiva ela não
        aparece: deixe o jogo em Sem bordas nas configurações de vídeo dele.
      </p>
    </Bloco>
  )
}

export function PainelLolSettings() {
  const [prefs, ajustar] = useAjuste({ ler: painelLol.prefs, mudar: painelLol.mudar })
  if (!prefs) return null
  return (
    <Bloco
      titulo="Painel do Tab no League"
      descricao="Segurou o Tab na partida, aparece junto com o placar do jogo quem está na frente: você contra o seu oponente de rota, rota a rota e time contra time. Só usa o que o placar do próprio League já mostra."
    >
      <Interruptor
        rotulo="Mostrar o painel ao segurar o Tab"
        explicacao="ouro em itens, CS, nível, KDA, torres e dragões"
        ligado={prefs.ativo}
        onMudar={(ativo) => ajustar({ ativo })}
      />
      <Posicionar
        janela={painelLol}
        rotulo="Posicionar painel"
        dica="Abre uma partida de exemplo na tela para você posicionar, redimensionar e escolher o que aparece."
        dicaEditando="Arraste o painel para onde ele não cubra o placar do jogo e puxe a borda para mudar a largura. Em cada bloco dá para mudar a ordem ou esconder; no alto, o tamanho. Tudo fica salvo."
      />
      <p className="cfg-dica">
        Funciona com o jogo em Sem bordas ou janela. Em tela cheia o Windows não deixa nada aparecer por cima do League:
        mude para Sem bordas nas configurações de vídeo do jogo.
      </p>
    </Bloco>
  )
}

export function PainelRobrunSettings() {
  const [prefs, ajustar] = useAjuste({ ler: painelRobrun.prefs, mudar: painelRobrun.mudar })
  if (!prefs) return null
  return (
    <Bloco
      titulo="Overlay do ROB RUN (Steam · Sem ban)"
      descricao={
        <>
          Mostra por cima do ROB RUN o seu cofre com dinheiro já feito, kills, K/D, saques concluídos e taxa de
          extração. Use o botão <kbd>'</kbd> (ao lado esquerdo do <kbd>1</kbd>, em cima do <kbd>Tab</kbd>) para fazer o
          overlay aparecer e sumir na hora. É uma janela externa transparente —{' '}
          <b>não injeta DLL nem lê a memória do jogo</b>, 100% seguro com o Easy Anti-Cheat (EAC).
        </>
      }
    >
      <div>
        <Interruptor
          rotulo="Mostrar o overlay no ROB RUN"
          explicacao="aparece e some ao apertar a tecla ' (do lado do 1, em cima do Tab)"
          ligado={prefs.ativo}
          onMudar={(ativo) => ajustar({ ativo })}
        />
        <Interruptor
          rotulo="Só enquanto segurar a tecla ' (acima do Tab)"
          explicacao="desligado: um toque na tecla ' mostra e outro toque esconde o HUD"
          ligado={prefs.modo === 'segurar'}
          disabled={!prefs.ativo}
          onMudar={(segurar) => ajustar({ modo: segurar ? 'segurar' : 'sempre' })}
        />
      </div>
      <Posicionar
        janela={painelRobrun}
        rotulo="Posicionar e testar overlay"
        dica="Abre o HUD na tela para você arrastar até o canto ideal ou somar dados rapidamente."
        dicaEditando="Arraste o HUD para o canto que preferir e teste os botões rápidos (+1 Kill, +$10k, +1 Saque)."
      />
      <p className="cfg-dica">
        Deixe o ROB RUN em <b>Sem bordas (Borderless)</b> ou Janela nas configurações de vídeo do jogo para o Windows
        desenhar o HUD por cima sem tocar no anti-cheat.
      </p>
    </Bloco>
  )
}
