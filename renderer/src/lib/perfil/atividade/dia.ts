// The day so far, in a headline and a few sentences.

import type { Hoje } from '#comum/tipos/atividade.ts'
import { horaDoServico } from '../../estado/horaDoServico.ts'
import { plural } from '../../pagina/plural.ts'
import { duracao } from './textos.ts'

/** So near to the usual is the usual. */
const FOLGA_PORCENTO = 15
/** From this hour on, a quiet day will stay one. */
const HORA_DA_NOITE = 20

export interface Comparacao {
  tom: 'igual' | 'mais' | 'menos' | 'cedo'
  texto: string
}

export function comparar(hoje: number, normal: Hoje['normal'], horaAgora: number): Comparacao | null {
  const usual = normal?.vozPorDia
  if (!usual) return null
  const diferenca = hoje - usual
  if (100 * Math.abs(diferenca) <= FOLGA_PORCENTO * usual) return { tom: 'igual', texto: 'no seu ritmo de sempre' }
  if (diferenca > 0) return { tom: 'mais', texto: `${duracao(diferenca)} a mais que o seu normal` }
  if (horaAgora >= HORA_DA_NOITE) {
    return { tom: 'menos', texto: `um dia mais calmo que o seu normal (${duracao(usual)})` }
  }
  return { tom: 'cedo', texto: `o seu normal é ${duracao(usual)} por dia — o dia ainda não acabou` }
}

export const totaisDoDia = ({ voz, jogos, mensagens, lol }: Hoje) => ({
  voz: voz.minutos,
  jogo: jogos.reduce((soma, { minutos }) => soma + minutos, 0),
  msgs: mensagens.servidor + mensagens.privado,
  lol: lol?.partidas ?? 0,
})

const emMensagens = (n: number) => plural(n, 'mensagem', 'mensagens')
const emPartidas = (n: number) => plural(n, 'partida', 'partidas')

function manchete({ voz, jogo, msgs, lol }: ReturnType<typeof totaisDoDia>): string {
  if (voz > 0 && voz >= jogo) return `Hoje você passou ${duracao(voz)} em chamada`
  if (jogo > 0) return `Hoje você jogou ${duracao(jogo)}`
  return msgs > 0 ? `Hoje foi dia de conversa: ${emMensagens(msgs)}` : `Hoje foi dia de LoL: ${emPartidas(lol)}`
}

function doCanal({ voz: { canais } }: Hoje, nomeDoCanal: (id: string) => string) {
  const [primeiro, segundo] = canais
  return primeiro && segundo && `Seu canal do dia foi #${nomeDoCanal(primeiro.canal)} (${duracao(primeiro.minutos)}).`
}

function daCompanhia({ com: [primeira, ...outras] }: Hoje) {
  const depois = outras.length ? `, depois ${outras.map(({ nome }) => nome).join(' e ')}` : ''
  return primeira && `Quem mais esteve com você: ${primeira.nome} (${duracao(primeira.minutos)})${depois}.`
}

function dosJogos({ jogos }: Hoje) {
  const [primeiro] = jogos
  if (!primeiro) return
  const tempo = duracao(primeiro.minutos)
  return jogos.length === 1
    ? `Jogou ${primeiro.jogo} por ${tempo}.`
    : `Jogou ${jogos.length} jogos, mais ${primeiro.jogo} (${tempo}).`
}

function doLol({ lol }: Hoje) {
  if (!lol?.partidas) return
  const { partidas, vitorias, melhor } = lol
  const placar = `${plural(vitorias, 'vitória', 'vitórias')} e ${plural(partidas - vitorias, 'derrota', 'derrotas')}`
  const destaque = melhor ? ` — a melhor foi de ${melhor.campeao}, ${melhor.kda}` : ''
  return `No LoL: ${emPartidas(partidas)}, ${placar}${destaque}.`
}

function dasMensagens({ mensagens: { servidor, privado } }: Hoje) {
  if (!servidor && !privado) return
  const mandou = `Mandou ${emMensagens(servidor + privado)}`
  if (servidor && privado) return `${mandou}: ${servidor} nos canais e ${privado} no privado.`
  return privado ? `${mandou} no privado.` : `${mandou}.`
}

export interface FeedbackDoDia {
  titulo: string
  frases: string[]
  comparacao?: Comparacao | null
  vazio: boolean
}

export function feedbackDoDia(
  hoje: Hoje,
  { nomeDoCanal = (id: string) => id, horaAgora = new Date(horaDoServico()).getHours() } = {},
): FeedbackDoDia {
  const totais = totaisDoDia(hoje)
  if (!Object.values(totais).some(Boolean)) {
    const usual = hoje.normal?.vozPorDia
    return {
      vazio: true,
      titulo: `${horaAgora < 12 ? 'Bom dia! ' : ''}Seu dia no Murel ainda não começou.`,
      frases: usual ? [`Nos dias em que você aparece, costuma passar ${duracao(usual)} em chamada.`] : [],
    }
  }
  const { voz, jogo } = totais
  const comparacao = voz > 0 ? comparar(voz, hoje.normal, horaAgora) : null
  // A day of more game than call has the game in its headline.
  const jogos = jogo > 0 && voz >= jogo ? dosJogos(hoje) : undefined
  const frases = [doCanal(hoje, nomeDoCanal), daCompanhia(hoje), jogos, doLol(hoje), dasMensagens(hoje)]
  return {
    vazio: false,
    titulo: `${manchete(totais)}${comparacao ? ` — ${comparacao.texto}` : ''}.`,
    frases: frases.filter((frase) => frase !== undefined),
    comparacao,
  }
}
