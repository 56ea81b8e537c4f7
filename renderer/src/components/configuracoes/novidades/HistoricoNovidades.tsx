import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { Nota } from '#comum/tipos/novidades.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { useNovidades } from '../../../lib/novidades/useNovidades.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { useFocoRetomado } from '../../../lib/pagina/foco.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useStepUp } from '../../../lib/pagina/useStepUp.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CampoDoAutenticador } from '../../base/controles/CampoDoAutenticador.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { ListaNovidades, NotaVersao } from './ListaNovidades.tsx'

const PEDIDO_DE_CODIGO = 'Confirme o segundo fator para continuar.'

function Rascunhos() {
  const api = useApi()
  const recarregar = useNovidades((n) => n.recarregar)
  const { ocupado, erro, fazer } = useOperacao()
  const stepUp = useStepUp(PEDIDO_DE_CODIGO)
  const [rascunhos, setRascunhos] = useState<Nota[]>()
  /** The version whose publishing waits for a code. */
  const porPublicar = useRef<string>(undefined)
  const secao = useRef<HTMLElement>(null)
  useFocoRetomado(secao)

  async function publicarEListar() {
    if (porPublicar.current) {
      await api.publicarNovidade(porPublicar.current)
      porPublicar.current = undefined
      await recarregar()
    }
    setRascunhos((await api.novidadesEquipe()).filter(({ status }) => status === 'rascunho'))
  }
  const tentar = () => fazer(() => stepUp.confirmado(publicarEListar))

  function publicar(versao: string) {
    porPublicar.current = versao
    tentar()
  }

  const aoAbrir = useEffectEvent(tentar)
  useEffect(() => {
    aoAbrir()
  }, [])

  return (
    <section ref={secao} className="novidades-rascunhos">
      <h3>Rascunhos para publicar</h3>
      {rascunhos?.map((nota) => (
        <div key={nota.version}>
          <NotaVersao nota={nota} />
          <Botao estilo="cheio" disabled={ocupado || stepUp.pedido} onClick={() => publicar(nota.version)}>
            Publicar a {nota.version}
          </Botao>
        </div>
      ))}
      {stepUp.pedido && (
        <form onSubmit={aoEnviar(tentar)}>
          <p>{PEDIDO_DE_CODIGO}</p>
          <CampoDoAutenticador stepUp={stepUp} disabled={ocupado} />
          <Botao type="submit" estilo="cheio" disabled={ocupado || stepUp.falta}>
            Confirmar
          </Botao>
        </form>
      )}
      {!stepUp.pedido && !rascunhos && ocupado && <p className="cfg-dica">Carregando os rascunhos…</p>}
      {!stepUp.pedido && rascunhos?.length === 0 && <p className="cfg-dica">Nenhum rascunho esperando.</p>}
      {erro && erro !== PEDIDO_DE_CODIGO && <Alerta aVista>{erro}</Alerta>}
    </section>
  )
}

/** Every version's notes; above them, for the staff, those that wait to be published. */
export function HistoricoNovidades() {
  const equipe = useNovidades((n) => n.equipe)
  return (
    <>
      {equipe && <Rascunhos />}
      <ListaNovidades />
    </>
  )
}
