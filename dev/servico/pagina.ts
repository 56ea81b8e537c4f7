import { html } from 'hono/html'

/** A page of the service's own, for the developer's browser. */
export const pagina = (titulo: string, ...blocos: unknown[]) => html`<!doctype html>
  <html lang="pt-BR">
    <meta charset="utf-8" />
    <link rel="icon" href="data:," />
    <title>${titulo}</title>
    <style>
      :root { color-scheme: dark }
      body { max-width: 40rem; margin: 3rem auto; padding: 0 1rem; font: 16px/1.5 system-ui; background: #0b0c10; color: #eee }
      h2 { margin: 2rem 0 0; font-size: 1.1rem }
      a { color: #b28fff } small { color: #9aa1b5 } [role=status] { color: #7ee2a8 } [role=alert] { color: #ff9c9c }
      form, article, [role] { margin: 1rem 0; padding: 1rem 1.25rem; border-radius: 12px; background: #171a22 }
      form { display: flex; flex-wrap: wrap; align-items: center; gap: 8px }
      form > :not(button) { width: 100%; margin: 0 }
      article p { margin: 0 }
      input, textarea, button { padding: .5rem .75rem; border: 0; border-radius: 8px; font: inherit; color: inherit }
      input, textarea { box-sizing: border-box; width: 100%; margin-top: .5rem; background: #0b0c10 }
      button { background: #2b3040; cursor: pointer }
      button:first-of-type { background: #5b4bdb }
    </style>
    <h1>${titulo}</h1>
    ${blocos}
  </html>`
