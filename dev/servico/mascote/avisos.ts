import { randomUUID } from 'node:crypto'
import { FUSO, preencher, varsDoAviso } from '#comum/mascote/palavras.ts'
import { MAIOR_FALA, MASCOTE_VOZ_TOPIC } from '#comum/mascote/vozes.ts'
import type { Pecas } from '../pecas.ts'
import { relogio } from '../relogio.ts'
import { type Bicho, rodadaDeAgora } from './gatil.ts'
import type { Gravacoes } from './gravacoes.ts'

const MINUTO_MS = 60_000

/** "HH:MM" in Brasília. */
export const horaDe = new Intl.DateTimeFormat('pt-BR', { timeZone: FUSO, timeStyle: 'short' }).format

/** What fits one utterance and its packet, in whose JSON a control character would take six bytes. */
export const falavel = (texto: string): string =>
  texto
    .replace(/\p{Cc}+/gu, ' ')
    .slice(0, MAIOR_FALA)
    .toWellFormed()

/** A notice with as many of the names as fit. */
function fraseDe(texto: string, hora: string, nomes: readonly string[], agora: number): string {
  for (let ditos = nomes.length; ; ditos--) {
    const quem = ditos === nomes.length ? nomes : [...nomes.slice(0, ditos), ditos ? 'companhia' : 'pessoal']
    const frase = preencher(texto, varsDoAviso(hora, quem, agora))
    if (frase.length <= MAIOR_FALA || !ditos) return falavel(frase)
  }
}

/** The pet in its server's calls: it grows with who is there, and speaks its notices. */
export function criarRonda({ banco, gatil, salas, presenca, pessoas, midia }: Pecas, gravacoes: Gravacoes) {
  const ocupadas = (servidor: string) =>
    salas
      .deVoz(servidor)
      .map((room) => ({ room, contas: presenca.naSala(room) }))
      .filter(({ contas }) => contas.length)

  function contarOTempo({ servidor, rodada }: Bicho): void {
    if (rodada === rodadaDeAgora()) return
    banco.fazer('UPDATE mascote SET rodada = ? WHERE servidor = ?', rodadaDeAgora(), servidor)
    for (const conta of ocupadas(servidor).flatMap(({ contas }) => contas)) gatil.ganhar(servidor, conta, 'call')
  }

  async function falar({ servidor, mascote }: Bicho, room: string, texto: string): Promise<void> {
    const audio = await gravacoes.gravar(servidor, texto)
    const pacote = { t: 'mascote:fala', room, id: randomUUID(), texto, voz: mascote.avisosDeVoz.voz }
    await midia.avisar(room, MASCOTE_VOZ_TOPIC, { ...pacote, ...(audio && { audio, servidor }) })
  }

  /** During a notice's minute each room hears it once; that is written first, so a restart doesn't repeat it. */
  function avisar(bicho: Bicho): void {
    const { ligado, lista } = bicho.mascote.avisosDeVoz
    const agora = relogio.agora()
    const hora = horaDe(agora)
    // Notices of the same minute are said as one: a second packet would cut the first short.
    const textos = lista.filter((aviso) => aviso.hora === hora).map(({ texto }) => texto)
    if (!ligado || !textos.length) return
    for (const { room, contas } of ocupadas(bicho.servidor)) {
      const inedito = banco.fazer(
        'INSERT INTO avisoDado VALUES (?1, ?2) ON CONFLICT DO UPDATE SET minuto = ?2 WHERE minuto <> ?2',
        room,
        Math.floor(agora / MINUTO_MS),
      )
      if (!inedito) continue
      const frase = fraseDe(textos.join(' '), hora, contas.map(pessoas.nome), agora)
      falar(bicho, room, frase).catch((erro) => console.error('[servico]', erro))
    }
  }

  return (bicho: Bicho): void => {
    contarOTempo(bicho)
    avisar(bicho)
  }
}
