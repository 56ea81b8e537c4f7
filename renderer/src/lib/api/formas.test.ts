import { expect, test } from 'vitest'
import { amigos } from './amigos.ts'
import { createCommunityApi } from './comunidades/index.ts'
import { conquistas } from './conquistas.ts'
import { jogos } from './jogos.ts'
import { loja } from './loja.ts'
import { novidades } from './novidades.ts'
import { operarTodas } from './operacoes.ts'

let resposta: unknown
const authed = async () => Response.json(resposta)
const api = {
  ...createCommunityApi(authed),
  ...operarTodas(authed, { ...amigos, ...conquistas, ...jogos, ...loja, ...novidades }),
}

const DE_CANAIS = 'Não consegui carregar os canais e cargos. Tente novamente.'
const CANAL = { id: 'papo', kind: 'text', name: 'papo' }
const CARGO = { id: 'r1', name: 'Mestre', color: '#a78bfa', permissions: ['roles.manage', 'de.outra.versao'] }
const BIA = { id: 'bia', name: 'Bia', admin: false, roles: ['r1'] }
const CONQUISTA = { id: 'a', nome: 'A', jogo: 'cs2', raridade: 'raro' }
const EU = { venceu: true, campeao: 'Ahri' }
const META = { id: 'kp', nome: 'Abates', atual: 50, meta: 60 }

/** `sem`: what the caller gets, a failure's words or data, when the answer is null or lacks everything. */
test.each<[string, () => Promise<unknown>, sem: unknown, torta: object, limpa: object]>([
  [
    'the user’s servers',
    () => api.servidores(),
    'Não consegui carregar seus servidores.',
    { servidores: [null, { nome: 'sem id' }, { id: 's1', nome: 'Clube', membros: 'dez' }], equipe: 1 },
    { servidores: [{ id: 's1', nome: 'Clube', souDono: false, membros: undefined }], equipe: false },
  ],
  [
    'what creating a server takes',
    () => api.requisitosServidor(),
    'Não consegui conferir sua conta.',
    { podeCriar: true, falta: null, termos: 3 },
    { podeCriar: true, falta: [], termos: 3 },
  ],
  [
    'members',
    () => api.membrosServidor('s1'),
    'Não consegui carregar os membros.',
    { membros: [null, 'bia', 7], cargos: [null, CARGO], cargosDe: { bia: ['r1', null], caio: 'r1' }, mascote: 'gato' },
    { membros: ['bia'], cargos: [{ id: 'r1' }], cargosDe: { bia: ['r1'] }, mascote: null },
  ],
  [
    'the servers’ activity',
    () => api.atividadeServidores(),
    'Não consegui ver as novidades dos servidores.',
    { atividade: { s1: { ultima: 5, mencao: 'ontem' }, s2: null }, agora: 9 },
    { atividade: { s1: { ultima: 5, mencao: 0 } }, agora: 9 },
  ],
  [
    'channels',
    () => api.channelCatalog(),
    DE_CANAIS,
    { channels: [null, { id: 'sem tipo' }, CANAL], permissions: null },
    { channels: [CANAL], permissions: [] },
  ],
  [
    // Somebody without their list would lose every role with the next save.
    'roles',
    () => api.serverRoles(),
    DE_CANAIS,
    {
      roles: [null, CARGO],
      members: [BIA, { id: 'caio', roles: null }],
      permissions: { 'voice.lock': 'Trancar', x: 1 },
    },
    { roles: [CARGO], members: [BIA], permissions: { 'voice.lock': 'Trancar' } },
  ],
  [
    'bans',
    () => api.bansDoServidor('s1'),
    'Não consegui carregar os banidos.',
    { bans: [null, { conta: 'caio', quem: 'Caio', em: 1e300 }] },
    { bans: [{ conta: 'caio', quem: 'Caio', por: 'alguém', em: undefined }] },
  ],
  [
    'achievements',
    () => api.conquistas(),
    'Não consegui carregar as suas conquistas.',
    { conquistas: [null, { ...CONQUISTA, tier: 1e9 }], novas: null, horas: [] },
    { conquistas: [{ ...CONQUISTA, tier: undefined }], novas: undefined },
  ],
  [
    'a payment',
    () => api.lojaCheckout(),
    'Não foi possível iniciar o pagamento.',
    { pedido: { id: 'p1', metodo: 'pix', valor: 24.9, expiraEm: 'já' } },
    { id: 'p1', metodo: 'pix', valor: 24.9, expiraEm: undefined },
  ],
  [
    'a direct conversation',
    () => api.abrirDm('bia'),
    'Não consegui falar com o servidor agora. Tente de novo.',
    { conversa: { id: 'dm_bia', tipo: 'dm', membros: null } },
    { conversa: { id: 'dm_bia', membros: [] } },
  ],
  [
    'a career in League',
    () => api.lolPerfil(),
    {},
    {
      vinculado: true,
      perfil: { partidas: 3, carreira: { taxa: 60 }, colegas: null, recentes: [null, { id: 'BR1_1', ...EU }] },
    },
    { perfil: { carreira: { taxa: 60, kda: 0 }, colegas: [], recentes: [{ id: 'BR1_1', ...EU, abates: 0 }] } },
  ],
  [
    'goals in League',
    () => api.lolMetas(),
    {},
    { metas: { metas: [null, META], opcoes: null } },
    { metas: { metas: [{ ...META, ultimas: [] }], opcoes: [] } },
  ],
  [
    'a running match in League',
    () => api.riotPartida(),
    { partida: null },
    { partida: { jogadores: [null, { championId: 3, feiticos: null }] } },
    { partida: { jogadores: [{ championId: 3, aliado: false }] }, vinculado: true },
  ],
])('%s: what is right lives, and without it the operation speaks', async (_, chamar, sem, torta, limpa) => {
  const obter = (corpo: unknown) => {
    resposta = corpo
    return chamar().catch(({ message }: Error) => message)
  }
  for (const nada of [null, {}]) {
    const obtido = await obter(nada)
    if (typeof sem === 'string') expect(obtido).toBe(sem)
    else expect(obtido).toMatchObject(sem as object)
  }
  expect(await obter(torta)).toMatchObject(limpa)
})

test('an answer without a body fails in the row’s own words', async () => {
  const { abrirDm } = operarTodas(async () => new Response(''), amigos)
  await expect(abrirDm('bia')).rejects.toThrow('Não consegui falar com o servidor agora.')
})
