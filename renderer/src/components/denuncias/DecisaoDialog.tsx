import { type ReactNode, useState } from 'react'
import { MAIOR_MOTIVO, MENOR_MOTIVO, motivoBasta } from '#comum/tipos/denuncias.ts'
import { useOperacao } from '../../lib/pagina/useOperacao.ts'
import { useStepUp } from '../../lib/pagina/useStepUp.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { CampoLongo } from '../base/controles/Campo.tsx'
import { CampoDoAutenticador } from '../base/controles/CampoDoAutenticador.tsx'
import { CommunityDialog } from '../base/dialogos/CommunityDialog.tsx'
import { Formulario } from '../base/dialogos/Formulario.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'

interface Props {
  titulo: string
  texto: string
  /** What the confirming button says. */
  rotulo: string
  perigo: boolean
  fazer: (motivo: string) => Promise<unknown>
  /** After a success or a failure, since another of the staff may have decided; then the dialog asks to be closed. */
  onFeito: () => void
  onFechar: () => void
  /** The decision's own options. */
  children?: ReactNode
}

/** Every decision of the staff: it takes a reason for the record and, when the service asks, an authenticator code. */
export function DecisaoDialog({ titulo, texto, rotulo, perigo, fazer, onFeito, onFechar, children }: Props) {
  const [motivo, setMotivo] = useState('')
  const stepUp = useStepUp('Confirme o código do autenticador.')
  const { ocupado, erro, fazer: operar } = useOperacao()

  async function decidir() {
    await stepUp.confirmado(() => fazer(motivo.trim()))
    onFeito()
    onFechar()
  }

  function desistir() {
    if (erro) onFeito()
    onFechar()
  }

  return (
    <CommunityDialog title={titulo} busy={ocupado} onClose={desistir}>
      <Formulario ocupado={ocupado} onEnviar={() => operar(decidir)}>
        <p>{texto}</p>
        {children}
        <CampoLongo
          rotulo="Motivo (fica registrado)"
          data-initial-focus
          maxLength={MAIOR_MOTIVO}
          placeholder={`Pelo menos ${MENOR_MOTIVO} caracteres`}
          value={motivo}
          onMudar={setMotivo}
        />
        <CampoDoAutenticador stepUp={stepUp} disabled={ocupado} />
        {erro && <Alerta aVista>{erro}</Alerta>}
        <div className="acoes">
          <Botao onClick={desistir}>Cancelar</Botao>
          <Botao
            type="submit"
            estilo={perigo ? 'perigo' : 'cheio'}
            ocupado={ocupado}
            disabled={!motivoBasta(motivo) || stepUp.falta}
          >
            {ocupado ? 'Aguarde…' : rotulo}
          </Botao>
        </div>
      </Formulario>
    </CommunityDialog>
  )
}
