import { use, useRef } from 'react'
import type { Servidor } from '#comum/tipos/servidores.ts'
import { type Editor, useEditorDoMascote } from '../../../lib/mascote/useEditorDoMascote.ts'
import { FecharDialogo } from '../../../lib/pagina/fecharDialogo.ts'
import { useFocoNoPasso } from '../../../lib/pagina/foco.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { Carregando, Falha } from '../../base/estados/Estado.tsx'
import { Desfecho } from '../../servidores/gestao/Desfecho.tsx'
import { Avisos } from './Avisos.tsx'
import { Apresentacao, Jeito } from './Jeito.tsx'
import { BoasVindas, Respostas } from './NoChat.tsx'
import '../../servidores/gestao/gestao.css'
import './MascoteDialog.css'

function Formulario({ editor }: { editor: Editor }) {
  const { existe, ocupado, erro, sucesso, ouvindo, salvar, remover } = editor
  const caixa = useRef<HTMLFieldSetElement>(null)
  useFocoNoPasso(caixa, 'mascote', ocupado || ouvindo !== null)
  return (
    // All of it waits for a save, whose answer replaces the record.
    <fieldset ref={caixa} className="gestao mascote" disabled={ocupado}>
      <Apresentacao {...editor} />
      <Jeito {...editor} />
      <BoasVindas {...editor} />
      <Respostas {...editor} />
      <Avisos {...editor} />
      <p className="mascote-recado">
        <b>Quer que ele converse de verdade?</b> O Mascote com IA entende perguntas em português, responde sobre o
        servidor e ajuda a moderar. Em breve na Loja.
      </p>
      <footer className="modal-pe">
        <Desfecho aviso={sucesso} erro={erro} />
        <div className="acoes">
          {existe && (
            <Botao estilo="nu" className="gestao-excluir" onClick={remover}>
              Remover mascote
            </Botao>
          )}
          <Botao onClick={use(FecharDialogo)}>Fechar</Botao>
          <Botao estilo="cheio" onClick={salvar}>
            {ocupado ? 'Salvando…' : existe ? 'Salvar' : 'Criar mascote'}
          </Botao>
        </div>
      </footer>
    </fieldset>
  )
}

/** Where a server gets its cat, teaches it and sends it away. */
export default function MascoteDialog({ servidor, onFechar }: { servidor: Servidor; onFechar: () => void }) {
  const { editor, falha, recarregar, ocupado } = useEditorDoMascote(servidor.id, onFechar)
  return (
    <CommunityDialog
      title="Mascote do servidor"
      wide
      busy={ocupado}
      porSalvar={editor?.mudado ?? false}
      onClose={onFechar}
    >
      {editor ? (
        <Formulario editor={editor} />
      ) : falha ? (
        <Falha texto={falha} onTentar={recarregar} />
      ) : (
        <Carregando texto="Carregando o mascote…" />
      )}
    </CommunityDialog>
  )
}
