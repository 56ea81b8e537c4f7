import { afterEach, expect, test, vi } from 'vitest'
import { buildMetadata } from '../../../lib/sala/metadados.ts'
import { useCommunity } from '../../../lib/servidores/useCommunity.ts'
import { salaDeTeste } from '../../../teste/sala.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import { VoiceUser } from './VoiceUser.tsx'

afterEach(() => vi.useRealTimers())

const sinais = () => [...document.querySelectorAll<HTMLElement>('.vc-member-sinal')].map(({ title }) => title)

test('a missing microphone is awaited for 12 s, then warned of, until one arrives', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const aviso = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { p, publicar } = salaDeTeste().chegar('Bia')
  const tela = await mostrar(escopoDeTeste(), <VoiceUser p={p} sala="geral" />)
  expect(sinais()).toEqual(['ligando o microfone…'])
  vi.advanceTimersByTime(12_000)
  await expect.poll(sinais).toEqual([expect.stringContaining('Bia está sem microfone publicado')])
  expect(aviso).toHaveBeenCalledWith('[voz] sem microfone há 12s', expect.objectContaining({ quem: 'Bia' }))

  publicar('microphone').mutar(true)
  p.metadata = buildMetadata({ deafened: true })
  await tela.rerender(<VoiceUser p={p} sala="geral" />)
  expect(sinais()).toEqual(['microfone desligado', 'Bia não está ouvindo (áudio desligado)'])
})

test('a moderator drags people out of a room of the sidebar, and of no other list', async () => {
  const { p } = salaDeTeste().chegar('Bia')
  const escopo = escopoDeTeste()
  escopo.store(useCommunity).setState({ permissions: ['voice.move'] })
  const tela = await mostrar(escopo, <VoiceUser p={p} sala="geral" />)
  await expect.element(tela.getByRole('button')).toHaveAttribute('draggable', 'true')
  await tela.rerender(<VoiceUser p={p} />)
  await expect.element(tela.getByRole('button')).toHaveAttribute('draggable', 'false')
})

test("the user's own row never waits for a microphone", async () => {
  const tela = await mostrar(escopoDeTeste(), <VoiceUser p={salaDeTeste().room.localParticipant} sala="geral" />)
  await expect.element(tela.getByRole('button')).toHaveAccessibleName('Alguém (você)')
  expect(sinais()).toEqual([])
})
