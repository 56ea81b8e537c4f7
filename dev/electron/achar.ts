interface Janela {
  webContents: { getURL(): string }
}

/** Finds the window that shows a page. The shell lists them in no order. */
export const acharEm =
  <J extends Janela>(listar: () => J[]) =>
  (arquivo = 'index.html'): J | undefined =>
    listar().find(({ webContents }) => webContents.getURL().endsWith(`/${arquivo}`))
