import { html } from 'hono/html'

/** A page of the service's own, for the developer's browser. */
export const pagina = (titulo: string, conteudo: unknown) => html`<!doctype html>
  <html lang="pt-BR">
    <meta charset="utf-8" />
    <title>${titulo}</title>
    <style>
      :root { color-scheme: dark }
      body { max-width: 40rem; margin: 3rem auto; padding: 0 1rem; font: 16px/1.5 system-ui }
      form { display: flex; flex-wrap: wrap; align-items: center; gap: 8px; margin: 12px 0 }
      input, button { padding: 8px 12px; font: inherit }
    </style>
    <h1>${titulo}</h1>
    ${conteudo}
  </html>`
