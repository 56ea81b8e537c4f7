import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import '../../../estilos/index.css'
import type { Msg } from '#comum/tipos/mensagens.ts'
import { useChat } from '../../../lib/chat/useChat.ts'
import { comChat } from '../../../teste/chat.ts'
import { murelApp } from '../../../teste/ponte.ts'
import { mostrar } from '../../../teste/tela.tsx'
import { Chat } from '../Chat.tsx'
import { LinkPrevia } from './LinkPrevia.tsx'

const CURTO = 'https://vm.tiktok.com/abcd/'

test('a short link is followed at the click, and an answer that is no video id opens nothing', async () => {
  murelApp.resolverTiktok.mockResolvedValue('../1234567')
  await mostrar((await comChat()).escopo, <LinkPrevia texto={CURTO} />)
  expect(murelApp.resolverTiktok).not.toHaveBeenCalled()
  await page.getByRole('button', { name: 'Tocar TikTok aqui' }).click()
  await expect.element(page.getByText('Esse vídeo não abre aqui. Abra pelo link.')).toBeVisible()
})

test('a preview outlives the confirmation of its message, the editor, and the edit', async () => {
  const envio = Promise.withResolvers<Msg>()
  const { escopo, guardar, avisar } = await comChat({ sendMessage: () => envio.promise })
  await mostrar(
    escopo,
    <div style={{ display: 'flex', flexDirection: 'column', height: 600 }}>
      <Chat channel="geral" channelLabel="geral" mentionMembers={[]} onReading={() => {}} />
    </div>,
  )
  await userEvent.type(document.querySelector('textarea') ?? document.body, `${CURTO}{Enter}`)
  const capa = page.getByRole('button', { name: 'Tocar TikTok aqui' })
  await expect.element(capa).toBeVisible()
  const primeira = capa.element()

  const msg = guardar({
    author: 'ana',
    canEdit: true,
    editavelAte: Date.now() + 1e6,
    text: CURTO,
    clientId: escopo.ler(useChat).lista[0]?.clientId,
  })
  envio.resolve(msg)
  await expect.element(page.getByText('enviando…')).not.toBeInTheDocument()
  await capa.hover()
  await page.getByRole('button', { name: 'Opções da mensagem' }).click()
  await page.getByRole('menuitem', { name: 'Editar' }).click()
  Object.assign(msg, { text: `olha ${CURTO}`, editedAt: Date.now(), clientId: undefined })
  await avisar()
  expect(capa.element()).toBe(primeira)
})
