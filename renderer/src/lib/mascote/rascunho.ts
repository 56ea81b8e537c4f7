// Between the pet's record and the form that edits it, whose lists always have a row to write in.
import type { AvisoDeVoz, Mascote, RegistroDoMascote, RespostaEnsinada } from '#comum/mascote/registro.ts'

export const VAZIO: RespostaEnsinada = { gatilho: '', resposta: '' }
export const AVISO_VAZIO: AvisoDeVoz = { hora: '20:00', texto: '' }

export const comUmaLinha = <L>(linhas: L[], vazia: L): L[] => (linhas.length ? linhas : [vazia])

/** `padrao` lends its notices to a record that has none. */
export function paraEditar(registro: RegistroDoMascote, padrao: Mascote): Mascote {
  const avisos = registro.avisosDeVoz ?? padrao.avisosDeVoz
  return {
    ...registro,
    respostas: comUmaLinha(registro.respostas, VAZIO),
    avisosDeVoz: { ...avisos, lista: comUmaLinha(avisos.lista, AVISO_VAZIO) },
  }
}

/** Without the rows that were left blank. */
export const paraSalvar = ({ respostas, avisosDeVoz, ...resto }: Mascote): Mascote => ({
  ...resto,
  respostas: respostas.filter(({ gatilho, resposta }) => gatilho.trim() || resposta.trim()),
  avisosDeVoz: { ...avisosDeVoz, lista: avisosDeVoz.lista.filter(({ texto }) => texto.trim()) },
})
