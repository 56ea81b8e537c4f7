/*
 * Draws the window's bar and the notices around one changing screen. Carga reads the configuration
 * and shows loading, a failure with a retry, or Portao, which draws the screen that telaDe picks
 * from the configuration. The screens hand what they learn to onConfigChange, so moving on from
 * one is a matter of changed configuration and not of navigation.
 */
import { useCallback, useEffect, useState } from 'react'
import { Avisos } from './components/base/estados/Avisos.tsx'
import { Carregando, Falha } from './components/base/estados/Estado.tsx'
import { BarraJanela } from './components/base/janela/BarraJanela.tsx'
import { NascimentoObrigatorio } from './components/entrada/NascimentoObrigatorio.tsx'
import { Setup } from './components/entrada/Setup.tsx'
import { RoomView } from './components/RoomView/index.tsx'
import { entrarComo } from './lib/preferencias/carga.ts'
import {
  carregarConfig,
  onConfigChange,
  ouvirFimDaSessao,
  sairDaConta,
  useConfig,
} from './lib/preferencias/configuracao.ts'
import { telaDe } from './lib/preferencias/tela.ts'
import { TEMA_PADRAO, useAparencia } from './lib/tema/index.ts'
import { murelApp } from './ponte.ts'

/** The page's root: the configuration, who is signed in, and the screen that follows from both. */
export function App() {
  // Comes before the children are mounted, so without the bridge no read of the configuration is
  // started.
  if (!murelApp) {
    return (
      <Falha texto="Erro ao carregar o app (a ponte da página com o processo principal não está disponível). Reinicie o Murel." />
    )
  }
  return (
    <>
      <Moldura />
      <Carga />
      <Avisos />
    </>
  )
}

/**
 * Stands beside Carga, not inside it, so the bar stays while the configuration is loading or has
 * failed.
 */
function Moldura() {
  const tema = useConfig((c) => c.tema)
  const fundo = useConfig((c) => c.fundo)
  const icone = useConfig((c) => c.icone)
  useAparencia(tema, fundo)
  return <BarraJanela icone={icone} tema={tema ?? TEMA_PADRAO} />
}

function Carga() {
  const [carga, setCarga] = useState<'lendo' | 'lida' | 'falhou'>('lendo')
  // Serves the first read and the retry alike; going back to 'lendo' takes the failure screen away
  // meanwhile. It must keep its identity between renders, or the effect below would run after each
  // change of state and read without end.
  const tentar = useCallback(() => {
    setCarga('lendo')
    carregarConfig().then(
      () => setCarga('lida'),
      () => setCarga('falhou'),
    )
  }, [])
  useEffect(tentar, [tentar])
  useEffect(ouvirFimDaSessao, [])

  if (carga === 'falhou') return <Falha texto="Não consegui ler a sua configuração." onTentar={tentar} />
  return carga === 'lida' ? <Portao /> : <Carregando />
}

function Portao() {
  const tela = useConfig(telaDe)
  const base = useConfig((c) => c.tokenUrl ?? '')
  switch (tela) {
    case 'entrada':
      return (
        <Setup
          initial={useConfig.getState()}
          onSave={(entrada) => onConfigChange((config) => entrarComo(config, entrada))}
        />
      )
    case 'nascimento':
      return (
        <NascimentoObrigatorio base={base} onPronto={(account) => onConfigChange({ account })} onSair={sairDaConta} />
      )
    case 'principal':
      return <RoomView />
  }
}
