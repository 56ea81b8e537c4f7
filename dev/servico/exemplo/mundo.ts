import type { Servico } from '../index.ts'
import { criarMorador } from './morador.ts'
import { criarServidor } from './servidor.ts'

/** Who lives in the example, by the name that `--pessoa` takes. */
export const NOMES = {
  ana: 'Ana Ribeiro',
  bia: 'Bia Tanaka',
  caio: 'Caio Moraes',
  duda: 'Duda Albuquerque',
  enzo: 'Enzo Ferraz',
  fe: 'Fê Nogueira',
  gui: 'Gui Santana',
  helo: 'Helô Prado',
  igor: 'Igor Batista',
  ju: 'Ju Carvalho',
  kaue: 'Kauê Lima',
  lia: 'Lia Monteiro',
}

/** The people and the places that everything else in the example happens among. */
export async function fundar(servico: Servico) {
  const pessoas = Object.fromEntries(
    Object.entries(NOMES).map(([chave, nome]) => [chave, criarMorador(servico, nome)]),
  ) as Record<keyof typeof NOMES, ReturnType<typeof criarMorador>>
  const { ana, bia, caio, duda, enzo, fe, gui, helo, igor, ju, kaue, lia } = pessoas
  for (const dono of [ana, caio, helo]) dono.habilitarDono()
  servico.pecas.banco.fazer(`UPDATE conta SET papel = 'admin' WHERE id = ?`, helo.id)

  const servidores = {
    /** Ana's own. */
    clube: await criarServidor(ana, 'Clube do CS', {
      textos: ['táticas', 'clipes', 'procura-se-quinto'],
      vozes: ['Competitivo', 'Resenha'],
      membros: [bia, caio, duda, enzo, fe, gui, igor, ju],
      matiz: 345,
    }),
    /** Caio's, where Ana and Bia are plain members. */
    taverna: await criarServidor(caio, 'Taverna do Dragão', {
      textos: ['mesa-de-sexta', 'fichas', 'memes'],
      vozes: ['Mesa principal'],
      membros: [ana, bia, duda, helo, kaue, lia],
      matiz: 170,
      descricao: 'RPG de mesa toda sexta, jogo cooperativo no resto da semana. Iniciantes são bem-vindos.',
    }),
    /** Without pictures. */
    madrugada: await criarServidor(helo, 'Turma da Madrugada', { membros: [ana, gui, ju] }),
    /** Listed, and neither Ana nor Bia is in it. */
    fenda: await criarServidor(helo, 'Fenda Brasil', {
      textos: ['duo', 'builds'],
      membros: [enzo, fe, kaue],
      matiz: 225,
      descricao: 'Ache duo, monte time para o torneio do mês e suba de elo em boa companhia.',
    }),
  }
  return { servico, pessoas, servidores }
}

export type Mundo = Awaited<ReturnType<typeof fundar>>
