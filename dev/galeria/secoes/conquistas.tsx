/*
 * Builds sample achievements, shows them as tags in two sizes, and plays the unlock scene for the
 * one whose button is clicked. `emCena` carries that achievement from the button to the scene, and
 * leaving the scene clears it.
 */
import { useState } from 'react'
import { type Conquista, RARIDADES } from '#comum/tipos/conquistas.ts'
import { Botao } from '../../../renderer/src/components/base/controles/Botao.tsx'
import { DesbloqueioConquista } from '../../../renderer/src/components/conquistas/cinema/DesbloqueioConquista.tsx'
import { Tag } from '../../../renderer/src/components/conquistas/tag/Tag.tsx'
import { nomeDaRaridade } from '../../../renderer/src/lib/conquistas/textos.ts'

export const titulo = 'Conquistas'

/**
 * The name doubles as id, and ids become React keys, so names must differ across both lists below.
 * The progress agrees with itself: 12 of 50 hours is 0.24.
 */
const amostra = (nome: string, raridade: string, animacao?: string): Conquista => ({
  id: nome,
  nome,
  raridade,
  animacao,
  jogo: 'murel',
  descricao: 'O último a sair da call apaga a luz.',
  porcento: 3.4,
  quantos: 12,
  progresso: { pct: 0.24, partes: [{ chave: 'murel', atual: 12, alvo: 50, unidade: 'h', rotulo: 'no Murel' }] },
})

/**
 * One sample for each rarity, in the order of RARIDADES. Only 'unbound' gets an animation.
 */
const ESCADA = RARIDADES.map((raridade) =>
  amostra(nomeDaRaridade(raridade), raridade, raridade === 'unbound' ? 'murel_unbound' : undefined),
)

/**
 * Maps an animation's id to the name shown, all of them 'beyond'. The unlock scene also receives
 * this list as `beyonds`.
 */
const DESENHOS = Object.entries({
  cs_beyond_smoke: 'Além da Fumaça',
  lol_beyond_rift: 'Além da Fenda',
  gc_beyond_club: 'Maior que a Lobby',
  fc_beyond_ten: 'Depois do Dez',
  val_beyond_protocol: 'Protocolo Rompido',
  murel_beyond: 'Luz do Vitral',
}).map(([animacao, nome]) => amostra(nome, 'beyond', animacao))

const TODAS = [...ESCADA, ...DESENHOS]

export default function Conquistas() {
  // Undefined means that no scene is playing.
  const [emCena, setEmCena] = useState<Conquista>()
  const fechar = () => setEmCena(undefined)
  // The two rows of small tags are keyed by their length, so ESCADA and DESENHOS must not grow
  // equally long. The scene gets `fechar` for both of its callbacks, so highlighting an
  // achievement ends it just as closing does.
  return (
    <>
      {[ESCADA, DESENHOS].map((fila) => (
        <div key={fila.length} className="fila">
          {fila.map((c) => (
            <Tag key={c.id} c={c} />
          ))}
        </div>
      ))}
      <div className="fila">
        {TODAS.map((c) => (
          <Tag key={c.id} c={c} tamanho="grande" comDica={false} />
        ))}
      </div>
      <div className="fila">
        {TODAS.map((c) => (
          <Botao key={c.id} tamanho="pequeno" onClick={() => setEmCena(c)}>
            Desbloquear {c.nome}
          </Botao>
        ))}
      </div>
      {emCena && <DesbloqueioConquista c={emCena} beyonds={DESENHOS} onDestacar={fechar} onFechar={fechar} />}
    </>
  )
}
