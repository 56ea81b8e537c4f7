// What the house costs by the month and what each sale leaves, in reais. Only the display rounds.
import type { ItemDoCatalogo } from '#comum/loja/catalogo.ts'

/** The share of a price that goes to payment fees and tax. */
export const TAXAS = 0.12
export const CUSTO_RESPOSTA_IA = 0.017
export const DOLAR = 5.5
/** The revenue where the service tells none. */
export const RECEITA_ATUAL = 0

const KRISP_DOLARES_POR_ANO = 5000

/** What is paid today, or only once the quality step is taken. */
export type FaseDaCasa = 'hoje' | 'qualidade'

interface Custo {
  item: string
  valor: number
  fase: FaseDaCasa
  /** The figure is an estimate. */
  confirmar?: true
}

export const CUSTOS_DA_CASA: readonly Custo[] = [
  { item: 'Servidor em São Paulo (voz, chat, API)', valor: 150, fase: 'hoje', confirmar: true },
  { item: 'Domínio e e-mail (Hostinger)', valor: 15, fase: 'hoje', confirmar: true },
  { item: 'SMS e WhatsApp de verificação (Twilio)', valor: 50, fase: 'hoje', confirmar: true },
  { item: 'Certificado de assinatura do instalador', valor: 64, fase: 'hoje', confirmar: true },
  { item: 'Contador e CNPJ (sem isso não dá para cobrar)', valor: 250, fase: 'hoje', confirmar: true },
  { item: 'Voz do mascote (ElevenLabs, quando passar do grátis)', valor: 28, fase: 'hoje' },
  { item: 'Backup fora do servidor (hoje fica na mesma máquina)', valor: 15, fase: 'hoje' },
  { item: 'Reserva para crescer (servidor maior, banda)', valor: 150, fase: 'hoje' },
  {
    item: 'Krisp para todo mundo, inclusive no grátis (US$ 5 mil/ano)',
    valor: Math.round((KRISP_DOLARES_POR_ANO * DOLAR) / 12),
    fase: 'qualidade',
    confirmar: true,
  },
  { item: 'Segundo servidor de mídia (tela em 1440p e 120 quadros)', valor: 150, fase: 'qualidade', confirmar: true },
]

export const somar = (custos: readonly Custo[]): number => custos.reduce((soma, { valor }) => soma + valor, 0)

export const margem = ({ preco, respostas, custo = 0 }: ItemDoCatalogo): number =>
  preco * (1 - TAXAS) - (respostas ? respostas * CUSTO_RESPOSTA_IA : custo)

export const custoDaCasa = (ate: FaseDaCasa = 'hoje'): number =>
  somar(CUSTOS_DA_CASA.filter(({ fase }) => ate === 'qualidade' || fase === 'hoje'))

export const faltaParaKrisp = (receita = RECEITA_ATUAL): number => Math.max(0, custoDaCasa('qualidade') - receita)

export const vendasParaPagar = (item: ItemDoCatalogo, ate: FaseDaCasa = 'hoje'): number =>
  Math.ceil(custoDaCasa(ate) / margem(item))

/** That count to show: no number of sales pays the house when each leaves nothing. */
export const quantasVendas = (item: ItemDoCatalogo | undefined, ate: FaseDaCasa): string =>
  item && margem(item) > 0 ? String(vendasParaPagar(item, ate)) : '—'

export const porcentoDaMeta = (receita: number): number =>
  Math.min(100, Math.round((receita / custoDaCasa('qualidade')) * 100))
