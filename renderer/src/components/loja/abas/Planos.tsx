import { useState } from 'react'
import { PREFIXO_DO_PRESENTE } from '#comum/loja/catalogo.ts'
import { ouAchar } from '../../../lib/api/ouAchar.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { PLANOS_LADO_A_LADO } from '../../../lib/loja/ofertas.ts'
import { useLoja } from '../../../lib/loja/useLoja.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { trazer } from '../../../lib/pagina/trazer.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Radio, Radios } from '../../base/controles/Radio.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { IconCheck } from '../../icons/index.ts'
import { EmBreve, Quadro, Secao } from '../pecas/blocos.tsx'
import { Prateleira } from '../pecas/Prateleira.tsx'
import { Vagas } from './Vagas.tsx'

const NOMES_PRO: ReadonlyMap<unknown, string> = new Map([
  ['zelvo-pro', 'Zelvo Pro'],
  ['murel-pro', 'Murel+ Pro'],
])
const nomeDoPlano = (id: string | undefined) => NOMES_PRO.get(id) ?? 'Murel+'

function Assinatura() {
  const { estado, conhecido } = useLoja()
  const { assinatura, impulsos, zelvo } = estado
  if (!assinatura?.ativo) return null
  const { plano, expiraEm, viaZelvoDe } = assinatura
  const linha = [
    expiraEm && `Válido até ${new Date(expiraEm).toLocaleDateString('pt-BR')}`,
    viaZelvoDe && `incluído no Zelvo de ${viaZelvoDe}`,
    impulsos?.total &&
      `${impulsos.livres ?? 0} de ${plural(impulsos.total, 'Impulso livre', 'Impulsos livres')} para usar em servidores`,
  ]
  return (
    <Quadro rotulo="Assinatura ativa" titulo={`Você está no ${nomeDoPlano(plano)}`}>
      <p className="loja-nota">{conhecido ? linha.filter(Boolean).join(' · ') : 'Carregando…'}</p>
      {zelvo && <Vagas zelvo={zelvo} />}
    </Quadro>
  )
}

function Valor({ valor }: { valor: true | string | null | undefined }) {
  if (typeof valor === 'string') return valor
  return (
    <span className="loja-sinal" role="img" aria-label={valor ? 'incluso' : 'não incluso'}>
      {valor ? <IconCheck /> : '—'}
    </span>
  )
}

function LadoALado() {
  const { colunas, linhas } = PLANOS_LADO_A_LADO
  const destaque = (id: string) => id === 'zelvo-pro' || undefined
  return (
    <Secao titulo="Lado a lado">
      <div className="loja-tabela" data-larga>
        <table>
          <thead>
            <tr>
              <td />
              {colunas.map(({ id, nome }) => (
                <th key={id} scope="col" data-destaque={destaque(id)}>
                  {nome}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {linhas.map(({ o_que, valores, chega }) => (
              <tr key={o_que}>
                <th scope="row">{o_que}</th>
                {colunas.map(({ id }, i) => (
                  <td key={id} data-destaque={destaque(id)}>
                    <Valor valor={valores[i]} /> {chega?.includes(id) && <EmBreve />}
                  </td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </div>
    </Secao>
  )
}

function Resgate() {
  const api = useApi()
  const { estado, conhecido, servidorAtual, onAtualizarEstado } = useLoja()
  const { ocupado, erro, fazer } = useOperacao()
  const [codigo, setCodigo] = useState('')
  const [recado, setRecado] = useState('')

  /**
   * A code whose answer is lost is used up all the same, and refused if the engine sent it again by itself: the plan that
   * runs since tells.
   */
  async function planoNovo() {
    const { assinatura: antes } = estado
    const { assinatura } = (await api.lojaEstado(servidorAtual)) ?? {}
    return conhecido && antes && assinatura?.ativo && assinatura.expiraEm !== antes.expiraEm ? assinatura : undefined
  }

  async function resgatar() {
    setRecado('')
    const { plano } = await ouAchar(() => api.lojaResgatarPresente(codigo.trim()), planoNovo)
    setCodigo('')
    setRecado(`Presente ativado! Seu plano agora é ${nomeDoPlano(plano)}.`)
  }

  return (
    <Quadro rotulo="Ganhou um código?" titulo="Resgatar Vale-Presente">
      <p className="loja-nota">
        Cole abaixo o código `{PREFIXO_DO_PRESENTE}...` que um amigo te mandou no chat ou na mensagem direta.
      </p>
      <form className="loja-form" onSubmit={aoEnviar(() => codigo.trim() && fazer(resgatar, onAtualizarEstado))}>
        <input
          aria-label="Código do presente"
          placeholder={`${PREFIXO_DO_PRESENTE}XXXXXXXXXX`}
          spellCheck={false}
          value={codigo}
          onChange={(e) => setCodigo(e.target.value)}
        />
        <Botao type="submit" estilo="cheio" ocupado={ocupado} disabled={!codigo.trim()}>
          Ativar presente
        </Botao>
      </form>
      {recado && (
        <p ref={trazer} className="loja-feito" role="status">
          {recado}
        </p>
      )}
      {erro && <Alerta aVista>{erro}</Alerta>}
    </Quadro>
  )
}

export function Planos() {
  const [anual, setAnual] = useState(false)
  const periodo = (
    <Radios rotulo="Forma de pagar" className="loja-opcoes">
      <Radio marcado={!anual} onEscolher={() => setAnual(false)}>
        Mensal
      </Radio>
      <Radio marcado={anual} onEscolher={() => setAnual(true)}>
        Anual{' '}
        <em className="loja-marca" data-bom>
          2 meses grátis
        </em>
      </Radio>
    </Radios>
  )
  return (
    <>
      <Assinatura />
      <Prateleira id="planos" anual={anual} lado={periodo} />
      <LadoALado />
      <Prateleira
        id="avulsos"
        nota="Quer só um item específico sem assinar nada? Compra uma vez no Pix e fica na sua conta para sempre."
      />
      <Resgate />
    </>
  )
}
