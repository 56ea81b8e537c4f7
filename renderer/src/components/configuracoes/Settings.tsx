import { Suspense, useEffect, useId, useRef } from 'react'
import { useRiot } from '../../lib/conexoes/useRiot.ts'
import { usePresas } from '../../lib/navegacao/presas.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useCamada } from '../../lib/pagina/camadas.ts'
import { useFocoEmprestado } from '../../lib/pagina/foco.ts'
import { useVersao } from '../../lib/pagina/useVersao.ts'
import { nomeMostrado, useConfig } from '../../lib/preferencias/configuracao.ts'
import { BotaoIcone } from '../base/controles/Botao.tsx'
import { ErrorBoundary } from '../base/estados/ErrorBoundary.tsx'
import { Carregando } from '../base/estados/Estado.tsx'
import { Avatar } from '../base/pessoa/Avatar.tsx'
import { IconX } from '../icons/index.ts'
import { TABS } from './abas.ts'
import './Settings.css'

function Eu() {
  const nome = useConfig(nomeMostrado)
  const avatar = useConfig((c) => c.avatar)
  const cor = useConfig((c) => c.cor)
  return (
    <div className="cfg-eu">
      <Avatar name={nome} src={avatar} cor={cor} size={40} />
      <div>
        <strong>{nome}</strong>
        <small>Seu perfil</small>
      </div>
    </div>
  )
}

/** The settings, over the whole window: who you are and the tabs at the left, the chosen tab at the right. */
export default function Settings() {
  const id = useNavegacao((n) => n.settingsTab)
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  const onClose = useNavegacao((n) => n.fecharAjustes)
  const presas = usePresas()
  const versao = useVersao()
  const tela = useRef<HTMLDivElement>(null)
  const fechar = useRef<HTMLButtonElement>(null)
  const titulo = useId()
  const aba = TABS.find((t) => t.id === id) ?? TABS[0]

  useFocoEmprestado(fechar)
  useCamada(tela, () => presas || onClose(), { tab: 'preso' })

  const abrirRiot = useRiot((r) => r.abrir)
  useEffect(() => abrirRiot(), [abrirRiot])

  return (
    <div ref={tela} className="cfg palco-tela" role="dialog" aria-modal="true" aria-labelledby={titulo}>
      <nav className="cfg-nav" aria-labelledby={titulo}>
        <Eu />
        <h1 className="rubrica" id={titulo}>
          Configurações
        </h1>
        <ul>
          {TABS.map(({ id, label }) => (
            <li key={id}>
              <button
                type="button"
                aria-current={id === aba.id ? 'page' : undefined}
                disabled={presas && id !== aba.id}
                onClick={() => abrirAjustes(id)}
              >
                {label}
              </button>
            </li>
          ))}
        </ul>
        <p className="cfg-versao">MUREL{versao && ` v${versao}`}</p>
      </nav>
      <section className="cfg-painel" key={aba.id}>
        <header>
          <h2>{aba.titulo}</h2>
          <p>{aba.descricao}</p>
        </header>
        <ErrorBoundary nome="Esta aba">
          <Suspense fallback={<Carregando />}>
            <aba.Corpo />
          </Suspense>
        </ErrorBoundary>
      </section>
      <div className="cfg-fechar">
        <BotaoIcone ref={fechar} rotulo="Fechar configurações" title="Fechar (Esc)" disabled={presas} onClick={onClose}>
          <IconX size={18} />
        </BotaoIcone>
        <span aria-hidden="true">ESC</span>
      </div>
    </div>
  )
}
