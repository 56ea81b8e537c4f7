import { useState } from 'react'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { meuNome, useConfig } from '../../lib/preferencias/configuracao.ts'
import { nomeDaPresenca } from '../../lib/presenca/presencas.ts'
import { BotaoIcone } from '../base/controles/Botao.tsx'
import { Avatar } from '../base/pessoa/Avatar.tsx'
import { Presenca } from '../base/pessoa/Presenca.tsx'
import { IconGear } from '../icons/index.ts'
import { PresencaMenu } from './presenca/PresencaMenu.tsx'
import { BotoesDeVoz } from './voz/BotoesDeVoz.tsx'
import './PainelDoUsuario.css'

function Eu() {
  const nome = useConfig(meuNome)
  const avatar = useConfig((c) => c.avatar)
  const cor = useConfig((c) => c.cor)
  const status = useConfig((c) => c.status)
  const presenca = useConfig((c) => c.presenca)
  const [ancora, setAncora] = useState<HTMLElement | null>(null)
  return (
    <>
      <button
        type="button"
        className="usuario-eu"
        title="Sua presença, seu perfil e as configurações"
        aria-haspopup="menu"
        aria-expanded={Boolean(ancora)}
        onClick={(e) => setAncora(ancora ? null : e.currentTarget)}
      >
        <span className="usuario-foto">
          <Avatar name={nome} src={avatar} cor={cor} size={40} />
          <Presenca presenca={presenca} className="usuario-ponto" titulo={false} />
        </span>
        <span className="usuario-nome" title={status || nome}>
          <strong>{nome}</strong>
          <small>{status || nomeDaPresenca(presenca)}</small>
        </span>
      </button>
      {ancora && <PresencaMenu ancora={ancora} onFechar={() => setAncora(null)} />}
    </>
  )
}

/** The foot of the channel column: who the user is, and their own switches. */
export function PainelDoUsuario() {
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  return (
    <footer className="usuario">
      <Eu />
      <div className="usuario-botoes" data-deixa-escrever>
        <BotoesDeVoz />
        <BotaoIcone rotulo="Configurações" onClick={() => abrirAjustes()}>
          <IconGear size={18} />
        </BotaoIcone>
      </div>
    </footer>
  )
}
