import type { EstadoCs2, StatusCs2AoVivo } from '#comum/cs2/aoVivo.ts'
import type { CarreiraCs2, PerfilCs2 } from '#comum/cs2/leetify.ts'
import { comoFoi, contra, naCabeca, padroes, somaDeMultis } from '../../../../lib/jogos/cs2/analise.ts'
import { pct1, porcento, umaCasa } from '../../../../lib/jogos/cs2/formato.ts'
import { comoEstou, leitura } from '../../../../lib/jogos/cs2/leitura.ts'
import { useAoVivo } from '../../../../lib/jogos/cs2/useAoVivo.ts'
import { kda, num } from '../../../../lib/jogos/formato.ts'
import { Coach, Secao } from '../../kit.tsx'
import { Grade, Numero } from '../pecas.tsx'
import { AoVivo } from './AoVivo.tsx'
import './TempoReal.css'

function Leitura({ vivo, perfil }: { vivo: StatusCs2AoVivo; perfil: PerfilCs2 }) {
  const [dicas, linha] = [leitura(vivo, perfil.stats, perfil), comoEstou(vivo)]
  if (!dicas.length && !linha) return null
  const saldo = linha && (
    <p className="cs-saldo">
      <b>{linha.kda}</b> {linha.texto}
    </p>
  )
  return (
    <Secao titulo="Leitura ao vivo" extra={saldo}>
      <Coach dicas={dicas} />
    </Secao>
  )
}

interface Props {
  estado: EstadoCs2
  carreira: CarreiraCs2 | undefined
}

function Fechamento({ estado: { jogo, resumo, euVisto: eu, rounds, placar }, carreira }: Props) {
  if (jogo?.fase !== 'gameover' && jogo?.fase !== 'intermission') return null
  const [veredito, achados] = [comoFoi(resumo, carreira, eu), padroes(rounds, placar.meuLado)]
  if (!veredito?.texto && !achados.length) return null
  return (
    <Secao titulo={jogo.fase === 'gameover' ? 'Como foi a partida' : 'Meio da partida'}>
      {veredito?.texto && (
        <p className="kit-cartao cs-veredito" data-tom={veredito.tom}>
          {veredito.texto}
        </p>
      )}
      <Coach dicas={achados.map((padrao) => ({ ...padrao, peso: 0 }))} />
      <p className="cs-rodape">
        Lido dos rounds desta partida. Onde cada round aconteceu no mapa o jogo não informa — por isso nada aqui fala de
        bombsite.
      </p>
    </Secao>
  )
}

/** The user's totals stand also while they watch a teammate. */
function NestaPartida({ estado: { resumo, euVisto: eu }, carreira }: Props) {
  if (!resumo) return null
  const { rounds, hs, adr } = resumo
  const multis = Object.entries(resumo.multi).flatMap(([abates, vezes]) => (vezes ? `${abates}k ${vezes}` : []))
  return (
    <Secao titulo={`Nesta partida · ${rounds} ${rounds === 1 ? 'round' : 'rounds'}`} rotulo="Nesta partida">
      <Grade>
        {eu && <Numero rotulo="Abates" valor={kda(eu)} detalhe={`K/D ${umaCasa(eu.abates / (eu.mortes || 1))}`} />}
        <Numero
          rotulo="Na cabeça"
          valor={porcento(pct1(hs))}
          detalhe={`${resumo.cabecas} de ${resumo.abates}`}
          comparacao={contra(naCabeca(resumo), carreira?.accuracy_head)}
        />
        {adr !== null && (
          <Numero
            rotulo="Dano por round"
            valor={umaCasa(adr)}
            detalhe={`${num(resumo.dano)} no total`}
            comparacao={contra(adr, carreira?.dpr)}
          />
        )}
        <Numero
          rotulo="Sobreviveu"
          valor={porcento(pct1(resumo.sobrevivencia))}
          detalhe={`${resumo.sobreviveu} de ${rounds} rounds`}
        />
        {multis.length > 0 && <Numero rotulo="Multi-kills" valor={somaDeMultis(resumo)} detalhe={multis.join(' · ')} />}
        {eu && <Numero rotulo="MVPs" valor={eu.mvps} />}
      </Grade>
      <p className="cs-rodape">
        Somado round a round do que o CS2 manda. Fecha cada round quando ele acaba, então o round em curso ainda não
        entra.
      </p>
    </Secao>
  )
}

/** The live cards. The status is held here, so that the game's posts draw nothing else of the screen again. */
export function TempoReal({ perfil }: { perfil: PerfilCs2 | undefined }) {
  const { vivo, instalando, onAtivar } = useAoVivo()
  if (!vivo) return null
  const { estado } = vivo
  return (
    <div className="cs-tempo-real">
      <AoVivo vivo={vivo} instalando={instalando} onAtivar={onAtivar} />
      {estado?.jogo && (
        <>
          {perfil && <Leitura vivo={vivo} perfil={perfil} />}
          <Fechamento estado={estado} carreira={perfil?.stats} />
          <NestaPartida estado={estado} carreira={perfil?.stats} />
        </>
      )}
    </div>
  )
}
