import { IMAGENS_DA_STEAM } from '#comum/enderecos.ts'
import type { DadosDeAtividade } from '#comum/tipos/atividade.ts'
import { num } from '../../../lib/jogos/formato.ts'
import { quando } from '../../../lib/perfil/atividade/textos.ts'
import { Bloco, Capa, NaSteam, Nota, Postos } from './pecas.tsx'

const MAIS_RECENTES = 4
const MAIS_JOGADOS = 6

const Recente = ({ appid, nome, horasNaSemana, horas }: DadosDeAtividade['steam']['recentes'][number]) => (
  <NaSteam appid={appid} className="atv-jogo" title={`${nome} na Steam`}>
    <Capa src={appid ? `${IMAGENS_DA_STEAM}/steam/apps/${appid}/header.jpg` : undefined} />
    <div>
      <strong>{nome}</strong>
      <span>
        {num(horasNaSemana)}h <small>de {num(horas)}h no total</small>
      </span>
    </div>
  </NaSteam>
)

export function Biblioteca({ d: { steam, gosto } }: { d: DadosDeAtividade }) {
  const { vinculada, privado, recentes, topo } = steam
  if (!vinculada) {
    return (
      <Nota>
        Sem Steam vinculada. Configurações → Segurança, e a sua biblioteca, as horas e o seu gosto aparecem aqui.
      </Nota>
    )
  }
  if (privado) {
    return (
      <Nota>
        Seu perfil da Steam está privado, então ela não conta as suas horas. Editar perfil → Privacidade → Detalhes do
        jogo: Público.
      </Nota>
    )
  }
  if (!recentes.length && !gosto.length && !topo.length) {
    return <Nota>A Steam ainda não devolveu nada da sua biblioteca. Tente de novo mais tarde.</Nota>
  }
  const generos = gosto.map(({ genero, horas }) => ({ nome: genero, valor: horas, texto: `${num(horas)}h` }))
  const jogados = topo.slice(0, MAIS_JOGADOS).map(({ nome, horas, icone, ultimaVez }) => ({
    nome,
    valor: horas,
    texto: `${num(horas)}h`,
    detalhe: ultimaVez ? quando(ultimaVez) : '',
    figura: <Capa src={icone} />,
  }))
  return (
    <>
      {recentes.length > 0 && (
        <Bloco titulo="Duas últimas semanas">
          <div className="atv-jogos">
            {recentes.slice(0, MAIS_RECENTES).map((jogo) => (
              <Recente key={jogo.appid ?? jogo.nome} {...jogo} />
            ))}
          </div>
        </Bloco>
      )}
      {generos.length > 0 && (
        <Bloco titulo="O que você mais joga" nota="POR GÊNERO">
          <Postos postos={generos} />
        </Bloco>
      )}
      {jogados.length > 0 && (
        <Bloco titulo="Mais jogados de todos os tempos">
          <Postos postos={jogados} />
        </Bloco>
      )}
    </>
  )
}
