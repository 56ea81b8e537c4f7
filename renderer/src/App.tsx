import { Avisos } from './components/base/estados/Avisos.tsx'
import { Carregando, Falha } from './components/base/estados/Estado.tsx'
import { BarraJanela } from './components/base/janela/BarraJanela.tsx'
import { NascimentoObrigatorio } from './components/entrada/NascimentoObrigatorio.tsx'
import { Setup } from './components/entrada/Setup.tsx'
import { RoomView } from './components/RoomView/index.tsx'
import { entrarComo } from './lib/preferencias/entrar.ts'
import { telaDe } from './lib/preferencias/tela.ts'
import { useConfiguracao } from './lib/preferencias/useConfiguracao.ts'
import { TEMA_PADRAO, useAparencia } from './lib/tema/index.ts'
import { murelApp } from './ponte.ts'

/** The page's root: the configuration, who is signed in, and the screen that follows from both. */
export function App() {
  if (!murelApp) {
    return (
      <Falha texto="Erro ao carregar o app (a ponte da página com o processo principal não está disponível). Reinicie o Murel." />
    )
  }
  return <Murel />
}

function Murel() {
  const { config, falha, tentar, onConfigChange } = useConfiguracao()
  useAparencia(config?.tema, config?.fundo)

  function tela() {
    if (falha) return <Falha texto="Não consegui ler a sua configuração." onTentar={tentar} />
    if (!config) return <Carregando />
    const base = config.tokenUrl ?? ''
    const onLogout = () => {
      murelApp.authLogout(base).catch(() => {})
      onConfigChange({ account: null })
    }
    switch (telaDe(config)) {
      case 'entrada':
        return <Setup initial={config} onSave={(entrada) => onConfigChange(entrarComo(config, entrada))} />
      case 'nascimento':
        return (
          <NascimentoObrigatorio base={base} onPronto={(account) => onConfigChange({ account })} onSair={onLogout} />
        )
      case 'principal':
        return <RoomView config={config} onConfigChange={onConfigChange} onLogout={onLogout} />
    }
  }
  return (
    <>
      <BarraJanela icone={config?.icone} tema={config?.tema ?? TEMA_PADRAO} />
      {tela()}
      <Avisos />
    </>
  )
}
