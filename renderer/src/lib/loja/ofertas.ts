// What the shop's tabs say besides the catalogue. The service has its own rules for all of it.
import type { Fase } from '#comum/mascote/gatos.ts'
import { LINK_CONVITE } from '../servidores/convite.ts'

export const EFEITO_EM_DESTAQUE = 'tempestade-oni'
export const TAMBEM_EM_ALTA = ['supernova', 'dragao-astral', 'overclock', 'gatos-goticos', 'ouro-liquido']

export const COMPARACAO = [
  { o_que: 'Compartilhar tela', murel: '1080p a 60 quadros', concorrente: '720p a 30 quadros' },
  { o_que: 'Anexos', murel: '50 MB', concorrente: '10 MB' },
  { o_que: 'Elo, partidas e painel do LoL', murel: 'Grátis', concorrente: 'Não tem' },
  { o_que: 'Mascote do servidor com avisos na call', murel: 'Grátis', concorrente: 'Só com bot de fora' },
  {
    o_que: 'Plano para o time inteiro',
    murel: 'Zelvo Pro: R$ 19,98 por pessoa',
    concorrente: 'Não tem: R$ 24,99 cada',
  },
  { o_que: 'Pagar com Pix, em real', murel: 'Sim', concorrente: 'Cartão, e nem toda bandeira' },
]

export const SEMPRE_GRATIS = [
  'Voz, câmera e tela em 1080p a 60 quadros',
  'Sala de YouTube (Assistir junto) em todo servidor',
  'Redução de ruído do Murel, que roda no seu PC (e o Krisp quando a meta bater)',
  'Anexos de até 50 MB em qualquer servidor',
  'Chat, DMs, grupos, servidores sem limite artificial de membros, eventos e campeonatos',
  'Elo, partidas ao vivo e conquistas de League, CS2 e VALORANT',
  'Os efeitos de perfil e temas que existem hoje',
  'Mascote do servidor sem IA: boas-vindas, respostas e avisos na call',
]

interface Recurso {
  o_que: string
  /** One for each column: included, not included, or how much. */
  valores: readonly (true | null | string)[]
  /** The columns where it is still to come. */
  chega?: readonly string[]
}

const NO_PRO = ['murel-pro', 'zelvo-pro']

export const PLANOS_LADO_A_LADO: { colunas: readonly { id: string; nome: string }[]; linhas: readonly Recurso[] } = {
  colunas: [
    { id: 'gratis', nome: 'Grátis' },
    { id: 'murel-plus', nome: 'Murel+' },
    { id: 'murel-pro', nome: 'Murel+ Pro' },
    { id: 'zelvo-pro', nome: 'Zelvo Pro' },
  ],
  linhas: [
    { o_que: 'Voz, câmera, chat e servidores', valores: [true, true, true, true] },
    {
      o_que: 'Tela compartilhada',
      valores: ['1080p 60', '1080p 60', '1440p ou 1080p 120', '1440p ou 1080p 120'],
      chega: NO_PRO,
    },
    { o_que: 'Anexos', valores: ['50 MB', '100 MB', '500 MB', '500 MB'] },
    { o_que: 'Efeitos e temas de hoje', valores: [true, true, true, true] },
    { o_que: 'Efeitos e temas exclusivos', valores: [null, true, true, true] },
    { o_que: 'Estilo do nome e moldura da foto', valores: [null, true, true, true] },
    { o_que: 'Impulsos de servidor', valores: [null, null, '2', '10'] },
    { o_que: 'Replay dos últimos 30 s', valores: [null, null, true, true], chega: NO_PRO },
    { o_que: 'Análise de partida com IA', valores: [null, null, '20/mês', '20/mês cada'], chega: NO_PRO },
    { o_que: 'Contas', valores: ['1', '1', '1', '5'] },
  ],
}

export const NIVEIS_DO_SERVIDOR = [
  {
    id: 'nivel-1',
    nome: 'Nível 1',
    impulsos: 2,
    resumo: '1 assinante Murel+ Pro já coloca o servidor da turma no Nível 1 sozinho.',
    inclui: [
      'Foto e capa animadas (GIF/vídeo) no topo do servidor e no convite',
      'Soundboard da comunidade ampliado para 60 sons salvos',
      'Som de entrada na call liberado para todos os membros do servidor',
      'Cargos com cor em degradê e ícone ao lado do nome na lista',
    ],
  },
  {
    id: 'nivel-2',
    nome: 'Nível 2',
    impulsos: 5,
    resumo: 'Para comunidades ativas: metade de um Zelvo Pro já fecha a conta.',
    inclui: [
      'Tudo do Nível 1',
      `Link de convite personalizado (${new URL(LINK_CONVITE).host}/convite/seu-clan)`,
      'Anexos de 150 MB para todo mundo dentro deste servidor (mesmo na conta grátis)',
      'Mascote com voz neural própria nos avisos da call e comemorações de subida de elo',
      '150 sons no Soundboard do servidor',
    ],
  },
  {
    id: 'nivel-3',
    nome: 'Nível 3',
    impulsos: 10,
    resumo: '1 Zelvo Pro deixa o servidor do time no nível máximo na mesma hora.',
    inclui: [
      'Tudo do Nível 2',
      'Tema ambiental do servidor: paleta e atmosfera próprias quando alguém abre o servidor',
      'Insígnia exclusiva do servidor que os membros podem exibir no cartão de perfil',
      'Troféu permanente no cartão de perfil para os campeões de torneios do servidor',
      'Destaque na vitrine do Descobrir (para servidores verificados)',
    ],
  },
]

/** `desde` is a phase's first level, and `gato` the coat that its portrait wears. */
export const FASES_DO_MASCOTE: readonly { id: Fase; nome: string; desde: number; gato: string; texto: string }[] = [
  {
    id: 'filhote',
    nome: 'Filhote',
    desde: 1,
    gato: 'noite',
    texto:
      'Acabou de chegar na tolva. Dá boas-vindas, responde aos comandos, avisa as horas na call e aceita !carinho e !petisco.',
  },
  {
    id: 'jovem',
    nome: 'Jovem',
    desde: 5,
    gato: 'oceano',
    texto: 'Já conhece a turma: comemora no chat quem sobe de elo e lembra do aniversário do servidor. Ganha coleira.',
  },
  {
    id: 'adulto',
    nome: 'Adulto',
    desde: 15,
    gato: 'ouro',
    texto: 'O guardião do servidor: todo domingo à noite escreve o resumo da semana. Ganha o pingente.',
  },
  {
    id: 'lenda',
    nome: 'Lenda',
    desde: 30,
    gato: 'rosa',
    texto: 'Poucos chegam aqui. Ganha a coroa e uma aura dourada na lista de membros.',
  },
]
