/*
 * Opens a dialog in each of its sizes and a confirmation that fails. `tamanho` and `pergunta` are
 * separate states, so the question can be asked from the page or from inside the open dialog,
 * which stays open beneath it.
 */
import { useState } from 'react'
import { Botao } from '../../../renderer/src/components/base/controles/Botao.tsx'
import { Campo } from '../../../renderer/src/components/base/controles/Campo.tsx'
import { CommunityDialog } from '../../../renderer/src/components/base/dialogos/CommunityDialog.tsx'
import { Confirmar } from '../../../renderer/src/components/base/dialogos/Confirmar.tsx'

export const titulo = 'Diálogos'

/**
 * Each entry holds the props to spread on CommunityDialog, with none for the normal size. The keys
 * serve as button labels and as the state's type, so a new size needs only a line here.
 */
const TAMANHOS = { normal: {}, largo: { wide: true }, 'extra largo': { extraLargo: true } }

const esperar = (ms: number) => new Promise((pronto) => setTimeout(pronto, ms))

export default function Dialogos() {
  // Undefined means closed; any other value picks the props from TAMANHOS.
  const [tamanho, setTamanho] = useState<keyof typeof TAMANHOS>()
  const [pergunta, setPergunta] = useState(false)

  async function excluir() {
    // The wait gives 900 ms in which to see the confirmation pending. The promise then rejects, so
    // that `Confirmar` has a failure to deal with on every try.
    await esperar(900)
    throw new Error('O servidor não respondeu.')
  }

  // `Object.keys` is typed as returning plain strings, so the cast is needed to give `setTamanho`
  // a key of TAMANHOS.
  return (
    <div className="fila">
      {(Object.keys(TAMANHOS) as (keyof typeof TAMANHOS)[]).map((nome) => (
        <Botao key={nome} onClick={() => setTamanho(nome)}>
          Diálogo {nome}
        </Botao>
      ))}
      <Botao estilo="perigo" onClick={() => setPergunta(true)}>
        Pergunta
      </Botao>
      {tamanho && (
        <CommunityDialog title="Editar canal" busy={false} onClose={() => setTamanho(undefined)} {...TAMANHOS[tamanho]}>
          <Campo rotulo="Nome do canal" dica="Até 32 letras.">
            {(ligacao) => <input {...ligacao} defaultValue="geral" />}
          </Campo>
          <div className="acoes">
            <Botao estilo="nu" onClick={() => setPergunta(true)}>
              Excluir canal
            </Botao>
            <Botao estilo="cheio" onClick={() => setTamanho(undefined)}>
              Salvar
            </Botao>
          </div>
        </CommunityDialog>
      )}
      {pergunta && (
        <Confirmar
          titulo="Excluir o canal?"
          texto="As mensagens vão junto, e não dá para desfazer."
          acao="Excluir"
          onConfirmar={excluir}
          onFechar={() => setPergunta(false)}
        />
      )}
    </div>
  )
}
