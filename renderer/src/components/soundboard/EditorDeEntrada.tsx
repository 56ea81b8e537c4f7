import { useSonsDeEntrada } from '../../lib/soundboard/acesso.ts'
import type { Editor } from '../../lib/soundboard/useEditorDeEntrada.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { IconChevron } from '../icons/index.ts'

function Pessoa({ editor: { pessoa, saving, escolher } }: { editor: Editor }) {
  const members = useSonsDeEntrada((s) => s.members)
  return (
    <label>
      Pessoa
      <select
        aria-label="Pessoa para som de entrada"
        disabled={saving}
        value={pessoa}
        onChange={(e) => escolher(e.target.value)}
      >
        <option value="">Escolha uma pessoa</option>
        {members.map(({ name, exibicao }) => (
          <option key={name} value={name}>
            {exibicao || name}
          </option>
        ))}
      </select>
    </label>
  )
}

function SomAtual({ editor: { loading, sound, podeSalvar, saveEntry } }: { editor: Editor }) {
  if (loading) return <p>Carregando som atual…</p>
  return (
    <>
      <p>
        Som atual: <strong>{sound?.name ?? 'Padrão do Murel'}</strong>
      </p>
      {sound && (
        <Botao tamanho="pequeno" disabled={!podeSalvar} onClick={() => saveEntry(null)}>
          Restaurar padrão
        </Botao>
      )}
    </>
  )
}

/** Where an administrator picks whose entry sound the tiles below will set. */
export function EditorDeEntrada({ editor }: { editor: Editor }) {
  const { aberto, pessoa, salvo, erroAoSalvar, erroAoCarregar } = editor
  return (
    <section className="efeitos-entrada">
      <button type="button" aria-expanded={aberto} onClick={editor.alternar}>
        Definir sons de entrada
        <IconChevron size={14} />
      </button>
      {aberto && (
        <div className="efeitos-entrada-corpo">
          <Pessoa editor={editor} />
          {pessoa && !erroAoCarregar && <SomAtual editor={editor} />}
          <small>
            Selecione a pessoa e use “Definir entrada” em um efeito abaixo. Toca por até 8 segundos ao entrar na
            chamada.
          </small>
          {salvo && <p role="status">{salvo}</p>}
          {erroAoSalvar && <Alerta aVista>{erroAoSalvar}</Alerta>}
          {erroAoCarregar && (
            <Alerta>
              <span>{erroAoCarregar}</span>
              <Botao tamanho="pequeno" onClick={editor.recarregar}>
                Recarregar som atual
              </Botao>
            </Alerta>
          )}
        </div>
      )}
    </section>
  )
}
