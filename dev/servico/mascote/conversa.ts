/*
 * Makes the pet take part in its server's text channels. Each call of the returned function first
 * greets newcomers, then reads the messages after the stored `lida` mark in order. A message earns
 * its author something and may hold a request, which is answered by a built-in command or a taught
 * reply. Progress is written to the database before the work it stands for, so a failure in
 * between skips an item instead of repeating it.
 */
import { preencher } from '#comum/mascote/palavras.ts'
import type { Mascote } from '#comum/mascote/registro.ts'
import { type Mencao, resolveMentions } from '#comum/mencoes.ts'
import type { Mensagem } from '../chat/mensagens.ts'
import type { Pecas } from '../pecas.ts'
import { relogio } from '../relogio.ts'
import { COMANDOS, type Comando, ehComando, simples } from './formas.ts'
import { type Bicho, ID_DO_MASCOTE } from './gatil.ts'
import { vidaDe } from './vida.ts'

const HUMOR_MS = 30 * 60_000
const ESCRITAS = ['text', 'image', 'video', 'file', 'gif']
/**
 * Without the `g` flag `test` keeps no position between calls, so this one expression can be
 * shared.
 */
const LETRA = /[\p{L}\p{N}_]/u

/**
 * `coluna` is pasted into SQL as a column name, so it must come from this table and not from what
 * somebody wrote.
 */
const AGRADOS = {
  carinho: { coluna: 'carinhos', humor: 'Ronronando', texto: 'Prrrr… mais um pouco, {nome}. Atrás da orelha.' },
  petisco: { coluna: 'petiscos', humor: 'De barriga cheia', texto: 'Nhac! Valeu, {nome}. Tem mais?' },
}

/** Whether a text holds this as a word of its own. */
function cita(texto: string, palavra: string): boolean {
  // Each occurrence is tried, since an early one may sit inside a longer word: in "gatos gato" the
  // "gato" at 0 is followed by "s", but the one at 6 stands alone.
  for (let i = texto.indexOf(palavra); i >= 0; i = texto.indexOf(palavra, i + 1)) {
    // `charAt` gives an empty string outside the text, so both ends count as word boundaries.
    if (!LETRA.test(texto.charAt(i - 1) + texto.charAt(i + palavra.length))) return true
  }
  return false
}

/** The rest of a message that names the pet; nothing when the name is only the start of somebody's longer one. */
function semONome({ texto, mencoes }: Mensagem, exibicao: string): string | undefined {
  const dePessoas: Mencao[] = JSON.parse(mencoes)
  // If the pet is Mimi and a person's mention covers 0 to 10 where the pet's covers 0 to 5, the
  // longer one wins and the pet wasn't called.
  const dele = resolveMentions(texto, [{ id: ID_DO_MASCOTE, exibicao }]).find(
    ({ id, start, end }) =>
      id === ID_DO_MASCOTE && !dePessoas.some((outra) => outra.start === start && outra.end > end),
  )
  // The space put in place of the name keeps the words on either side from merging into one.
  return dele && `${texto.slice(0, dele.start)} ${texto.slice(dele.end)}`
}

/** The keyword that a message asks for. Called by name without one, the pet tells what it knows. */
function pedidoDe(mensagem: Mensagem, { nome, respostas }: Mascote): string | undefined {
  // Longest first, because a search stops at its first hit: with "bom" ahead of "bom dia", the
  // longer trigger would never be chosen.
  const ensinadas = respostas.map(({ gatilho }) => simples(gatilho)).sort((a, b) => b.length - a.length)
  const palavras = [...ensinadas, ...COMANDOS]
  const texto = simples(mensagem.texto)
  const comando = palavras.find((palavra) => cita(texto, `!${palavra}`))
  // The name is looked for only when no "!" keyword was found. If neither is there, the result is
  // undefined and the pet stays silent.
  const resto = comando ? undefined : semONome(mensagem, nome)
  if (resto === undefined) return comando
  return palavras.find((palavra) => cita(simples(resto), palavra)) ?? 'ajuda'
}

