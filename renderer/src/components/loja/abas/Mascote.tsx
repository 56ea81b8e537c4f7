/*
 * Shows the server's mascot: its AI reply balance when that is active, the phases it grows through
 * and the shelf of mascot items. The balance comes from the context, the phases from a constant
 * list.
 */
import { FASES_DO_MASCOTE } from '../../../lib/loja/ofertas.ts'
import { useLoja } from '../../../lib/loja/useLoja.ts'
import { Gato, Quadro, Secao } from '../pecas/blocos.tsx'
import { Prateleira } from '../pecas/Prateleira.tsx'
import './Mascote.css'

/**
 * Each portrait's size follows its place in the list: 58 px for the first, 70 for the second, 82
 * for the third. Reordering the phases therefore changes their sizes.
 */
const FILHOTE_PX = 58
const CRESCE_PX = 12

export function Mascote() {
  // With no server or no AI data this is undefined and the balance box is left out. A missing
  // count is shown as 0.
  const ia = useLoja().estado.servidor?.mascoteIa
  return (
    <>
      {ia?.ativa && (
        <Quadro
          rotulo="Mascote com IA ativa neste servidor"
          titulo={`${ia.respostasRestantes ?? 0} respostas disponíveis`}
        >
          <p className="loja-nota">
            A turma pode continuar conversando com o mascote; qualquer membro pode dar um Petisco da Turma para somar
            +300 respostas.
          </p>
        </Quadro>
      )}
      <Secao
        titulo="O mascote cresce com o servidor"
        nota="É grátis e todo servidor tem o seu. Conversa, call e evento dão experiência; ninguém compra nível."
      >
        <ol className="loja-fases">
          {FASES_DO_MASCOTE.map(({ id, nome, desde, gato, texto }, i) => (
            <li key={id} className="loja-cartao" data-fase={id}>
              <span className="loja-fases-retrato">
                <Gato gato={gato} fase={id} lado={FILHOTE_PX + CRESCE_PX * i} />
              </span>
              <h3>{nome}</h3>
              <span className="loja-marca">nível {desde}+</span>
              <p className="loja-nota">{texto}</p>
            </li>
          ))}
        </ol>
      </Secao>
      <Prateleira id="mascote" />
    </>
  )
}
