import * as v from 'valibot'
import { arquivo, texto as escrito, listaDe, MAIS_PESSOAS, sim, talvez } from '#comum/limpeza.ts'
import {
  type CargaDoMascote,
  cargaDoMascote,
  type Mascote,
  type RegistroDoMascote,
  registroDoMascote,
} from '#comum/mascote/registro.ts'
import { type Ban, ban } from '#comum/tipos/gestao.ts'
import {
  type AtividadeDosServidores,
  atividadeDosServidores,
  type ConviteAtivo,
  type ConviteNovo,
  conviteAtivo,
  conviteNovo,
  type MembrosDoServidor,
  membrosDoServidor,
  type PreviaDeConvite,
  previaDeConvite,
  type Requisitos,
  requisitos,
  type Servidor,
  servidor,
} from '#comum/tipos/servidores.ts'
import { rota, texto, vazio } from '../operacoes.ts'

const umServidor = v.object({ servidor })
/** Some changes answer the server as it then is. */
export const servidorMudado = v.object({ servidor: talvez(servidor) })

/** Servers, members, bans and activity. */
export const servidores = {
  servidores: texto<[], { servidores: Servidor[]; equipe: boolean }>(
    'GET /servers',
    'Não consegui carregar seus servidores.',
    { repetida: true, forma: v.object({ servidores: listaDe(servidor), equipe: sim }) },
  ),
  requisitosServidor: texto<[], Requisitos>('GET /servers/requisitos', 'Não consegui conferir sua conta.', {
    forma: requisitos,
  }),
  criarServidor: texto<[name: string, termos: Requisitos['termos']], { servidor: Servidor }>(
    'POST /servers',
    'Não consegui criar o servidor.',
    { corpo: (name, termos) => ({ name, termos }), forma: umServidor },
  ),
  membrosServidor: texto<[id: string], MembrosDoServidor>(
    ['GET', (id) => rota`/servers/${id}/membros`],
    'Não consegui carregar os membros.',
    { repetida: true, forma: membrosDoServidor },
  ),
  sairServidor: texto<[id: string]>(
    ['DELETE', (id) => rota`/servers/${id}/membros/eu`],
    'Não consegui sair do servidor.',
  ),
  /** `confirmar` is the server's name, as its owner typed it. */
  excluirServidor: texto<[id: string, confirmar: string]>(
    ['DELETE', (id) => rota`/servers/${id}`],
    'Não consegui excluir o servidor.',
    { corpo: (_, confirmar) => ({ confirmar }) },
  ),
  expulsarDoServidor: texto<[id: string, conta: string, motivo?: string]>(
    ['POST', (id, conta) => rota`/servers/${id}/membros/${conta}/expulsar`],
    'Não consegui expulsar.',
    { corpo: (_, __, motivo) => ({ motivo }) },
  ),
  banirDoServidor: texto<[id: string, conta: string, motivo?: string]>(
    ['POST', (id) => rota`/servers/${id}/bans`],
    'Não consegui banir.',
    { corpo: (_, conta, motivo) => ({ conta, motivo }) },
  ),
  bansDoServidor: texto<[id: string], { bans: Ban[] }>(
    ['GET', (id) => rota`/servers/${id}/bans`],
    'Não consegui carregar os banidos.',
    { forma: v.object({ bans: listaDe(ban, MAIS_PESSOAS) }) },
  ),
  desbanir: texto<[id: string, conta: string]>(
    ['DELETE', (id, conta) => rota`/servers/${id}/bans/${conta}`],
    'Não consegui desbanir.',
  ),
  atividadeServidores: texto<[], AtividadeDosServidores>(
    'GET /servers/atividade',
    'Não consegui ver as novidades dos servidores.',
    { forma: atividadeDosServidores },
  ),
}

/** The pet that lives in a server. */
export const mascote = {
  mascote: texto<[id: string], CargaDoMascote>(
    ['GET', (id) => rota`/servers/${id}/mascote`],
    'Não consegui carregar o mascote.',
    { forma: cargaDoMascote },
  ),
  salvarMascote: texto<[id: string, dados: Mascote], { mascote: RegistroDoMascote }>(
    ['PUT', (id) => rota`/servers/${id}/mascote`],
    'Não consegui salvar o mascote.',
    { corpo: (_, dados) => dados, forma: v.object({ mascote: registroDoMascote }) },
  ),
  removerMascote: texto<[id: string]>(
    ['DELETE', (id) => rota`/servers/${id}/mascote`],
    'Não consegui remover o mascote.',
  ),
  ouvirMascote: texto<[id: string, texto: string], { audio: string }>(
    ['POST', (id) => rota`/servers/${id}/mascote/ouvir`],
    'A voz não respondeu agora. Tente de novo.',
    { semEfeito: true, corpo: (_, texto) => ({ texto }), forma: v.object({ audio: arquivo }) },
  ),
}

export const convites = {
  criarConvite: texto<[id: string, opcoes: { dias: number; usos: number; codigoPersonalizado?: string }], ConviteNovo>(
    ['POST', (id) => rota`/servers/${id}/convites`],
    'Não consegui criar o convite.',
    {
      corpo: (_, { dias, usos, codigoPersonalizado }) => ({
        dias,
        usos,
        codigoPersonalizado: codigoPersonalizado || undefined,
      }),
      forma: conviteNovo,
    },
  ),
  convites: texto<[id: string], { convites: ConviteAtivo[] }>(
    ['GET', (id) => rota`/servers/${id}/convites`],
    'Não consegui carregar os convites.',
    { forma: v.object({ convites: listaDe(conviteAtivo) }) },
  ),
  revogarConvite: texto<[id: string, convite: string]>(
    ['DELETE', (id, convite) => rota`/servers/${id}/convites/${convite}`],
    'Não consegui revogar o convite.',
  ),
  previaConvite: texto<[codigo: string], PreviaDeConvite>(
    ['GET', (codigo) => rota`/convites/${codigo}`],
    'Convite inválido ou expirado.',
    { forma: previaDeConvite },
  ),
  entrarConvite: texto<[codigo: string], { servidor: Servidor }>(
    ['POST', (codigo) => rota`/convites/${codigo}/entrar`],
    'Não consegui entrar no servidor.',
    { corpo: vazio, forma: umServidor },
  ),
}

/** Servers that anybody may find, and how a server shows itself there. */
export const descoberta = {
  descobrir: texto<[q?: string, cursor?: string], { servidores: Servidor[]; cursor?: string | undefined }>(
    ['GET', (q = '', cursor) => `/discover?${new URLSearchParams({ q, ...(cursor && { cursor }) })}`],
    'Não consegui carregar o Descobrir.',
    { forma: v.object({ servidores: listaDe(servidor), cursor: escrito }) },
  ),
  entrarDescobrir: texto<[id: string]>(
    ['POST', (id) => rota`/discover/${id}/entrar`],
    'Não consegui entrar no servidor.',
    { corpo: vazio },
  ),
  perfilServidor: texto<
    [id: string, patch: { descricao?: string; listado?: boolean }],
    { servidor?: Servidor | undefined }
  >(['PATCH', (id) => rota`/servers/${id}/perfil`], 'Não consegui salvar o perfil do servidor.', {
    corpo: (_, patch) => patch,
    forma: servidorMudado,
  }),
  removerImagemServidor: texto<[id: string, tipo: 'icone' | 'capa'], { servidor?: Servidor | undefined }>(
    ['DELETE', (id, tipo) => rota`/servers/${id}/imagem/${tipo}`],
    'Não consegui remover a imagem.',
    { forma: servidorMudado },
  ),
}
