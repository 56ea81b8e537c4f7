import type { Analise } from '#comum/lol/carreira.ts'
import { NOME_DA_ROTA } from '#comum/lol/rotas.ts'
import { decimal } from '#comum/numeros.ts'
import { emLinha, kda } from '../../../../lib/jogos/formato.ts'
import type { EstadoPosPartida } from '../../../../lib/jogos/lol/motor/analise.ts'
import { comSinal, duracao, milhar, quando } from '../../../../lib/jogos/lol/textos.ts'
import { useTracker } from '../../../../lib/jogos/lol/useTracker.ts'
import { Botao } from '../../../base/controles/Botao.tsx'
import { Cabeca, Selo } from '../../Cabeca.tsx'
import { Num, Nums, Secao } from '../../kit.tsx'
import { Fileira, IconeCampeao, Nota, tomDe } from '../pecas.tsx'
import './depois.css'

interface TextoDoAviso {
  titulo: string
  texto: string
  /** Asking again may help. */
  deNovo?: boolean
}

const AVISOS: Record<string, TextoDoAviso> = {
  aguardando: {
    titulo: 'Analisando sua partida…',
    texto: 'A Riot leva de 1 a 5 minutos para publicar o resultado. Pode continuar usando o Murel.',
  },
  demorou: {
    titulo: 'A Riot ainda não publicou a partida',
    texto: 'Às vezes passa de 10 minutos. Tente de novo daqui a pouco.',
    deNovo: true,
  },
  'sem-partida': { titulo: 'Nenhuma partida encontrada', texto: 'Jogue uma partida e a análise aparece aqui.' },
  'nao-vinculado': {
    titulo: 'Vincule sua conta da Riot',
    texto: 'Configurações → Conexões → Meu elo no League. É a sua conta que deixa o servidor achar a partida.',
  },
  desativado: { titulo: 'Análise indisponível', texto: 'O servidor do Murel está sem a chave da Riot configurada.' },
  limite: {
    titulo: 'A Riot pediu para esperar',
    texto: 'Muitas consultas em pouco tempo. Tente de novo em instantes.',
    deNovo: true,
  },
}

const AVISO_DE_FALHA: TextoDoAviso = {
  titulo: 'Não consegui analisar agora',
  texto: 'O servidor não respondeu. Tente de novo em instantes.',
  deNovo: true,
}

const DIFERENCAS = [
  ['Ouro', 'difOuro'],
  ['CS', 'difCs'],
  ['Experiência', 'difXp'],
] as const

function Aviso({ status }: { status: string }) {
  const analisarUltima = useTracker((t) => t.analisarUltima)
  const fechar = useTracker((t) => t.fecharPosPartida)
  const { titulo, texto, deNovo } = AVISOS[status] ?? AVISO_DE_FALHA
  const esperando = status === 'aguardando'
  const acoes = (
    <>
      {deNovo && (
        <Botao estilo="cheio" onClick={analisarUltima}>
          Tentar de novo
        </Botao>
      )}
      <Botao onClick={fechar}>Ver histórico</Botao>
    </>
  )
  return (
    <Nota titulo={titulo} esperando={esperando} acoes={!esperando && acoes}>
      {texto}
    </Nota>
  )
}

function Cabecalho({ analise: { remake, eu, partida, letra, nota } }: { analise: Analise }) {
  const fechar = useTracker((t) => t.fecharPosPartida)
  const [resultado, tom] = remake ? ['Remake'] : eu.venceu ? ['Vitória', 'bom'] : ['Derrota', 'ruim']
  return (
    <Cabeca
      tom={tom}
      figura={<IconeCampeao id={eu.campeaoId} nome={eu.campeao} />}
      titulo={`${resultado} · ${eu.campeao}`}
      linha={emLinha(
        partida.nomeFila,
        duracao(partida.duracaoS),
        eu.rota && NOME_DA_ROTA[eu.rota],
        quando(partida.inicio),
      )}
    >
      {letra && (
        <Selo className="lol-tom" data-tom={letra} title={`Nota ${nota} de 100`}>
          <b>{letra}</b>
          <small>{nota}</small>
        </Selo>
      )}
      <Botao onClick={fechar}>Histórico</Botao>
    </Cabeca>
  )
}

function NaRota({ analise: { oponente, tempo } }: { analise: Analise }) {
  if (!oponente || !tempo.length) return null
  return (
    <Secao titulo={`Contra ${oponente.campeao}`}>
      <div className="kit-cartao lolfim-tabela">
        <table>
          <thead>
            <tr>
              <th scope="col">Diferença</th>
              {tempo.map(({ minuto }) => (
                <th key={minuto} scope="col">
                  {minuto} min
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {DIFERENCAS.map(([rotulo, campo]) => (
              <tr key={campo}>
                <th scope="row">{rotulo}</th>
                {tempo.map(({ minuto, [campo]: valor }) => (
                  <td key={minuto} className="lol-tom" data-tom={tomDe(valor ?? 0)}>
                    {typeof valor === 'number' ? comSinal(valor) : '—'}
                  </td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </div>
    </Secao>
  )
}

function Detalhes({ analise }: { analise: Analise }) {
  const { eu, metricas, destaque, tier, dicas, momentos } = analise
  return (
    <>
      <Nums>
        <Num rotulo="KDA" valor={kda(eu)} detalhe={decimal(metricas.kda)} />
        <Num rotulo="CS" valor={eu.cs} detalhe={`${decimal(metricas.csMin)}/min`} />
        <Num rotulo="Dano" valor={milhar(eu.dano)} detalhe={`${metricas.parteDoDano}% do time`} />
        <Num rotulo="Visão" valor={eu.visao} detalhe={`${decimal(metricas.visaoMin)}/min`} />
        <Num rotulo="Participação" valor={`${metricas.kp}%`} detalhe="dos abates do time" />
      </Nums>
      {destaque && (
        <p className="kit-cartao lol-tom lolfim-destaque" data-tom="bom">
          {destaque}
        </p>
      )}
      {dicas.length > 0 && (
        <Secao titulo="O que melhorar">
          <ol className="kit-cartao lolfim-dicas">
            {dicas.map((dica) => (
              <li key={dica}>{dica}</li>
            ))}
          </ol>
        </Secao>
      )}
      <div className="lolfim-par">
        <NaRota analise={analise} />
        {momentos.length > 0 && (
          <Secao titulo="Momentos decisivos">
            <ul className="kit-cartao lolfim-momentos">
              {momentos.map(({ em, tipo, minuto, texto }) => (
                <li key={`${em}:${tipo}`} className="lol-tom" data-tom={tipo}>
                  <b>{minuto}</b> {texto}
                </li>
              ))}
            </ul>
          </Secao>
        )}
      </div>
      {eu.itens.length > 0 && (
        <Secao titulo="Itens no fim" rotulo="Itens no fim da partida">
          <Fileira ids={eu.itens} />
        </Secao>
      )}
      <p className="lol-miudo">
        Referências aproximadas por rota{tier && ' e elo'} — a Riot não publica médias oficiais. A nota compara você com
        essa referência, não com os outros nove.
      </p>
    </>
  )
}

export function PosPartida({ pos: { status, analise } }: { pos: EstadoPosPartida }) {
  if (status !== 'pronto' || !analise) return <Aviso status={status} />
  return (
    <>
      <Cabecalho analise={analise} />
      {analise.remake ? (
        <p className="kit-cartao">A partida foi refeita antes de começar de verdade — não há o que analisar.</p>
      ) : (
        <Detalhes analise={analise} />
      )}
    </>
  )
}
