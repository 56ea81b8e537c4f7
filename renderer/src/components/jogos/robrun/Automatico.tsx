import type { EstadoRobrunAuto } from '#comum/robrun/corrida.ts'
import { moeda } from '#comum/robrun/formato.ts'
import { num } from '../../../lib/jogos/formato.ts'
import { PAPEL_ROBRUN, textoDaCorrida } from '../../../lib/jogos/robrun/textos.ts'
import { useAjuste } from '../../../lib/pagina/useAjuste.ts'
import { murelApp } from '../../../ponte.ts'
import { Num, Nums } from '../kit.tsx'
import { Caixa } from './Caixa.tsx'

const { estado: ler, mudar, onEstado: ouvir } = murelApp.robrunAuto

function Agora({ auto }: { auto: EstadoRobrunAuto | undefined }) {
  if (!auto?.ligado) {
    return (
      <p>
        Abra o ROB RUN e jogue normal. O Murel acompanha o log do jogo e conta cada corrida sozinho: as vendas, a volta
        ao motel ou para casa, as mortes e as prisões. O valor de cada venda vem do aviso <b>+ $</b> que aparece na
        tela.
      </p>
    )
  }
  if (!auto.corrida) {
    return (
      <p>
        {auto.seguro
          ? 'Você está num lugar seguro: o que entrou está guardado.'
          : 'Esperando você sair para uma corrida.'}
      </p>
    )
  }
  const { dinheiro, vendas, lidas, itens, quedas } = auto.corrida
  return (
    <Nums>
      <Num rotulo="Na mão agora" valor={moeda(dinheiro)} detalhe="leve para o motel ou para casa" tom="melhor" />
      <Num
        rotulo="Vendas"
        valor={num(vendas)}
        detalhe={vendas > lidas ? `${num(vendas - lidas)} sem valor lido` : 'nesta corrida'}
      />
      <Num
        rotulo="Itens pegos"
        valor={num(itens)}
        detalhe={quedas > 0 ? `derrubado ${num(quedas)}x` : 'nesta corrida'}
      />
    </Nums>
  )
}

/** What the run counter sees at this moment. */
export function Automatico() {
  const [auto, ajustar] = useAjuste({ ler, mudar, ouvir })
  return (
    <section className="kit-cartao robrun-bloco" aria-label="Contador automático">
      <div className="robrun-linha">
        <i className="robrun-ponto" data-aceso={auto?.ligado || undefined} />
        <h3>{auto?.ligado ? 'Lendo o ROB RUN agora' : 'Contador automático'}</h3>
        {auto?.ligado && auto.papel && (
          <span className="robrun-ficha">{PAPEL_ROBRUN.get(auto.papel) ?? auto.papel}</span>
        )}
        {auto?.lendoTela && (
          <span className="robrun-ficha" data-bom>
            lendo o valor…
          </span>
        )}
        <div className="robrun-ao-fim">
          <Caixa
            rotulo="Ler o valor das vendas na tela"
            marcada={auto?.lerTela !== false}
            onMudar={(lerTela) => ajustar({ lerTela })}
          />
        </div>
      </div>
      <Agora auto={auto} />
      {auto?.ultima && <small>Última corrida: {textoDaCorrida(auto.ultima.fim)}</small>}
    </section>
  )
}
