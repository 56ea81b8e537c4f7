import type { ReactNode } from 'react'
import { decimal } from '#comum/numeros.ts'
import type { RegistroRobrun } from '#comum/robrun/contadores.ts'
import { contado, moeda } from '#comum/robrun/formato.ts'
import { num } from '../../../lib/jogos/formato.ts'
import { Selo } from '../Cabeca.tsx'
import { Num, Nums, Secao } from '../kit.tsx'

interface Props {
  dados: RegistroRobrun
}

function horasDe({ steam, horasMurel = 0 }: RegistroRobrun): string {
  const naSteam =
    typeof steam?.horasSteam === 'number'
      ? `${decimal(steam.horasSteam)} h registradas na Steam`
      : 'Horas na Steam aparecem com o perfil público'
  const recentes = steam?.horasRecentes ? ` (${decimal(steam.horasRecentes)} h nas últimas 2 semanas)` : ''
  return naSteam + recentes + (horasMurel > 0 ? ` · ${decimal(horasMurel)} h jogadas com o Murel` : '')
}

/** Its dot stays with what came before, so that no line begins with one. */
const Aparte = ({ children }: { children: ReactNode }) => (
  <>
    &nbsp;· <span>{children}</span>
  </>
)

export function Cofre({ dados }: Props) {
  const { dinheiro, saques, apelido, onlineNaSteam, maiorSaque = 0, mediaPorSaque = 0 } = dados
  return (
    <header className="kit-cartao cabeca-de-jogo robrun-cofre" data-tom="bom">
      <Selo>
        <b>Cofre</b>
        <small>{contado(saques, 'saque')}</small>
      </Selo>
      <div>
        <div className="robrun-linha">
          <h2>{moeda(dinheiro)}</h2>
          {typeof onlineNaSteam === 'number' && (
            <span className="robrun-ficha">
              <i className="robrun-ponto" data-aceso />
              {num(onlineNaSteam)} jogando na Steam agora
            </span>
          )}
        </div>
        <p>
          Dinheiro total já feito por <b>{apelido}</b>
          {maiorSaque > 0 && <Aparte>Maior saque: {moeda(maiorSaque)}</Aparte>}
          {mediaPorSaque > 0 && <Aparte>Média: {moeda(mediaPorSaque)}/saque</Aparte>}
        </p>
        <small>{horasDe(dados)}</small>
      </div>
    </header>
  )
}

export function Estatisticas({ dados }: Props) {
  const { dinheiro, maiorSaque = 0, kills, kd, mortes, partidas, saques, taxaExtracao, mediaPorSaque } = dados
  const horasSteam = dados.steam?.horasSteam
  return (
    <Secao titulo="Suas estatísticas no ROB RUN">
      <div className="robrun-numeros">
        <Nums>
          <Num
            rotulo="Dinheiro já feito"
            valor={moeda(dinheiro)}
            detalhe={maiorSaque > 0 ? `recorde ${moeda(maiorSaque)}` : 'acumulado'}
            tom="melhor"
          />
          <Num rotulo="Kills" valor={num(kills)} detalhe={`K/D ${decimal(kd)}`} />
          <Num rotulo="Mortes" valor={num(mortes)} detalhe={contado(partidas, 'partida')} />
          <Num rotulo="Saques concluídos" valor={num(saques)} detalhe={`${decimal(taxaExtracao)}% de extração`} />
          <Num rotulo="Média por saque" valor={moeda(mediaPorSaque)} detalhe="por extração" />
          <Num
            rotulo="Tempo jogado"
            valor={`${decimal(horasSteam ?? dados.horasMurel)} h`}
            detalhe={typeof horasSteam === 'number' ? 'registrado na Steam' : 'registrado no Murel'}
          />
        </Nums>
      </div>
    </Secao>
  )
}