/** The pet in its server's channels: it greets who came, and reads what people wrote since it last looked. */
export function criarConversa({ banco, gatil, membros, pessoas }: Pecas) {
  function agradar({ servidor }: Bicho, quem: string, agrado: keyof typeof AGRADOS): string {
    const { coluna, humor, texto } = AGRADOS[agrado]
    // The count is raised inside the database, not from `bicho`, whose copy may be older than
    // other strokes handled in the same pass.
    banco.fazer(
      `UPDATE mascote SET ${coluna} = ${coluna} + 1, humor = ?, humorAte = ? WHERE servidor = ?`,
      ...[humor, relogio.agora() + HUMOR_MS, servidor],
    )
    gatil.ganhar(servidor, quem, agrado)
    return preencher(texto, { nome: pessoas.nome(quem) })
  }

  const comandos: Record<Comando, (bicho: Bicho, quem: string) => string> = {
    ajuda({ mascote }) {
      const palavras = [...mascote.respostas.map(({ gatilho }) => gatilho), ...COMANDOS]
      return `Miau! Eu sei responder a: ${palavras.map((palavra) => `!${palavra}`).join(', ')}.`
    },
    carinho: (bicho, quem) => agradar(bicho, quem, 'carinho'),
    petisco: (bicho, quem) => agradar(bicho, quem, 'petisco'),
    mascote(bicho) {
      // The pet is read again because messages earlier in this pass may have changed its counts
      // and mood; `bicho` serves if it isn't found.
      const { faseNome, nivel, progresso, humor, carinhos, petiscos } = vidaDe(gatil.achar(bicho.servidor) ?? bicho)
      return [
        `${bicho.mascote.nome} · ${faseNome}, nível ${nivel} (${Math.round(100 * progresso)}% para o próximo)`,
        `${humor.texto} · carinhos: ${carinhos} · petiscos: ${petiscos}`,
      ].join('\n')
    },
  }

  function ler(bicho: Bicho, mensagem: Mensagem): void {
    const { servidor, mascote } = bicho
    const { autor, sala, tipo, encaminhada } = mensagem
    // An event earns its own reward, but its type isn't in `ESCRITAS`, so it goes no further.
    if (tipo === 'evento') gatil.ganhar(servidor, autor, 'evento')
    if (!ESCRITAS.includes(tipo)) return
    gatil.ganhar(servidor, autor, 'mensagem')
    // A forwarded message still earns the reward above, but words repeated from elsewhere are not
    // taken as a request.
    const pedido = !encaminhada && pedidoDe(mensagem, mascote)
    if (!pedido) return
    // `pedido` is already in simplified form, so the trigger has to be simplified too before
    // comparing.
    const ensinada = mascote.respostas.find(({ gatilho }) => simples(gatilho) === pedido)?.resposta
    // A built-in command wins over a taught reply with the same keyword.
    const resposta = ehComando(pedido) ? comandos[pedido](bicho, autor) : ensinada
    if (resposta) gatil.dizer(sala, resposta)
  }

  function lerAsNovas(bicho: Bicho): void {
    // Only what accounts wrote: a bot has none, so no two of them ever talk in circles.
    const novas = banco.todos<Mensagem & { seq: number }>(
      `SELECT * FROM mensagem WHERE seq > ? AND NOT apagada AND autor IN (SELECT id FROM conta)
       AND sala IN (SELECT id FROM canal WHERE servidor = ? AND tipo = 'text') ORDER BY seq`,
      bicho.lida,
      bicho.servidor,
    )
    for (const mensagem of novas) {
      // The mark moves before the message is handled, so one that throws isn't read again on the
      // next pass. It relies on the query's order by `seq`; otherwise the mark could move
      // backwards.
      banco.fazer('UPDATE mascote SET lida = ? WHERE servidor = ?', mensagem.seq, bicho.servidor)
      ler(bicho, mensagem)
    }
  }

  function receber(bicho: Bicho): void {
    const { ligada, texto } = bicho.mascote.boasVindas
    const chegados = banco.todos<{ conta: string; servidor: string }>(
      'SELECT conta, nome AS servidor FROM recemChegado JOIN servidor ON id = recemChegado.servidor WHERE id = ?',
      bicho.servidor,
    )
    // `servidor` here is the server's display name, from the query's alias; its id is
    // `bicho.servidor`.
    for (const { conta, servidor } of chegados) {
      // The row goes even when greetings are off, so turning them on later doesn't greet people
      // who came long before.
      banco.fazer('DELETE FROM recemChegado WHERE servidor = ? AND conta = ?', bicho.servidor, conta)
      gatil.ganhar(bicho.servidor, conta, 'chegada')
      const valores = { nome: pessoas.nome(conta), servidor, membros: membros.de(bicho.servidor).length }
      if (ligada) gatil.anunciar(bicho, preencher(texto, valores))
    }
  }

  return (bicho: Bicho): void => {
    receber(bicho)
    lerAsNovas(bicho)
  }
}
