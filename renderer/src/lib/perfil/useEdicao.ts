import { textoDaFalha } from '#comum/ponte/falha.ts'
import { definirStore } from '../estado/escopo.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import type { ConfiguracaoDaPagina } from '../preferencias/carga.ts'
import { onConfigChange } from '../preferencias/configuracao.ts'
import { compressAvatar } from './foto.ts'

const MAIOR_CAPA_BYTES = 4 * 1024 * 1024

const INICIO = {
  /** Another value plays the preview's effect again. */
  chaveEfeito: 0,
  fotoOcupada: false,
  capaOcupada: false,
  /** One line for the photo and the cover. */
  erroDeMidia: '',
}

/** What editing the profile has under way. It outlives the tab, and a picture that ends late is still kept. */
export const useEdicao = definirStore(INICIO, ({ set, escopo: { api, fim, observar } }) => {
  observar(
    (ler) => ler(useNavegacao).settingsOpen,
    () => set({ erroDeMidia: '' }),
  )

  async function trocar(campo: 'avatar' | 'capa', marca: 'fotoOcupada' | 'capaOcupada', obter: () => Promise<string>) {
    set({ [marca]: true, erroDeMidia: '' })
    try {
      const valor = await obter()
      // After a sign-out the record may be the next person's.
      if (!fim.aborted) onConfigChange({ [campo]: valor })
    } catch (falha) {
      set({ erroDeMidia: textoDaFalha(falha) })
    } finally {
      set({ [marca]: false })
    }
  }

  return {
    trocarFoto: (arquivo: File) =>
      trocar('avatar', 'fotoOcupada', async () => {
        const foto = await compressAvatar(arquivo).catch(() => {
          throw new Error('Essa imagem não abriu. Tente outra (PNG, JPG ou WebP).')
        })
        if (!foto) throw new Error('Não consegui reduzir essa imagem o suficiente. Tente outra.')
        return foto
      }),
    async trocarCapa(arquivo: File) {
      if (arquivo.size <= MAIOR_CAPA_BYTES) await trocar('capa', 'capaOcupada', () => api.subirCapa(arquivo))
      else set({ erroDeMidia: 'A capa precisa ter menos de 4 MB. GIF longo estoura fácil.' })
    },
    /** Changes the effect or its options, and plays it from its opening. */
    mudarEfeito(mudanca: Pick<ConfiguracaoDaPagina, 'efeito' | 'efeitoOpcoes'>) {
      onConfigChange(mudanca)
      set(({ chaveEfeito }) => ({ chaveEfeito: chaveEfeito + 1 }))
    },
  }
})
