// A small patch and a match in it, for the tests of League's pages.
import type { JogadorAoVivo, PartidaLolAoVivo } from '#comum/lol/partida.ts'
import type { CampeaoDoPatch, ItemDoPatch, Tabela } from '#comum/lol/patch.ts'
import { POSICAO_DA_ROTA } from '#comum/lol/rotas.ts'

const item = (nome: string, preco: number, resto: Partial<ItemDoPatch>) => ({ nome, preco, icone: '', ...resto })
const runa = (arvore: number) => ({ nome: 'Runa', icone: '', arvore })

/** Ids 1 to 5 are the user's team, lane by lane; the user is the 3. */
const CAMPEOES: CampeaoDoPatch[] = [
  ...['Garen', 'Lee Sin', 'Ahri', 'Jinx', 'Thresh'].map((nome) => ({ nome, dano: 'kMagic' as const })),
  { nome: 'Darius', dano: 'kPhysical', cura: true, dur: 2 },
  { nome: 'Viego', dano: 'kPhysical', cura: true, papeis: ['assassin'] },
  { nome: 'Syndra', dano: 'kMagic' },
  { nome: "Kai'Sa", dano: 'kMixed' },
  { nome: 'Leona', dano: 'kMagic', dur: 3 },
]

export const TABELA: Tabela = {
  pronto: true,
  campeoes: Object.fromEntries(CAMPEOES.map((campeao, i) => [i + 1, campeao])),
  itens: {
    10: item('Espinhos', 2000, { perfil: 'tanque', grievous: true, contra: ['AD', 'Healing'] }),
    11: item('Morello', 2850, { perfil: 'magico', grievous: true, contra: ['Healing'] }),
    12: item('Zhonya', 3250, { perfil: 'magico', contra: ['AD', 'BurstDamage'] }),
    13: item('Braçadeira', 1600, { contra: ['AD'] }),
    14: item('Véu', 3000, { perfil: 'magico', contra: ['AP'] }),
  },
  runas: { 1: runa(8100), 2: runa(8100), 3: runa(8100), 4: runa(8100), 5: runa(8200), 6: runa(8200) },
  estilos: {},
  invocador: {},
}

export function partidaDeTeste(
  porCampeao: Record<string, Partial<JogadorAoVivo>> = {},
  meus: Partial<PartidaLolAoVivo['eu']> = {},
): PartidaLolAoVivo {
  return {
    ...{ id: 'partida', tempo: 600, modo: 'CLASSIC', mapa: 11, meuTime: 'ORDER', eventos: [] },
    jogadores: CAMPEOES.map(({ nome }, i) => ({
      ...{ nivel: 9, morto: false, voltaEm: 0, abates: 0, mortes: 0, assistencias: 0, cs: 70, visao: 0, itens: [] },
      ...{ riotId: `Jogador ${i}#BR1`, campeao: nome, chave: null, rota: null, aliado: i < 5, eu: i === 2 },
      time: i < 5 ? 'ORDER' : 'CHAOS',
      posicaoCrua: Object.values(POSICAO_DA_ROTA)[i % 5] ?? null,
      ...porCampeao[nome],
    })),
    eu: {
      ...{
        ouro: 0,
        nivel: 9,
        armadura: 50,
        resistenciaMagica: 40,
        vidaMax: 1400,
        danoDeAtaque: 70,
        poderDeHabilidade: 90,
      },
      ...{ penetracaoArmadura: 0, penetracaoArmaduraPct: 0, penetracaoMagica: 0, penetracaoMagicaPct: 0 },
      ...meus,
    },
  }
}
