import { useMemo, useRef } from 'react'
import { renderSVG } from 'uqr'
import { useFocoEmprestado } from '../../lib/pagina/foco.ts'
import { Botao } from '../base/controles/Botao.tsx'
import './Mfa.css'

/** What an authenticator app needs to know of the account: a picture to scan, or a text to type. */
export function MfaSetup({ uri }: { uri: string }) {
  const qr = useMemo(() => `data:image/svg+xml,${encodeURIComponent(renderSVG(uri, { border: 2 }))}`, [uri])
  const secret = URL.canParse(uri) ? new URL(uri).searchParams.get('secret') : ''
  return (
    <div className="mfa">
      <p>Adicione Murel ao seu aplicativo autenticador e digite o código de seis dígitos.</p>
      <img src={qr} width={220} height={220} alt="QR code para configurar o autenticador" />
      <details>
        <summary>Configurar manualmente</summary>
        <code>{secret}</code>
      </details>
    </div>
  )
}

/** The codes that stand in for a lost authenticator: shown once, so the user says when they are safe. */
export function RecoveryCodes({ codes, onDone }: { codes: readonly string[]; onDone: () => void }) {
  const bloco = useRef<HTMLDivElement>(null)
  // The block and not its button: an Enter still held from the form before must not send the codes away.
  useFocoEmprestado(bloco)
  return (
    <div ref={bloco} className="mfa" tabIndex={-1}>
      <h3>Guarde seus códigos de recuperação</h3>
      <p>
        Cada código funciona uma vez se você perder o autenticador. Salve no seu gerenciador de senhas antes de
        continuar.
      </p>
      <pre>{codes.join('\n')}</pre>
      <Botao estilo="cheio" onClick={onDone}>
        GUARDEI OS CÓDIGOS
      </Botao>
    </div>
  )
}
