import * as v from 'valibot'
import { cargaDoMascote, type Mascote, registroDoMascote } from '#comum/mascote/registro.ts'
import type { Ban } from '#comum/tipos/gestao.ts'
import type {
  ConviteAtivo,
  ConviteNovo,
  MembrosDoServidor,
  PreviaDeConvite,
  Requisitos,
  Servidor,
} from '#comum/tipos/servidores.ts'
import { rota } from '../operacoes.ts'
import { pedir, pedirLimpo, vazio } from './pedir.ts'

/** Servers, members, bans and activity. */
export const servidores = {
  servidores: pedir<[], { servidores: Servidor[]; equipe: boolean }>(
    'GET /servers',
    'Não consegui carregar seus servidores.',
  ),
  requisitosServidor: pedir<[], Requisitos>('GET /servers/requisitos', 'Não consegui conferir sua conta.'),
  criarServidor: pedir<[name: string, termos: string], { servidor: Servidor }>(
    'POST /servers',
    'Não consegui criar o servidor.',
    (name, termos) => ({ name, termos }),
  ),
  membrosServidor: pedir<[id: string], MembrosDoServidor>(
    ['GET', (id) => rota`/servers/${id}/membros`],
    'Não consegui carregar os membros.',
  ),
  sairServidor: pedir<[id: string]>(
    ['DELETE', (id) => rota`/servers/${id}/membros/eu`],
    'Não consegui sair do servidor.',
  ),
  /** `confirmar` is the server's name, as its owner typed it. */
  excluirServidor: pedir<[id: string, confirmar: string]>(
    ['DELETE', (id) => rota`/servers/${id}`],
    'Não consegui excluir o servidor.',
    (_, confirmar) => ({ confirmar }),
  ),
  expulsarDoServidor: pedir<[id: string, conta: string, motivo?: string]>(
    ['POST', (id, conta) => rota`/servers/${id}/membros/${conta}/expulsar`],
    'Não consegui expulsar.',
    (_, __, motivo) => ({ motivo }),
  ),
  banirDoServidor: pedir<[id: string, conta: string, motivo?: string]>(
    ['POST', (id) => rota`/servers/${id}/bans`],
    'Não consegui banir.',
    (_, conta, motivo) => ({ conta, motivo }),
  ),
  bansDoServidor: pedir<[id: string], { bans: Ban[] }>(
    ['GET', (id) => rota`/servers/${id}/bans`],
    'Não consegui carregar os banidos.',
  ),
  desbanir: pedir<[id: string, conta: string]>(
    ['DELETE', (id, conta) => rota`/servers/${id}/bans/${conta}`],
    'Não consegui desbanir.',
  ),
  atividadeServidores: pedir<[], { atividade: Record<string, { ultima: number; mencao: number }>; agora: number }>(
    'GET /servers/atividade',
    'Não consegui ver as novidades dos servidores.',
  ),
}

/** The pet that lives in a server. */
export const mascote = {
  mascote: pedirLimpo(cargaDoMascote)<[id: string]>(
    ['GET', (id) => rota`/servers/${id}/mascote`],
    'Não consegui carregar o mascote.',
  ),
  salvarMascote: pedirLimpo(v.object({ mascote: registroDoMascote }))<[id: string, dados: Mascote]>(
    ['PUT', (id) => rota`/servers/${id}/mascote`],
    'Não consegui salvar o mascote.',
    (_, dados) => dados,
  ),
  removerMascote: pedir<[id: string]>(
    ['DELETE', (id) => rota`/servers/${id}/mascote`],
    'Não consegui remover o mascote.',
  ),
  ouvirMascote: pedir<[id: string, texto: string], { audio: string }>(
    ['POST', (id) => rota`/servers/${id}/mascote/ouvir`],
    'A voz não respondeu agora. Tente de novo.',
    (_, texto) => ({ texto }),
  ),
}

export const convites = {
  criarConvite: pedir<[id: string, opcoes: { dias: number; usos: number; codigoPersonalizado?: string }], ConviteNovo>(
    ['POST', (id) => rota`/servers/${id}/convites`],
    'Não consegui criar o convite.',
    (_, { dias, usos, codigoPersonalizado }) => ({ dias, usos, codigoPersonalizado: codigoPersonalizado || undefined }),
  ),
  convites: pedir<[id: string], { convites: ConviteAtivo[] }>(
    ['GET', (id) => rota`/servers/${id}/convites`],
    'Não consegui carregar os convites.',
  ),
  revogarConvite: pedir<[id: string, convite: string]>(
    ['DELETE', (id, convite) => rota`/servers/${id}/convites/${convite}`],
    'Não consegui revogar o convite.',
  ),
  previaConvite: pedir<[codigo: string], PreviaDeConvite>(
    ['GET', (codigo) => rota`/convites/${codigo}`],
    'Convite inválido ou expirado.',
  ),
  entrarConvite: pedir<[codigo: string], { servidor: Servidor }>(
    ['POST', (codigo) => rota`/convites/${codigo}/entrar`],
    'Não consegui entrar no servidor.',
    vazio,
  ),
}

/** Servers that anybody may find, and how a server shows itself there. */
export const descoberta = {
  descobrir: pedir<[q?: string, cursor?: string], { servidores: Servidor[]; cursor?: string }>(
    ['GET', (q = '', cursor) => `/discover?${new URLSearchParams({ q, ...(cursor && { cursor }) })}`],
    'Não consegui carregar o Descobrir.',
  ),
  entrarDescobrir: pedir<[id: string]>(
    ['POST', (id) => rota`/discover/${id}/entrar`],
    'Não consegui entrar no servidor.',
    vazio,
  ),
  perfilServidor: pedir<[id: string, patch: { descricao?: string; listado?: boolean }], { servidor: Servidor }>(
    ['PATCH', (id) => rota`/servers/${id}/perfil`],
    'Não consegui salvar o perfil do servidor.',
    (_, patch) => patch,
  ),
  removerImagemServidor: pedir<[id: string, tipo: 'icone' | 'capa'], { servidor?: Servidor }>(
    ['DELETE', (id, tipo) => rota`/servers/${id}/imagem/${tipo}`],
    'Não consegui remover a imagem.',
  ),
}
