import { useState } from 'react'
import type { Servidor } from '#comum/tipos/servidores.ts'
import { ouAchar } from '../../../lib/api/ouAchar.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useStepUp } from '../../../lib/pagina/useStepUp.ts'
import { useServidores } from '../../../lib/servidores/useServidores.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CampoDeTexto } from '../../base/controles/Campo.tsx'
import { CampoDoAutenticador } from '../../base/controles/CampoDoAutenticador.tsx'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { Formulario } from '../../base/dialogos/Formulario.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { deixarParaTras } from './sair.ts'

/** A member leaves a server; its owner can only delete it. */
export default function SairServidorDialog({ servidor, onFechar }: { servidor: Servidor; onFechar: () => void }) {
  const { id, nome, souDono } = servidor
  const escopo = useEscopo()
  const { ocupado, erro, fazer } = useOperacao()
  const stepUp = useStepUp('Confirme o código do autenticador para excluir.')
  const [digitado, setDigitado] = useState('')
  const acao = souDono ? 'Excluir servidor' : 'Sair do servidor'

  async function sair() {
    await ouAchar(
      () =>
        souDono
          ? stepUp.confirmado(() => escopo.api.excluirServidor(id, digitado.trim()))
          : escopo.api.sairServidor(id),
      async () => (await escopo.ler(useServidores).recarregar())?.every((servidor) => servidor.id !== id),
    )
    onFechar()
    await deixarParaTras(escopo, id)
  }
  const enviar = () => fazer(() => escopo.ler(useServidores).deixar(id, sair))

  return (
    <CommunityDialog title={souDono ? 'Excluir servidor?' : 'Sair do servidor?'} busy={ocupado} onClose={onFechar}>
      <Formulario ocupado={ocupado} onEnviar={enviar}>
        {souDono ? (
          <>
            <p>
              Excluir <strong>{nome}</strong> tira o servidor de todo mundo, encerra as chamadas e invalida os convites.
              Não dá para desfazer.
            </p>
            <CampoDeTexto
              rotulo={`Digite ${nome} para confirmar`}
              data-initial-focus
              autoComplete="off"
              value={digitado}
              onMudar={setDigitado}
            />
            <CampoDoAutenticador stepUp={stepUp} disabled={ocupado} />
          </>
        ) : (
          <p>
            Você sai de <strong>{nome}</strong> e só volta com um convite novo.
          </p>
        )}
        {erro && <Alerta>{erro}</Alerta>}
        <div className="acoes">
          <Botao data-initial-focus={!souDono || undefined} onClick={onFechar}>
            Cancelar
          </Botao>
          <Botao
            type="submit"
            estilo="perigo"
            ocupado={ocupado}
            disabled={souDono && (digitado.trim() !== nome || stepUp.falta)}
          >
            {ocupado ? 'Aguarde…' : acao}
          </Botao>
        </div>
      </Formulario>
    </CommunityDialog>
  )
}
