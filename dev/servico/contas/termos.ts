import { Hono } from 'hono'
import { html } from 'hono/html'
import { pagina } from '../pagina.ts'
import { IDADE_MINIMA } from './formas.ts'

const TEXTO = html`<p>
    Este é o serviço local do Murel, feito para desenvolver e testar o aplicativo. Ele não tem termos a aceitar: quem
    oferece o Murel a outras pessoas publica os seus neste endereço.
  </p>
  <h2>O que você declara ao criar a conta</h2>
  <p>
    Que tem ${IDADE_MINIMA} anos ou mais, que a data de nascimento é verdadeira e, se tiver menos de 18, que seus pais
    ou responsáveis sabem e autorizam.
  </p>
  <h2>Onde ficam os seus dados</h2>
  <p>
    Contas, mensagens e arquivos ficam neste computador. Nenhum e-mail, SMS ou WhatsApp é enviado: tudo chega à
    <a href="/caixa">caixa de entrada local</a>.
  </p>`

/** What the sign-in screen links to. The terms themselves are for whoever runs a service that others use. */
export const termos = new Hono().get('/', (c) => c.html(pagina('Termos de Uso', TEXTO)))
