import { Hono } from 'hono'
import { html } from 'hono/html'
import type { Banco } from '../banco.ts'

export interface Carta {
  para: string
  assunto: string
  texto: string
  quando: number
}

/** Where the service's e-mails and phone messages land: a page to read them on, and nowhere else. */
export function criarCaixa(banco: Banco) {
  return {
    enviar(para: string, assunto: string, texto: string): void {
      banco.fazer(
        'INSERT INTO caixa (para, assunto, texto, quando) VALUES (?, ?, ?, ?)',
        para,
        assunto,
        texto,
        Date.now(),
      )
      console.log(`[servico] para ${para}: ${texto}`)
    },
    rotas: new Hono().get('/', (c) => {
      const cartas = banco.todos<Carta>('SELECT * FROM caixa ORDER BY id DESC LIMIT 50')
      if (c.req.header('accept')?.includes('application/json')) return c.json(cartas)
      return c.html(html`<!doctype html>
        <html lang="pt-BR">
          <meta charset="utf-8" />
          <meta http-equiv="refresh" content="3" />
          <title>Caixa de entrada local</title>
          <style>
            body { max-width: 40rem; margin: 3rem auto; padding: 0 1rem; font: 16px/1.5 system-ui; background: #0b0c10; color: #eee }
            article { margin: 1rem 0; padding: 1rem 1.25rem; border-radius: 12px; background: #171a22 }
            small { color: #9aa1b5 }
          </style>
          <h1>Caixa de entrada local</h1>
          <p>Tudo o que o serviço de desenvolvimento mandaria por e-mail, SMS ou WhatsApp.</p>
          ${cartas.map(
            ({ para, assunto, texto, quando }) => html`<article>
              <small>${new Date(quando).toLocaleTimeString('pt-BR')} · ${para}</small><br /><b>${assunto}</b>
              <p>${texto}</p>
            </article>`,
          )}
        </html>`)
    }),
  }
}

export type Caixa = ReturnType<typeof criarCaixa>
