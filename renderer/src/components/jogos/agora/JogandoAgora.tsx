import { nomeDoJogoSquad } from '#comum/squad.ts'
import type { SquadDeAlguem } from '#comum/tipos/pessoa.ts'
import { horaDoServico } from '../../../lib/estado/horaDoServico.ts'
import { quadroDe } from '../../../lib/jogos/agora/quadro.ts'
import { emLinha } from '../../../lib/jogos/formato.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { useNoTempo } from '../../../lib/pagina/useNoTempo.ts'
import { useMembrosDoServidor } from '../../../lib/presenca/useMembrosDoServidor.ts'
import { RobloxEntrar } from '../../perfil/jogos/RobloxEntrar.tsx'
import { Cabeca, Selo } from '../Cabeca.tsx'
import { Pessoa, Recado, Secao } from '../kit.tsx'
import { Tela } from '../Tela.tsx'
import './JogandoAgora.css'

const Procura = ({ squad: { jogo, nome, recado } }: { squad: SquadDeAlguem }) => (
  <p className="agora-squad">
    <b>{nome || nomeDoJogoSquad(jogo)}</b> {recado && `“${recado}”`}
  </p>
)

/** Who of the open server plays what, and who looks for company. */
export default function JogandoAgora() {
  const membros = useMembrosDoServidor((m) => m.membrosDaTela)
  // An offer ends with time alone, while the list stays the same.
  useNoTempo(() => quadroDe(membros, horaDoServico()).procurando.length)
  const { procurando, jogando, grupos } = quadroDe(membros, horaDoServico())
  const resumo = jogando
    ? `${plural(jogando, 'pessoa', 'pessoas')} em ${plural(grupos.length, 'jogo', 'jogos')}`
    : 'Ninguém jogando agora'

  return (
    <Tela legenda="quem da galera está jogando agora">
      <Cabeca
        tom="igual"
        figura={
          <Selo>
            <small>Agora</small>
            <b>{jogando}</b>
          </Selo>
        }
        titulo="Jogando agora"
        linha={emLinha(resumo, procurando.length > 0 && `${procurando.length} procurando squad`)}
      />
      <Secao titulo="Procurando squad">
        {procurando.length ? (
          <ul className="agora-pessoas">
            {procurando.map((m) => (
              <Pessoa key={m.name} m={m} destaque>
                {m.squad && <Procura squad={m.squad} />}
              </Pessoa>
            ))}
          </ul>
        ) : (
          <Recado>
            Ninguém agora. Para avisar que você quer jogar, clique na sua foto (embaixo, à esquerda) → Procurando squad.
          </Recado>
        )}
      </Secao>
      {grupos.map(({ id, nome, sigla, pessoas }) => (
        <section key={id} className="agora-jogo" aria-label={nome}>
          <h3>
            <i aria-hidden="true">{sigla}</i>
            {nome} <small>{pessoas.length}</small>
          </h3>
          <ul className="agora-pessoas">
            {pessoas.map((m) => (
              <Pessoa key={m.name} m={m}>
                <RobloxEntrar roblox={m.roblox} eu={m.me} compacto />
              </Pessoa>
            ))}
          </ul>
        </section>
      ))}
    </Tela>
  )
}
