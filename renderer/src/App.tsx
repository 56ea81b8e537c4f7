import { Avisos } from './components/base/Avisos.tsx'
import { BarraJanela } from './components/base/BarraJanela.tsx'
import { Carregando, Falha } from './components/base/Estado.tsx'
import { RoomView } from './components/RoomView/index.tsx'
import { telaDe } from './lib/preferencias/tela.ts'
import { useConfiguracao } from './lib/preferencias/useConfiguracao.ts'
import { TEMA_PADRAO, useAparencia } from './lib/tema/index.ts'
import { murelApp } from './ponte.ts'

/** Signing in and giving one's birth date have no screens yet: the main one stands in for them. */
const TELAS = { entrada: RoomView, nascimento: RoomView, principal: RoomView }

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

  const tela = () => {
    if (falha) return <Falha texto="Não consegui ler a sua configuração." onTentar={tentar} />
    if (!config) return <Carregando />
    const Tela = TELAS[telaDe(config)]
    return <Tela config={config} onConfigChange={onConfigChange} />
  }
  return (
    <>
      <BarraJanela icone={config?.icone} tema={config?.tema ?? TEMA_PADRAO} />
      {tela()}
      <Avisos />
    </>
  )
}
