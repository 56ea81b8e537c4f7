import { preencher, varsDoAviso } from '#comum/mascote/palavras.ts'
import { type AvisosDeVoz, LIMITES } from '#comum/mascote/registro.ts'
import { VOZES } from '#comum/mascote/vozes.ts'
import { horaDoServico } from '../../../lib/estado/horaDoServico.ts'
import { AVISO_VAZIO } from '../../../lib/mascote/rascunho.ts'
import type { Editor } from '../../../lib/mascote/useEditorDoMascote.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Escolha } from './Escolha.tsx'
import { Linhas } from './Linhas.tsx'

const AMOSTRAS_DE_VOZ = Object.entries(VOZES).map(([id, { nome, resumo }]) => ({
  id,
  nome,
  amostra: (
    <span>
      <b>{nome}</b>
      <small>{resumo}</small>
    </span>
  ),
}))

/** What the pet says in calls, when, and in which voice. */
export function Avisos({ mascote: { avisosDeVoz }, vozGravada, ouvindo, mudar, ouvir }: Editor) {
  const { ligado, voz, lista } = avisosDeVoz
  const ajustar = (mudanca: Partial<AvisosDeVoz>) => mudar({ avisosDeVoz: { ...avisosDeVoz, ...mudanca } })
  return (
    <section className="mascote-secao">
      <h3>Avisos na call</h3>
      <label className="mascote-chave">
        <input type="checkbox" checked={ligado} onChange={(e) => ajustar({ ligado: e.target.checked })} />
        Falar com quem está na call nesses horários
      </label>
      {ligado && (
        <>
          <p className="gestao-nota">
            Hora de Brasília, todo dia. Ele fala baixinho, no volume dos efeitos de cada um.{' '}
            {'Use {nomes} (quem está na call), {dia} e {hora}.'}
          </p>
          {vozGravada ? (
            <p className="mascote-recado">
              Aqui ele fala com a voz gravada do Murel. Se o áudio não carregar para alguém, essa pessoa ouve a voz do
              Windows.
            </p>
          ) : (
            <Escolha
              rotulo="Voz do mascote"
              tipo="voz"
              opcoes={AMOSTRAS_DE_VOZ}
              valor={voz}
              onMudar={(voz) => ajustar({ voz })}
            />
          )}
          <Linhas
            linhas={lista}
            vazia={AVISO_VAZIO}
            limite={LIMITES.avisos}
            nova="+ Novo aviso"
            remover="Remover aviso"
            onMudar={(lista) => ajustar({ lista })}
          >
            {(aviso, escrever, i) => (
              <>
                <input
                  type="time"
                  aria-label={`Horário do aviso ${i + 1}`}
                  value={aviso.hora}
                  onChange={(e) => escrever({ hora: e.target.value })}
                />
                <textarea
                  aria-label={`Texto do aviso ${i + 1}`}
                  rows={1}
                  maxLength={LIMITES.aviso}
                  placeholder="O que ele fala"
                  value={aviso.texto}
                  onChange={(e) => escrever({ texto: e.target.value })}
                />
                <Botao
                  className="mascote-ouvir"
                  title={preencher(aviso.texto, varsDoAviso(aviso.hora, [], horaDoServico()))}
                  disabled={!aviso.texto.trim() || ouvindo !== null}
                  onClick={() => ouvir(aviso, i)}
                >
                  {ouvindo === i ? '…' : 'Ouvir'}
                </Botao>
              </>
            )}
          </Linhas>
        </>
      )}
    </section>
  )
}
