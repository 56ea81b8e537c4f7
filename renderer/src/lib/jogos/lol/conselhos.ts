// The coach of a running match: a few rules over one read, of which the heaviest are shown.
import { emFrase } from '#comum/emFrase.ts'
import type { JogadorAoVivo, PartidaLolAoVivo } from '#comum/lol/partida.ts'
import type { CampeaoDoPatch, Tabela } from '#comum/lol/patch.ts'
import type { Dica } from '../dica.ts'
import { serveParaMim } from './composicao.ts'
import { adversarioDaRota } from './rotas.ts'
import { campeaoPeloNome, type Item, listarPorId } from './tabela.ts'

const TETO = 3
const OURO_DE_ITEM_COMPLETO = 2000
const OURO_PARA_VOLTAR = 1000
/** Before this the lane says nothing yet. */
const COMECO_DA_ROTA_S = 300
/** A champion that the table lacks counts as neither a mage nor a tank. */
const DESCONHECIDO: CampeaoDoPatch = { nome: '', dano: 'kPhysical' }

/** The cheapest item against healing that suits the champion. */
const grievousParaMim = (tabela: Tabela, campeao: CampeaoDoPatch): Item | null =>
  listarPorId(tabela.itens)
    .filter((item) => item.grievous && serveParaMim(item, campeao))
    .sort((a, b) => a.preco - b.preco)[0] ?? null

function cenaDe(partida: PartidaLolAoVivo, tabela: Tabela, eu: JogadorAoVivo) {
  const fichaDe = ({ campeao }: JogadorAoVivo) => campeaoPeloNome(tabela, campeao)
  return {
    ...{ tabela, eu, fichaDe },
    tempo: partida.tempo,
    meus: partida.eu,
    meuCampeao: fichaDe(eu) ?? DESCONHECIDO,
    aliados: partida.jogadores.filter(({ aliado }) => aliado),
    inimigos: partida.jogadores.filter(({ aliado }) => !aliado),
    ele: adversarioDaRota(partida),
    temContra: ({ itens }: JogadorAoVivo, sinal: string) =>
      itens.some((id) => tabela.itens[id]?.contra?.includes(sinal)),
  }
}

type Regra = (cena: ReturnType<typeof cenaDe>) => Dica | null

const dica = (chave: string, peso: number, titulo: string, texto: string): Dica => ({ chave, peso, titulo, texto })

const ferimentos: Regra = ({ tabela, aliados, inimigos, fichaDe, meuCampeao }) => {
  const curam = inimigos.filter((inimigo) => fichaDe(inimigo)?.cura).map(({ campeao }) => campeao)
  if (curam.length < 2 || aliados.some(({ itens }) => itens.some((id) => tabela.itens[id]?.grievous))) return null
  const item = grievousParaMim(tabela, meuCampeao)
  const custo = item ? ` — ${item.nome} custa ${item.preco}` : ''
  return { ...dica('grievous', 100, 'Ninguém tem Ferimentos Graves', `${emFrase(curam)} se curam${custo}.`), item }
}

const defesa: Regra = ({ eu, meus, inimigos, fichaDe, temContra }) => {
  const com = (dano: string) => inimigos.filter((inimigo) => fichaDe(inimigo)?.dano === dano).length
  const [fisicos, magicos] = [com('kPhysical'), com('kMagic')]
  if (fisicos >= 3 && !temContra(eu, 'AD')) {
    const texto = `${fisicos} deles são dano físico e você está com ${meus.armadura} de armadura.`
    return dica('armadura', 80, 'Sem nada de armadura', texto)
  }
  if (magicos < 3 || temContra(eu, 'AP')) return null
  const texto = `${magicos} deles são dano mágico e você está com ${meus.resistenciaMagica} de resistência mágica.`
  return dica('rm', 80, 'Sem nada de resistência mágica', texto)
}

const penetracao: Regra = ({ meus, meuCampeao, inimigos, temContra }) => {
  const { sinal, resistencia, fixa, porCento } =
    meuCampeao.dano === 'kMagic'
      ? {
          sinal: 'AP',
          resistencia: 'resistência mágica',
          fixa: meus.penetracaoMagica,
          porCento: meus.penetracaoMagicaPct,
        }
      : { sinal: 'AD', resistencia: 'armadura', fixa: meus.penetracaoArmadura, porCento: meus.penetracaoArmaduraPct }
  const protegidos = inimigos.filter((inimigo) => temContra(inimigo, sinal)).length
  if (protegidos < 2 || fixa > 0 || porCento < 0) return null
  const texto = `${protegidos} deles já compraram ${resistencia} e você está sem penetração.`
  return dica('penetracao', 70, 'Eles estão subindo resistência', texto)
}

const ouroParado: Regra = ({ eu, meus: { ouro } }) => {
  if (ouro < OURO_DE_ITEM_COMPLETO) return null
  const titulo = `${ouro} de ouro parado`
  return eu.morto
    ? dica('ouro', 60, titulo, 'Você está morto e com ouro para item completo.')
    : dica('ouro', 40, titulo, 'Dá para comprar item completo na próxima volta.')
}

const adversarioMorto: Regra = ({ ele }) =>
  ele?.morto && ele.voltaEm > 8
    ? dica('adversario-morto', 130, `${ele.campeao} morto`, `Volta em ${ele.voltaEm}s — a rota é sua.`)
    : null

const timeMorto: Regra = ({ inimigos }) => {
  const voltas = inimigos.filter(({ morto }) => morto).map(({ voltaEm }) => voltaEm)
  if (voltas.length < 3) return null
  const texto = `O último volta em ${Math.max(...voltas)}s — janela para objetivo.`
  return dica('time-morto', 140, `${voltas.length} inimigos mortos`, texto)
}

const mortoComprando: Regra = ({ eu, meus: { ouro } }) =>
  eu.morto && eu.voltaEm > 5 && ouro >= OURO_PARA_VOLTAR
    ? dica('morto-comprando', 90, `Você volta em ${eu.voltaEm}s`, `${ouro} de ouro para gastar quando nascer.`)
    : null

const naRota: Regra = ({ eu, ele, tempo }) => {
  if (!ele || tempo <= COMECO_DA_ROTA_S) return null
  const [cs, niveis] = [eu.cs - ele.cs, eu.nivel - ele.nivel]
  const atrasos = [cs <= -15 && `${-cs} de CS a menos`, niveis <= -2 && `${-niveis} níveis atrás`].filter(Boolean)
  if (atrasos.length) return dica('rota', 50, `Atrás do ${ele.campeao} na sua rota`, atrasos.join(' · '))
  if (niveis < 2 || ele.morto) return null
  return dica('rota-frente', 45, `${niveis} níveis à frente do ${ele.campeao}`, 'Momento de pressionar a rota.')
}

const REGRAS = [ferimentos, defesa, penetracao, ouroParado, adversarioMorto, timeMorto, mortoComprando, naRota]

export function conselhos(partida: PartidaLolAoVivo, tabela: Tabela | null): Dica[] {
  const eu = partida.jogadores.find((jogador) => jogador.eu)
  if (!eu || !tabela) return []
  const cena = cenaDe(partida, tabela, eu)
  return REGRAS.flatMap((regra) => regra(cena) ?? [])
    .sort((a, b) => b.peso - a.peso)
    .slice(0, TETO)
}

/** The user and their lane opponent. */
export function meuConfronto(partida: PartidaLolAoVivo) {
  const [eu, dele] = [partida.jogadores.find((jogador) => jogador.eu), adversarioDaRota(partida)]
  return eu && dele ? { eu, dele, rota: eu.rota } : null
}
