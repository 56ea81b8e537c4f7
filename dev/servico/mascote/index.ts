/*
 * Lets whoever administers a server set up its pet, serves recorded clips to members, and moves
 * each pet on with the clock. The routes and `andar` meet in the database rows behind `gatil`, not
 * in memory. On each step a pet goes through its chat and call chores, and its life before and
 * after is compared to decide what to announce.
 */
import { type Context, Hono } from 'hono'
import * as v from 'valibot'
import type { CargaDoMascote } from '#comum/mascote/registro.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { criarRonda, falavel } from './avisos.ts'
import { criarConversa } from './conversa.ts'
import { formaDoMascote, PADRAO } from './formas.ts'
import type { Bicho } from './gatil.ts'
import { criarGravacoes, type Gravador } from './gravacoes.ts'
import { vidaDe } from './vida.ts'

const frase = v.strictObject({ texto: v.pipe(v.string(), v.trim(), v.nonEmpty('Escreva o que ele fala.')) })

/** The servers' pets: the routes that set them up, and the step of the clock by which they live. */
export function criarMascotes(pecas: Pecas, gravador: () => Gravador | null) {
  const { banco, sessoes, direitos, membros, gatil } = pecas
  const gravacoes = criarGravacoes(banco, gravador)
  const afazeres = [criarConversa(pecas), criarRonda(pecas, gravacoes)]

  function viver(antes: Bicho): void {
    for (const fazer of afazeres) fazer(antes)
    // The chores write to the row and leave `antes` as it was, so the row is read again; without
    // that, growth from 85 to 90 experience, level 3 to 4, would go unseen.
    const depois = gatil.achar(antes.servidor) ?? antes
    const [era, ficou] = [vidaDe(antes), vidaDe(depois)]
    if (ficou.fase !== era.fase) {
      gatil.anunciar(depois, `Cresci! Cheguei ao nível ${ficou.nivel} e agora sou ${ficou.faseNome}. Miau!`)
    }
    if (ficou.nivel !== era.nivel || ficou.humor.texto !== era.humor.texto) membros.avisar(antes.servidor)
  }

  /** The id of the server, for who may edit its pet. */
  function editavel(c: Context): string {
    const { conta } = sessoes.quem(c)
    const servidor = direitos.membro(conta, c.req.param('id') ?? '')
    if (!direitos.administra(conta, servidor)) throw new Recusa(403, 'Só o dono cuida do mascote do servidor.')
    return servidor.id
  }

  const rotas = new Hono()
    .basePath('/servers/:id/mascote')
    .get('/', (c) => {
      const servidor = editavel(c)
      const bicho = gatil.achar(servidor)
      return c.json({
        mascote: bicho ? gatil.registro(bicho) : null,
        padrao: PADRAO,
        vozGravada: gravacoes.tem(servidor),
        vida: bicho && vidaDe(bicho),
      } satisfies CargaDoMascote)
    })
    .put('/', async (c) => {
      const servidor = editavel(c)
      // A welcome channel that isn't a text channel of this server becomes null before storing,
      // and the answer shows the record as stored.
      const mascote = gatil.registro({ servidor, mascote: await corpo(c, formaDoMascote) })
      gatil.guardar(servidor, mascote)
      membros.avisar(servidor)
      return c.json({ mascote })
    })
    .delete('/', (c) => {
      const servidor = editavel(c)
      banco.fazer('DELETE FROM mascote WHERE servidor = ?', servidor)
      membros.avisar(servidor)
      return c.json({})
    })
    .post('/ouvir', async (c) => {
      const servidor = editavel(c)
      const { texto } = await corpo(c, frase)
      // `gravar` gives undefined both without a voice and on a failure, so this check has to come
      // first to tell 409 from 502.
      if (!gravacoes.tem(servidor)) throw new Recusa(409, 'Este servidor não tem a voz gravada.')
      const audio = await gravacoes.gravar(servidor, falavel(texto))
      if (!audio) throw new Recusa(502, 'A voz não respondeu agora. Tente de novo.')
      return c.json({ audio })
    })
    .get('/voz/:audio', (c) => {
      // Listening takes membership, not the right to edit. Clips are looked up by server too, so
      // another server's id gives 404.
      const { id } = direitos.membro(sessoes.quem(c).conta, c.req.param('id'))
      const bytes = gravacoes.ler(id, c.req.param('audio'))
      if (!bytes) throw new Recusa(404, 'Esta fala não existe mais.')
      return c.body(bytes, 200, { 'content-type': 'audio/mpeg' })
    })

  return {
    rotas,
    /** Each step is written with its effect, so a restart neither loses nor repeats one. */
    andar(): void {
      // One `juntos` for each pet keeps its chores and its announcement together.
      for (const bicho of gatil.todos()) banco.juntos(() => viver(bicho))
    },
  }
}
