import type { DadosDeAtividade, Sugerido } from '#comum/tipos/atividade.ts'
import { dataPorExtenso, generosDe, lojaSteam, preco } from '../../../lib/perfil/atividade/textos.ts'
import { Bloco, Capa, NaSteam, Nota } from './pecas.tsx'
import './ParaJogar.css'

interface PropsDoJogo {
  jogo: Sugerido
  origem: 'biblioteca' | 'loja'
  tamanho: 'grande' | 'pequeno'
}

const Jogo = ({ jogo, origem, tamanho }: PropsDoJogo) => (
  <NaSteam
    appid={jogo.appid}
    className="atv-jogo atv-dica"
    data-tamanho={tamanho}
    title={tamanho === 'grande' ? 'Abrir na Steam' : 'Ver na loja da Steam'}
  >
    <Capa src={jogo.capa} />
    <div>
      <em>{origem === 'biblioteca' ? 'Você tem e nunca jogou' : 'Fora da sua biblioteca'}</em>
      <strong>{jogo.nome}</strong>
      {origem === 'biblioteca' ? <small>{generosDe(jogo)}</small> : <b>{preco(jogo)}</b>}
    </div>
    {tamanho === 'grande' && lojaSteam(jogo.appid) && <i aria-hidden="true">↗</i>}
  </NaSteam>
)

const Largado = ({ jogo, dias }: NonNullable<DadosDeAtividade['largado']>) => (
  <div className="atv-jogo atv-dica">
    <p>
      <b>{dias}</b> dias
    </p>
    <div>
      <em>Faz tempo</em>
      <strong>{jogo}</strong>
      <small>Você não abre há {dias} dias. Que tal hoje?</small>
    </div>
  </div>
)

function semSugestao({ vinculada, privado }: DadosDeAtividade['steam']): string {
  if (!vinculada) {
    return 'Vincule a Steam (Configurações → Segurança) e todo dia aparece um jogo da sua biblioteca e um de fora dela, no gênero que você joga.'
  }
  return privado
    ? 'Com o perfil da Steam privado não dá para sugerir. Editar perfil → Privacidade → Detalhes do jogo: Público.'
    : 'Não achei nada para sugerir hoje. Volte amanhã.'
}

export function ParaJogar({ d: { dia, sugestao, largado, steam } }: { d: DadosDeAtividade }) {
  const { daBiblioteca, deFora, genero, generos = [] } = sugestao ?? {}
  return (
    <Bloco titulo="Para jogar hoje" nota="AMANHÃ TEM OUTRA">
      {genero && (
        <p className="atv-dica-genero">
          {dataPorExtenso(dia)}: o gênero do dia é <b>{genero}</b>
          {generos.length > 1 ? `, um dos ${generos.length} que você mais joga.` : ', o que você mais joga.'}
        </p>
      )}
      {daBiblioteca || deFora || largado ? (
        <div className="atv-jogos">
          {daBiblioteca && <Jogo jogo={daBiblioteca} origem="biblioteca" tamanho="grande" />}
          {deFora && <Jogo jogo={deFora} origem="loja" tamanho={daBiblioteca ? 'pequeno' : 'grande'} />}
          {largado && <Largado {...largado} />}
        </div>
      ) : (
        <Nota>{semSugestao(steam)}</Nota>
      )}
    </Bloco>
  )
}
