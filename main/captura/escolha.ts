import { type DesktopCapturerSource, desktopCapturer } from 'electron'

/** What the last capture request got, for the diagnostics of a share. */
export interface FonteEscolhida {
  tipo: 'tela' | 'janela'
  nome: string
}

/** The source that the user picked, shared between the picker's requests and the next capture request. */
export const escolha = {
  selectedSourceId: undefined as string | undefined,
  /** The sources of the last list, by id. */
  fontesCapturadas: new Map<string, DesktopCapturerSource>(),
  fonteEscolhida: null as FonteEscolhida | null,
}

const tiposDe = (id: string | undefined): ('screen' | 'window')[] => {
  if (id?.startsWith('screen:')) return ['screen']
  if (id?.startsWith('window:')) return ['window']
  return ['screen', 'window']
}

async function procurar(id: string | undefined): Promise<DesktopCapturerSource | undefined> {
  const listada = id && escolha.fontesCapturadas.get(id)
  if (listada) return listada
  const fontes = await desktopCapturer.getSources({ types: tiposDe(id), thumbnailSize: { width: 0, height: 0 } })
  // A picked window that has closed is answered with nothing: any other one may show what nobody meant to share.
  return id ? fontes.find((fonte) => fonte.id === id) : fontes[0]
}

/** The source for a capture request, or none. Never fails. */
export async function fonteDoPedido(): Promise<DesktopCapturerSource | undefined> {
  const fonte = await procurar(escolha.selectedSourceId).catch(() => undefined)
  escolha.fonteEscolhida = fonte
    ? { tipo: fonte.id.startsWith('screen:') ? 'tela' : 'janela', nome: fonte.name.slice(0, 80) }
    : null
  return fonte
}
