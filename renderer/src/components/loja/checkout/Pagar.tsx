import { type ItemDoCatalogo, PRECISA_SERVIDOR, VALE_PRESENTE } from '#comum/loja/catalogo.ts'
import { reais } from '#comum/loja/dinheiro.ts'
import { MAIOR_EMAIL, MAIOR_MENSAGEM, MAIOR_NOME } from '#comum/loja/pedido.ts'
import { type Campos, cobrancaDe, formatarCpf } from '../../../lib/loja/formulario.ts'
import type { Pagamento } from '../../../lib/loja/usePagamento.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Campo, CampoDeTexto } from '../../base/controles/Campo.tsx'
import { Formulario } from '../../base/dialogos/Formulario.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'

const MASCARA_DO_CPF = '000.000.000-00'

interface Props {
  item: ItemDoCatalogo
  campos: Campos
  servidores: readonly { id: string; nome: string }[]
  comCartao: boolean
  pagamento: Pagamento
  onMudar: (mudanca: Partial<Campos>) => void
}

export function Pagar({ item, campos, servidores, comCartao, pagamento: { ocupado, erro, pagar }, onMudar }: Props) {
  const pix = campos.metodo === 'pix'
  const valor = reais(cobrancaDe(item, campos).valor)
  const enviar = pix ? `Gerar Pix de ${valor}` : `Pagar ${valor} no cartão`
  return (
    <Formulario ocupado={ocupado} onEnviar={() => pagar(campos)}>
      <fieldset className="checkout-metodos" aria-label="Forma de pagamento">
        <button type="button" aria-pressed={pix} onClick={() => onMudar({ metodo: 'pix' })}>
          <b>Pix</b> <small>Aprovado na hora</small>
        </button>
        <button type="button" aria-pressed={!pix} disabled={!comCartao} onClick={() => onMudar({ metodo: 'cartao' })}>
          <b>Cartão</b> <small>{comCartao ? 'Crédito, Brasil e exterior' : 'Liberando em breve'}</small>
        </button>
      </fieldset>
      <CampoDeTexto
        rotulo="Nome completo"
        autoComplete="name"
        maxLength={MAIOR_NOME}
        data-initial-focus
        value={campos.nome}
        onMudar={(nome) => onMudar({ nome })}
      />
      <div className="checkout-par">
        {pix && (
          <CampoDeTexto
            rotulo="CPF"
            dica="O Pix pede o CPF de quem paga. Fica salvo para a próxima."
            inputMode="numeric"
            // Or the browser would keep it in a file of its own.
            autoComplete="off"
            required
            pattern={`.{${MASCARA_DO_CPF.length}}`}
            title="Confira o CPF: são 11 números."
            maxLength={MASCARA_DO_CPF.length}
            placeholder={MASCARA_DO_CPF}
            value={campos.cpf}
            onMudar={(cpf) => onMudar({ cpf: formatarCpf(cpf) })}
          />
        )}
        <CampoDeTexto
          rotulo="E-mail para o recibo"
          type="email"
          autoComplete="email"
          maxLength={MAIOR_EMAIL}
          value={campos.email}
          onMudar={(email) => onMudar({ email })}
        />
      </div>
      {PRECISA_SERVIDOR.has(item.id) && (
        <Campo
          rotulo={item.id.startsWith('impulso') ? 'Impulsionar qual servidor?' : 'Para o mascote de qual servidor?'}
          erro={campos.servidor ? undefined : 'Você não está em nenhum servidor. Entre em um ou crie o seu primeiro.'}
        >
          {(ligacao) => (
            <select {...ligacao} value={campos.servidor} onChange={(e) => onMudar({ servidor: e.target.value })}>
              {servidores.map(({ id, nome }) => (
                <option key={id} value={id}>
                  {nome}
                </option>
              ))}
            </select>
          )}
        </Campo>
      )}
      {item.id === VALE_PRESENTE && (
        <CampoDeTexto
          rotulo="Mensagem junto com o presente (opcional)"
          maxLength={MAIOR_MENSAGEM}
          placeholder="Bora subir de elo juntos!"
          value={campos.mensagem}
          onMudar={(mensagem) => onMudar({ mensagem })}
        />
      )}
      {erro && <Alerta aVista>{erro}</Alerta>}
      <Botao type="submit" estilo="cheio" ocupado={ocupado}>
        {ocupado ? 'Falando com o banco…' : enviar}
      </Botao>
    </Formulario>
  )
}
