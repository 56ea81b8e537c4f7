// All that the shop sells. The page shows these prices; what an order costs is the service's word.

export interface ItemDoCatalogo {
  /** What the service knows it by: an order's `sku`, an inventory entry's `tipo`, a plan's id. */
  id: string
  nome: string
  /** In reais; of one month where it is `mensal`. */
  preco: number
  mensal?: boolean
  /** The price of a year. */
  anual?: number
  /** What one sale costs the house. */
  custo?: number
  /** How many accounts one purchase covers. */
  pessoas?: number
  destaque?: boolean
  /** The ribbon on its card. */
  selo?: string
  /** The price is where it starts. */
  a_partir?: boolean
  /** The pet's replies that one sale gives; they are its cost. */
  respostas?: number
  resumo: string
  inclui: readonly string[]
  /** What is still to come. */
  chega?: readonly string[]
}

export interface SecaoDoCatalogo {
  secao: string
  titulo: string
  nota?: string
  itens: readonly ItemDoCatalogo[]
}

export const CATALOGO: readonly SecaoDoCatalogo[] = [
  {
    secao: 'planos',
    titulo: 'Planos',
    nota: 'Todo plano pode ser dado de presente, por 1 mês ou por 1 ano.',
    itens: [
      {
        id: 'murel-plus',
        nome: 'Murel+',
        preco: 14.9,
        mensal: true,
        anual: 149.9,
        custo: 0.5,
        resumo: 'Seu perfil no máximo, sem tirar nada de quem não paga.',
        inclui: [
          'Efeitos de perfil exclusivos, com novos todo mês',
          'Temas vivos exclusivos',
          'Estilo do nome: fontes góticas, degradês e os 12 efeitos',
          'Moldura animada da foto inclusa',
          'Som de entrada na call em qualquer servidor (até 3 para alternar)',
          'Soundboard pessoal: use seus sons favoritos em qualquer servidor',
          'Anexos de até 100 MB',
          'Selo Murel+ no perfil',
        ],
      },
      {
        id: 'murel-pro',
        nome: 'Murel+ Pro',
        preco: 29.9,
        mensal: true,
        anual: 249.9,
        custo: 2,
        resumo: 'Para quem joga sério: a melhor tela, ferramentas de partida e 2 Impulsos.',
        inclui: [
          'Tudo do Murel+',
          '2 Impulsos de servidor inclusos (já coloca seu servidor no Nível 1)',
          'Anexos de até 500 MB',
          'Sua assinatura banca o Krisp de todo mundo',
        ],
        chega: [
          'Tela em 1440p ou 1080p a 120 quadros',
          'Replay: o atalho salva os últimos 30 segundos da partida',
          'Análise pós-partida com IA no League, CS2 e VALORANT (20 por mês)',
        ],
      },
      {
        id: 'zelvo-pro',
        nome: 'Zelvo Pro',
        preco: 99.9,
        mensal: true,
        anual: 899.9,
        custo: 10,
        pessoas: 5,
        destaque: true,
        selo: 'Seu time inteiro',
        resumo:
          'Cinco contas no Pro: um paga, chama o time, e cada um sai mais barato que um plano pago do concorrente.',
        inclui: [
          'Murel+ Pro para 5 pessoas',
          'Quem paga escolhe e troca os 4 do time quando quiser',
          'Selo do zelvo no perfil de todo mundo',
          '10 Impulsos inclusos (já deixa o servidor do time no Nível 3 máximo)',
        ],
      },
    ],
  },
  {
    secao: 'avulsos',
    titulo: 'Avulsos, seus para sempre',
    itens: [
      {
        id: 'efeito-avulso',
        nome: 'Efeito de perfil avulso',
        preco: 12.9,
        custo: 0,
        a_partir: true,
        resumo: 'Um efeito exclusivo para sempre na sua conta, sem precisar de assinatura.',
        inclui: [
          'Escolhe qualquer efeito do catálogo exclusivo',
          'Fica na sua conta para sempre, mesmo sem Murel+',
          'Também pode ser enviado de presente no chat',
        ],
      },
      {
        id: 'nome-avulso',
        nome: 'Estilo do nome avulso',
        preco: 4.9,
        custo: 0,
        a_partir: true,
        resumo: 'Um efeito ou pacote completo no seu nome para sempre, sem assinatura.',
        inclui: [
          'Efeito avulso do Comum ao Lendário a partir de R$ 4,90',
          'Pacote pronto (fonte gótica + degradê + efeito) por R$ 14,90',
          'Já vem tudo liberado no Murel+',
        ],
      },
      {
        id: 'moldura',
        nome: 'Moldura animada da foto',
        preco: 6.9,
        custo: 0,
        resumo: 'Um aro vivo em volta da sua foto no chat, na lista de membros e na call.',
        inclui: [
          'Compra única, fica para sempre no inventário',
          'Reage quando você fala na sala de voz',
          'Já vem inclusa no Murel+',
        ],
      },
      {
        id: 'som-entrada',
        nome: 'Som de entrada na call',
        preco: 6.9,
        custo: 0,
        resumo: 'Sua chegada anunciada: toca o seu áudio curto (até 4s) para a sala quando você entra na voz.',
        inclui: [
          'Escolha do catálogo ou envie seu próprio corte de áudio',
          'Funciona em qualquer servidor (quem quiser pode silenciar individualmente)',
          'Já vem com 3 slots inclusos no Murel+',
        ],
      },
      {
        id: 'presente-plus',
        nome: 'Vale-Presente Murel+ (1 mês)',
        preco: 14.9,
        custo: 0.5,
        resumo: 'Mande 1 mês de Murel+ no chat do servidor ou na DM com um card especial.',
        inclui: [
          'Aparece como caixa de presente animada na conversa',
          'Quem recebe ativa com 1 clique, sem precisar cadastrar cartão',
          'Dá o selo de Presenteador no seu perfil',
        ],
      },
    ],
  },
  {
    secao: 'servidor',
    titulo: 'Impulsos para o seu servidor',
    itens: [
      {
        id: 'impulso',
        nome: '1 Impulso de servidor',
        preco: 14.9,
        mensal: true,
        custo: 0.8,
        resumo: 'Qualquer membro pode ajudar a subir o nível do servidor de que gosta.',
        inclui: [
          'Soma +1 Impulso na barra do servidor escolhido',
          'Você ganha o Selo de Impulsionador (que evolui com o tempo) e cargo de destaque',
          'Pode transferir o Impulso para outro servidor se mudar de turma',
        ],
      },
      {
        id: 'impulso-duplo',
        nome: '2 Impulsos (Nível 1 direto)',
        preco: 24.9,
        mensal: true,
        custo: 1.5,
        destaque: true,
        selo: 'Mais escolhido avulso',
        resumo: 'Dois Impulsos com desconto — já destrava o Nível 1 do servidor na mesma hora.',
        inclui: [
          'Ativa o Nível 1 sozinho (capa animada, 60 sons, degradê nos cargos e som de entrada para todos)',
          'Selo de Impulsionador e cargo de destaque no servidor',
          'Dica: o Murel+ Pro (R$ 29,90) já traz 2 Impulsos + todos os benefícios Pro para você',
        ],
      },
    ],
  },
  {
    secao: 'mascote',
    titulo: 'Mascote com IA',
    nota: 'O mascote base (com níveis de XP, boas-vindas, avisos na call e comandos) é sempre grátis. A IA dá conversa livre e moderação inteligente; quando as respostas do mês acabam, ele só descansa até o mês virar ou alguém dar um petisco.',
    itens: [
      {
        id: 'mascote-ia',
        nome: 'Mente de IA do Mascote',
        preco: 19.9,
        mensal: true,
        respostas: 1000,
        destaque: true,
        selo: 'Para o servidor todo',
        resumo: 'O mascote do servidor passa a conversar de verdade, conhecer a turma e ajudar na moderação.',
        inclui: [
          '1.000 respostas inteligentes por mês para todo o servidor',
          'Fala com a personalidade, humor e regras que o dono definir',
          'Comemora subidas de elo e escreve o resumo de domingo com as fofocas e partidas da semana',
          'Moderação assistida: avisa os moderadores sobre links suspeitos e golpes',
        ],
      },
      {
        id: 'racao',
        nome: 'Petisco da Turma (+300 respostas)',
        preco: 9.9,
        respostas: 300,
        resumo: 'Qualquer membro pode alimentar o mascote quando a energia do mês estiver acabando.',
        inclui: [
          'Soma +300 respostas de IA imediatamente (não expira na virada do mês)',
          'O mascote agradece você pelo nome no canal geral do servidor',
          'Conta pontos extras de carinho para a evolução do mascote',
        ],
      },
    ],
  },
]

export const todos: readonly ItemDoCatalogo[] = CATALOGO.flatMap(({ itens }) => itens)

export const item = (id: string): ItemDoCatalogo | undefined => todos.find((outro) => outro.id === id)

export const secao = (id: string): SecaoDoCatalogo | undefined => CATALOGO.find((outra) => outra.secao === id)

/** What is bought for a server and not for the buyer's account. */
export const PRECISA_SERVIDOR: ReadonlySet<string> = new Set(['impulso', 'impulso-duplo', 'mascote-ia', 'racao'])

/** From the lowest to the highest. */
export const PLANOS: readonly string[] = ['murel-plus', 'murel-pro', 'zelvo-pro']

export const VALE_PRESENTE = 'presente-plus'
export const PREFIXO_DO_PRESENTE = 'MUREL-'

/** What a year paid at once saves on twelve months. */
export const economiaAnual = ({ preco, anual }: ItemDoCatalogo): number => (anual ? preco * 12 - anual : 0)

/** What is about to be bought. */
export interface Compra {
  item: ItemDoCatalogo
  /** The yearly price was asked for. */
  anual: boolean
}
