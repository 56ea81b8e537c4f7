import type { ContaPubg, PartidaPubg as Partida } from '#comum/tipos/ranques.ts'
import { emLinha, num } from '../../../lib/jogos/formato.ts'
import { resumoDasPartidas } from '../../../lib/jogos/pubg/resumo.ts'
import { resumoPubg } from '../../../lib/jogos/tiersPubg.ts'
import { useMinhas } from '../../../lib/jogos/useMinhas.ts'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Carregando, Falha } from '../../base/estados/Estado.tsx'
import { Cabeca, Selo } from '../Cabeca.tsx'
import { Num, Nums, Recado, Secao, Vincular } from '../kit.tsx'
import { Tela } from '../Tela.tsx'
import { CartaoPartidaPubg } from './CartaoPartidaPubg.tsx'

const MAIS_CARTOES = 10

function Convite({ conta }: { conta: ContaPubg | undefined }) {
  if (!conta) {
    return (
      <Vincular
        conta="pubg"
        titulo="Vincule o seu nick do PUBG"
        texto="Depois de cada partida, o Placar do Murel manda o resumo na sua DM: colocação, abates, dano e o seu squad. O seu ranque e as últimas partidas aparecem aqui e no seu cartão."
        botao="Vincular nick"
      />
    )
  }
  return (
    <Vincular
      conta="pubg"
      titulo={`Falta provar que ${conta.apelido ?? 'essa conta'} é sua`}
      texto={
        conta.desafio?.expirou
          ? 'O prazo do desafio acabou. Peça de novo em Conexões quando for jogar.'
          : 'Na próxima partida, depois de pousar, solte e pegue de volta o mesmo item 4 vezes seguidas, em até 1 minuto. O Murel confere sozinho quando a partida terminar.'
      }
      botao="Ver o desafio"
    />
  )
}

function Ranque({ conta: { apelido, ranque, partidas } }: { conta: ContaPubg }) {
  if (!ranque) {
    const selo = (
      <Selo>
        <small>PUBG</small>
        <b>{partidas?.length || '–'}</b>
      </Selo>
    )
    return <Cabeca tom="igual" figura={selo} titulo={apelido} linha="Sem ranqueada nesta temporada" />
  }
  const { nome, cor } = resumoPubg(ranque)
  const selo = (
    <Selo>
      <strong>{nome}</strong>
      <b>{ranque.sub || '★'}</b>
    </Selo>
  )
  const { modo, pontos, kda } = ranque
  const linha = emLinha('Ranqueada', modo, `${num(pontos)} pontos`, `${ranque.partidas} partidas`, `KDA ${num(kda)}`)
  return <Cabeca cor={cor} figura={selo} titulo={apelido} linha={linha} />
}

function Partidas({ partidas = [] }: { partidas: Partida[] | undefined }) {
  const resumo = resumoDasPartidas(partidas)
  if (!resumo) {
    return <Recado>Nenhuma partida nos últimos 14 dias. Jogue uma e ela aparece aqui uns minutos depois.</Recado>
  }
  const { n, vitorias, top10, abatesPorPartida, dano, melhor } = resumo
  return (
    <>
      <Secao titulo={`Últimas ${n} partidas`}>
        <Nums>
          <Num rotulo="Vitórias" valor={vitorias} detalhe={vitorias > 0 && 'chicken dinner'} />
          <Num rotulo="Top 10" valor={top10} detalhe={`de ${n}`} />
          <Num rotulo="Abates" valor={abatesPorPartida} detalhe="por partida" />
          <Num rotulo="Dano" valor={num(dano)} detalhe="por partida" />
          <Num rotulo="Melhor colocação" valor={melhor ? `#${melhor}` : '–'} />
        </Nums>
      </Secao>
      <Secao titulo="Partidas">
        <ul className="pubg-partidas">
          {partidas.slice(0, MAIS_CARTOES).map((partida) => (
            <CartaoPartidaPubg key={partida.id} partida={partida} />
          ))}
        </ul>
      </Secao>
    </>
  )
}

/** The user's PUBG account: the season's rank and the last two weeks. */
export default function PartidaPubg() {
  const { carregando, dado, falha, recarregar } = useMinhas()
  const conta = dado?.pubg
  const ligado = dado?.ligados?.pubg
  return (
    <Tela legenda="API oficial do PUBG">
      {carregando && <Carregando />}
      {falha && (dado ? <Alerta>{falha}</Alerta> : <Falha texto={falha} onTentar={recarregar} />)}
      {dado && !ligado && <Recado>O PUBG ainda não está ligado neste servidor.</Recado>}
      {ligado && !conta?.verificado && <Convite conta={conta} />}
      {conta?.verificado && (
        <>
          <Ranque conta={conta} />
          <Partidas partidas={conta.partidas} />
        </>
      )}
    </Tela>
  )
}
