import type { Msg } from '#comum/tipos/mensagens.ts'
import { definirStore } from '../estado/escopo.ts'
import { jaFoi } from './enviadas.ts'

export const MAX_ANEXOS = 10

export interface AnexoNaBandeja {
  id: string
  file: File
}

/** What waits in a room's composer. */
export interface Rascunho {
  texto: string
  anexos: readonly AnexoNaBandeja[]
  /** Why the last thing asked of the composer wasn't done. */
  nota: string
}

export const EM_BRANCO: Rascunho = { texto: '', anexos: [], nota: '' }

const naBandeja = (files: readonly File[]) => files.map((file) => ({ id: crypto.randomUUID(), file }))

/** What the user has begun to write, by room. It outlives the chat's screen. */
export const useRascunhos = definirStore({ porSala: {} as Readonly<Record<string, Rascunho>> }, ({ set, get }) => {
  const de = (room: string) => get().porSala[room] ?? EM_BRANCO
  const mudar = (room: string, mudanca: Partial<Rascunho>) =>
    set(({ porSala }) => ({ porSala: { ...porSala, [room]: { ...de(room), ...mudanca } } }))

  return {
    mudar,
    adicionar(room: string, files: readonly File[]): void {
      if (!files.length) return
      const { anexos } = de(room)
      const cabem = files.slice(0, Math.max(0, MAX_ANEXOS - anexos.length))
      const nota = cabem.length < files.length ? `Até ${MAX_ANEXOS} anexos por vez.` : ''
      mudar(room, { anexos: [...anexos, ...naBandeja(cabem)], nota })
    },
    tirar: (room: string, id: string): void =>
      mudar(room, { anexos: de(room).anexos.filter((anexo) => anexo.id !== id), nota: '' }),
    /** Takes a notice back that no longer holds, if it still stands. */
    retirar: (room: string, nota: string): void => {
      if (de(room).nota === nota) mudar(room, { nota: '' })
    },
    /** Puts back what couldn't be sent, and why, ahead of whatever was written since. No limit cuts either. */
    devolver(room: string, texto: string, files: readonly File[], nota: string): void {
      const agora = de(room)
      mudar(room, {
        texto: [texto, agora.texto].filter(Boolean).join('\n'),
        anexos: [...naBandeja(files), ...agora.anexos],
        nota,
      })
    },
    /** Hears of every page that is read in a room: what turns out to have been sent leaves the tray, with its caption. */
    conferir(room: string, lidas: readonly Msg[]): void {
      const { texto, anexos } = de(room)
      const restam = anexos.filter(({ file }) => !lidas.some((msg) => jaFoi(file, msg)))
      if (restam.length === anexos.length) return
      const foiJunto = lidas.some((msg) => msg.text === texto && anexos.some(({ file }) => jaFoi(file, msg)))
      mudar(room, { anexos: restam, nota: '', ...(foiJunto && { texto: '' }) })
    },
  }
})
