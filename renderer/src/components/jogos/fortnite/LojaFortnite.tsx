import { useState } from 'react'
import { API_DO_FORTNITE } from '#comum/enderecos.ts'
import type { Colecao } from '#comum/tipos/fortnite.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { emLinha } from '../../../lib/jogos/formato.ts'
import { diaDaLoja, totalDeItens } from '../../../lib/jogos/fortnite/loja.ts'
import { useMinhas } from '../../../lib/jogos/useMinhas.ts'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { Carregando, Falha } from '../../base/estados/Estado.tsx'
import { Recado, Vincular } from '../kit.tsx'
import { Tela } from '../Tela.tsx'
import { ItemDaLoja } from './ItemDaLoja.tsx'
import { PerfilFortnite } from './PerfilFortnite.tsx'
import { SeletorColecao } from './SeletorColecao.tsx'
import './LojaFortnite.css'

function Conta() {
  const { dado } = useMinhas()
  if (dado?.fortnite?.verificado) return <PerfilFortnite conta={dado.fortnite} />
  if (!dado?.ligados?.epic) return null
  return (
    <Vincular
      conta="epic"
      titulo="Entre com a sua conta Epic"
      texto="Com o login da Epic, as suas vitórias, o K/D e o nível do passe aparecem aqui e no seu cartão. O login prova que a conta é sua."
      botao="Entrar com a Epic"
    />
  )
}

const Vitrine = ({ colecao: { nome, itens } }: { colecao: Colecao }) => (
  <section className="fn-loja-colecao">
    <h4>
      {nome} <small>{itens.length}</small>
    </h4>
    <ul>
      {itens.map((item, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: names repeat, and the list never changes
        <ItemDaLoja key={i} item={item} />
      ))}
    </ul>
  </section>
)

function Colecoes({ secoes }: { secoes: Colecao[] }) {
  const [filtro, setFiltro] = useState<string | null>(null)
  if (!secoes.length) return <Recado>A loja está vazia agora.</Recado>
  return (
    <>
      {secoes.length > 1 && <SeletorColecao secoes={secoes} valor={filtro} onEscolher={setFiltro} />}
      {secoes.map(
        // biome-ignore lint/suspicious/noArrayIndexKey: names repeat, and the list never changes
        (colecao, i) => (filtro === null || colecao.nome === filtro) && <Vitrine key={i} colecao={colecao} />,
      )}
    </>
  )
}

function Loja() {
  const { carregando, dado: loja, falha, recarregar } = useCarga(useApi().lojaFortnite)
  return (
    <>
      <header className="fn-loja-cabeca">
        <h3>Loja de hoje</h3>
        {loja && <p>{emLinha(diaDaLoja(loja.data), `${totalDeItens(loja.secoes)} itens · troca às 21h`)}</p>}
      </header>
      {carregando && <Carregando texto="Abrindo a loja…" />}
      {falha && <Falha texto={falha} onTentar={recarregar} />}
      {loja && <Colecoes secoes={loja.secoes} />}
    </>
  )
}

/** The user's Fortnite numbers and the day's item shop; neither waits for the other. */
export default function LojaFortnite() {
  return (
    <Tela legenda={`loja pela ${new URL(API_DO_FORTNITE).host}`}>
      <Conta />
      <Loja />
    </Tela>
  )
}
