import { Menu, type MenuItemConstructorOptions } from 'electron'
import { paginaDeDesenvolvimento } from '../ponte/endereco.ts'

const DE_DESENVOLVIMENTO: MenuItemConstructorOptions[] = [
  { role: 'reload', label: 'Recarregar' },
  { role: 'toggleDevTools', label: 'Ferramentas de desenvolvimento' },
]

/**
 * The keys that the program itself answers. Without a menu of its own Electron brings one, in which Ctrl+R ends a call
 * and loses what was being written.
 */
export function instalarMenu(): void {
  Menu.setApplicationMenu(
    Menu.buildFromTemplate([
      {
        label: 'Editar',
        submenu: [
          { role: 'undo', label: 'Desfazer' },
          { role: 'redo', label: 'Refazer' },
          { type: 'separator' },
          { role: 'cut', label: 'Recortar' },
          { role: 'copy', label: 'Copiar' },
          { role: 'paste', label: 'Colar' },
          { role: 'pasteAndMatchStyle', label: 'Colar sem formatação' },
          { role: 'selectAll', label: 'Selecionar tudo' },
        ],
      },
      {
        label: 'Exibir',
        submenu: [
          { role: 'resetZoom', label: 'Tamanho original' },
          { role: 'zoomIn', label: 'Aumentar' },
          { role: 'zoomOut', label: 'Diminuir' },
          { type: 'separator' },
          { role: 'togglefullscreen', label: 'Tela cheia' },
        ],
      },
      ...(paginaDeDesenvolvimento ? [{ label: 'Desenvolver', submenu: DE_DESENVOLVIMENTO }] : []),
    ]),
  )
}
