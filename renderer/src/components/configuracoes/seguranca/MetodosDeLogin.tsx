import { useState } from 'react'
import type { Provedor } from '#comum/tipos/sessao.ts'
import { vinculoMudou } from '../../../lib/jogos/vinculos.ts'
import { type Ocupacao, useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { murelApp } from '../../../ponte.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Bloco } from '../Bloco.tsx'

const NOMES: Record<Provedor, string> = { google: 'Google', steam: 'Steam' }
const PROVEDORES = Object.keys(NOMES) as Provedor[]

interface Props {
  base: string
  providers: readonly Provedor[]
  ocupacao: Ocupacao
  onLogout: () => void
  onComplete: () => Promise<unknown>
}

export function MetodosDeLogin({ base, providers, ocupacao, onLogout, onComplete }: Props) {
  const [linking, setLinking] = useState<Provedor>()
  const { ocupado: busy, erro, setErro, fazer } = useOperacao(ocupacao)
  const linkError = erro === 'Login cancelado.' ? '' : erro

  async function connect(provedor: Provedor) {
    setLinking(provedor)
    await fazer(
      () => murelApp.authProvider(base, provedor, true),
      () => {
        vinculoMudou()
        return onComplete()
      },
    )
    setLinking(undefined)
  }

  function cancelLink() {
    murelApp.authProviderCancel().catch(() => {})
    setErro('')
  }

  return (
    <Bloco
      titulo="Métodos de login"
      descricao="Conecte Google ou Steam para entrar no Murel. Seu login deve ter sido feito nos últimos cinco minutos."
    >
      <div className="seg-fila">
        {PROVEDORES.map((provedor) => {
          const ligado = providers.includes(provedor)
          return (
            <Botao key={provedor} disabled={busy || ligado} onClick={() => connect(provedor)}>
              {ligado ? 'Conectado: ' : 'Conectar '}
              {NOMES[provedor]}
            </Botao>
          )
        })}
      </div>
      {linking && (
        <p className="seg-linha" role="status">
          Abrimos a {NOMES[linking]} no seu navegador. Confirme por lá e volte para cá.{' '}
          <Botao tamanho="pequeno" onClick={cancelLink}>
            Cancelar
          </Botao>
        </p>
      )}
      {linkError && (
        <Alerta aVista>
          {linkError}{' '}
          {linkError.startsWith('Entre novamente') && (
            <Botao tamanho="pequeno" onClick={onLogout}>
              Sair e entrar de novo
            </Botao>
          )}
          {linkError.startsWith('Já existe um login aberto') && (
            <Botao tamanho="pequeno" onClick={cancelLink}>
              Cancelar o anterior
            </Botao>
          )}
        </Alerta>
      )}
    </Bloco>
  )
}
