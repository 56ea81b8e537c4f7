import { preencher } from '#comum/mascote/palavras.ts'
import { LIMITES } from '#comum/mascote/registro.ts'
import { VAZIO } from '../../../lib/mascote/rascunho.ts'
import type { Editor } from '../../../lib/mascote/useEditorDoMascote.ts'
import { useCommunity } from '../../../lib/servidores/useCommunity.ts'
import { useServidorAberto } from '../../../lib/servidores/useServidores.ts'
import { Campo } from '../../base/controles/Campo.tsx'
import { Linhas } from './Linhas.tsx'

const EXEMPLO = { nome: 'Ana', servidor: 'Tolva', membros: 42 }

function Canal({ canal, onMudar }: { canal: string | null; onMudar: (canal: string | null) => void }) {
  const canais = useCommunity((c) => c.text)
  const nomesDeCanal = useCommunity((c) => c.textNames)
  return (
    <Campo rotulo="Canal">
      {(ligacao) => (
        <select {...ligacao} value={canal ?? ''} onChange={(e) => onMudar(e.target.value || null)}>
          <option value="">O primeiro canal de texto</option>
          {canais.map((id) => (
            <option key={id} value={id}>
              #{nomesDeCanal[id] ?? id}
            </option>
          ))}
        </select>
      )}
    </Campo>
  )
}

export function BoasVindas({ mascote: { boasVindas }, mudar }: Editor) {
  const servidor = useServidorAberto((s) => s.servidorAberto?.nome ?? EXEMPLO.servidor)
  const { ligada, texto, canal } = boasVindas
  const ajustar = (mudanca: Partial<typeof boasVindas>) => mudar({ boasVindas: { ...boasVindas, ...mudanca } })
  return (
    <section className="mascote-secao">
      <h3>Boas-vindas</h3>
      <label className="mascote-chave">
        <input type="checkbox" checked={ligada} onChange={(e) => ajustar({ ligada: e.target.checked })} />
        Dar boas-vindas a quem entra
      </label>
      {ligada && (
        <>
          <textarea
            aria-label="Texto das boas-vindas"
            rows={2}
            maxLength={LIMITES.boasVindas}
            value={texto}
            onChange={(e) => ajustar({ texto: e.target.value })}
          />
          <p className="gestao-nota">
            {'Use {nome}, {servidor} e {membros}. Prévia: '}
            <i>{preencher(texto, { ...EXEMPLO, servidor })}</i>
          </p>
          <Canal canal={canal} onMudar={(canal) => ajustar({ canal })} />
        </>
      )}
    </section>
  )
}

export function Respostas({ mascote: { respostas }, mudar }: Editor) {
  return (
    <section className="mascote-secao">
      <h3>O que ele sabe responder</h3>
      <p className="gestao-nota">
        Responde quando alguém digita !palavra ou marca o mascote e cita a palavra. !ajuda lista tudo.
      </p>
      <Linhas
        linhas={respostas}
        vazia={VAZIO}
        limite={LIMITES.respostas}
        nova="+ Nova resposta"
        remover="Remover resposta"
        onMudar={(respostas) => mudar({ respostas })}
      >
        {({ gatilho, resposta }, ajustar, i) => (
          <>
            <span className="mascote-gatilho">
              <b aria-hidden="true">!</b>
              <input
                aria-label={`Palavra-chave ${i + 1}`}
                maxLength={LIMITES.gatilho}
                placeholder="regras"
                spellCheck={false}
                value={gatilho}
                onChange={(e) => ajustar({ gatilho: e.target.value })}
              />
            </span>
            <textarea
              aria-label={`Resposta ${i + 1}`}
              rows={1}
              maxLength={LIMITES.resposta}
              placeholder="O que ele responde"
              value={resposta}
              onChange={(e) => ajustar({ resposta: e.target.value })}
            />
          </>
        )}
      </Linhas>
    </section>
  )
}
