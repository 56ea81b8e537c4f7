import { sites } from './enderecos.ts'
import { ehRegistro } from './json.ts'
import type { SoundboardSound } from './tipos/som.ts'

/** The media server's data topic on which the service tells a room what to play. */
export const TOPICO_DO_SOUNDBOARD = 'murel.soundboard.v1'

const ID = /^[a-z0-9][a-z0-9-]{0,149}$/
const MAIOR_ARQUIVO = 180
const MAIOR_NOME_RECEBIDO = 300
const MAIOR_NOME = 160

/** Control characters, and those that turn the direction of the text around them. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: finding them is what it is for
const CONTROLES = /[\u0000-\u001f\u007f\u202a-\u202e\u2066-\u2069]/g

const recusa = (mensagem: string) => Object.assign(new Error(mensagem), { status: 400 })

/** A plain MP3 file name, which can't leave its folder whichever way a server reads it. */
export const arquivoOk = (arquivo: unknown): arquivo is string =>
  typeof arquivo === 'string' &&
  arquivo.length <= MAIOR_ARQUIVO &&
  /\.mp3$/i.test(arquivo) &&
  !/[/\\]|%[0-9a-f]{2}/i.test(arquivo) &&
  arquivo.search(CONTROLES) < 0 &&
  arquivo.split('.').every(Boolean)

/** Checks a sound that came from outside; answers a clean record of it, or throws what to tell the user. */
export function soundboardSelection(valor: unknown): SoundboardSound {
  const { id, name, file } = ehRegistro(valor) ? valor : {}
  const valido = typeof id === 'string' && ID.test(id) && typeof name === 'string' && name.length <= MAIOR_NOME_RECEBIDO
  if (!valido || !arquivoOk(file)) throw recusa('Efeito do Myinstants inválido.')
  const limpo = name.replace(CONTROLES, '').replace(/\s+/g, ' ').trim().slice(0, MAIOR_NOME)
  if (!limpo) throw recusa('O efeito precisa de um nome.')
  return { id, name: limpo, file, sourceUrl: `${sites.myinstants}/en/instant/${id}/` }
}

/** The same where a wrong sound is nobody's to hear of. */
export function somOuNada(valor: unknown): SoundboardSound | null {
  try {
    return soundboardSelection(valor)
  } catch {
    return null
  }
}
