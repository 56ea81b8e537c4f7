/*
 * Stands in for e-mail, SMS and authenticator apps during development. enviar stores a message and
 * prints it to the console, and the one route lists the stored messages, as a page or as JSON.
 * Authenticator codes are not stored: the page works them out from the secrets each time it is
 * drawn.
 */
import { Hono } from 'hono'
import { html } from 'hono/html'
import type { Banco } from '../banco.ts'
import { pagina } from '../pagina.ts'
import { codigoTotp, passoAgora } from './segredos.ts'

export interface Carta {
  para: string
  assunto: string
  texto: string
  quando: number
}

/**
 * The secret comes from the account once the authenticator is on, and until then from its newest
 * mfa-setup ticket. The two halves of the query split on totp, so an account appears once at most.
 */
interface Autenticador {
  nome: string
  segredo: string
}

/** Those in use, and those that are being set up. */
const AUTENTICADORES = `
  SELECT nome, totp AS segredo FROM conta WHERE totp IS NOT NULL
  UNION ALL
  SELECT nome, dados ->> 'segredo' FROM conta JOIN bilhete
    ON bilhete.rowid = (SELECT max(rowid) FROM bilhete WHERE conta = conta.id AND tipo = 'mfa-setup')
  WHERE totp IS NULL`

/**
 * Reloading every 3 seconds brings in new messages and keeps the codes in step with the time.
 */
const ABERTURA = html`<meta http-equiv="refresh" content="3" />
  <p>Tudo o que o serviço de desenvolvimento mandaria por e-mail, SMS ou WhatsApp.</p>`

const codigoDe = ({ nome, segredo }: Autenticador) =>
  html`<p role="status">Autenticador de ${nome}: <b>${codigoTotp(segredo, passoAgora())}</b></p>`

const carta = ({ para, assunto, texto, quando }: Carta) => html`<article>
  <small>${new Date(quando).toLocaleTimeString('pt-BR')} · ${para}</small><br /><b>${assunto}</b>
  <p>${texto}</p>
</article>`

/** Plays everybody's mailbox and phone, authenticator included: a page to read them on, and nowhere else. */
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
      // A client that asks for JSON gets the same 50 newest messages, without the authenticator
      // codes.
      if (c.req.header('accept')?.includes('application/json')) return c.json(cartas)
      const codigos = banco.todos<Autenticador>(AUTENTICADORES).map(codigoDe)
      return c.html(pagina('Caixa de entrada local', ABERTURA, ...codigos, ...cartas.map(carta)))
    }),
  }
}

export type Caixa = ReturnType<typeof criarCaixa>
