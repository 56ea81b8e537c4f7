import { useLayoutEffect, useState } from 'react'
import { createApi } from '../../lib/api/index.ts'
import { criarEscopo, type Escopo, EscopoContext } from '../../lib/estado/escopo.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { ErrorBoundary } from '../base/estados/ErrorBoundary.tsx'
import { CamadasFlutuantes } from './CamadasFlutuantes.tsx'
import { Colunas } from './Colunas.tsx'
import { EFEITOS_DA_TELA } from './efeitos.ts'

/** A token in memory comes sooner; one that has to be renewed first is not waited for. */
const ESPERA_DO_TOKEN_MS = 50

/** The main screen: it lives as long as the user is signed in, and so do the client of the service and the stores. */
export function RoomView() {
  const [escopo, setEscopo] = useState<Escopo>()

  useLayoutEffect(() => {
    const { tokenUrl = '', name = '' } = useConfig.getState()
    const novo = criarEscopo(createApi({ tokenUrl, name }))
    for (const iniciar of EFEITOS_DA_TELA) iniciar(novo)
    // Drawing holds the page up: the first requests leave before it, and the service works meanwhile.
    const limite = new Promise((pronto) => setTimeout(pronto, ESPERA_DO_TOKEN_MS))
    Promise.race([novo.api.aCaminho(), limite]).then(() => novo.fim.aborted || setEscopo(novo))
    return novo.encerrar
  }, [])

  if (!escopo) return null
  // The net lies inside the scope: a screen that fails to draw ends no call and loses no draft.
  return (
    <EscopoContext value={escopo}>
      <ErrorBoundary nome="A tela principal">
        <Colunas />
        <CamadasFlutuantes />
      </ErrorBoundary>
    </EscopoContext>
  )
}
