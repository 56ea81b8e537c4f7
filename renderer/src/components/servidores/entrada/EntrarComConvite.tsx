import { useState } from 'react'
import type { PreviaDeConvite } from '#comum/tipos/servidores.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { codigoDoConvite, LINK_CONVITE } from '../../../lib/servidores/convite.ts'
import { useServidores } from '../../../lib/servidores/useServidores.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Campo } from '../../base/controles/Campo.tsx'
import { Formulario } from '../../base/dialogos/Formulario.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { IconeServidor } from '../../base/IconeServidor.tsx'
import { SeloServidor } from '../SeloServidor.tsx'
import type { PropsDoPasso } from './passo.ts'

function Previa({ previa: { servidor, selo, aviso } }: { previa: PreviaDeConvite }) {
  const { id, nome, membros = 0 } = servidor
  return (
    <>
      <div className="novo-servidor-previa">
        <IconeServidor servidor={{ id, nome }} />
        <h3>{nome}</h3>
        <p>
          {plural(membros, 'membro', 'membros')}
          <SeloServidor selo={selo} />
        </p>
      </div>
      {aviso && <div className="novo-servidor-aviso">{aviso}</div>}
    </>
  )
}

export function EntrarComConvite({ operacao: { ocupado, erro, setErro, fazer }, onFechar, onPronto }: PropsDoPasso) {
  const api = useApi()
  const entrarEm = useServidores((s) => s.entrar)
  const [texto, setTexto] = useState('')
  const [previa, setPrevia] = useState<PreviaDeConvite>()
  const codigo = codigoDoConvite(texto)

  function voltar() {
    setPrevia(undefined)
    setErro('')
  }

  if (codigo && previa) {
    const { jaMembro, servidor } = previa
    const entrar = () =>
      fazer(async () => {
        if (!jaMembro) await entrarEm(servidor.id, () => api.entrarConvite(codigo))
        await onPronto(servidor.id)
      })
    return (
      <Formulario key="previa" ocupado={ocupado} onEnviar={entrar}>
        <Previa previa={previa} />
        {erro && <Alerta>{erro}</Alerta>}
        <div className="acoes">
          <Botao onClick={voltar}>Voltar</Botao>
          <Botao type="submit" estilo="cheio" ocupado={ocupado} data-initial-focus>
            {jaMembro ? 'Abrir o servidor' : ocupado ? 'Entrando…' : 'Entrar no servidor'}
          </Botao>
        </div>
      </Formulario>
    )
  }

  const ver = () => codigo && fazer(async () => setPrevia(await api.previaConvite(codigo)))
  return (
    <Formulario key="texto" ocupado={ocupado} onEnviar={ver}>
      <Campo
        rotulo="Convite"
        dica="Cole o link ou o código que te mandaram. Antes de entrar você vê de quem é o servidor."
        erro={texto && !codigo ? 'Isso não parece um convite do Murel.' : undefined}
      >
        {(ligacao) => (
          <input
            {...ligacao}
            data-initial-focus
            autoComplete="off"
            spellCheck={false}
            placeholder={`${LINK_CONVITE}AbC23dEf45`}
            value={texto}
            onChange={(e) => setTexto(e.target.value)}
          />
        )}
      </Campo>
      {erro && <Alerta>{erro}</Alerta>}
      <div className="acoes">
        <Botao onClick={onFechar}>Cancelar</Botao>
        <Botao type="submit" estilo="cheio" disabled={!codigo} ocupado={ocupado}>
          {ocupado ? 'Conferindo…' : 'Ver convite'}
        </Botao>
      </div>
    </Formulario>
  )
}
