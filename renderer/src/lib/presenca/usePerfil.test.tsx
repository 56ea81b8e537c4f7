import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import type { Membro } from './membros.ts'
import { useMembro, useMembros } from './useMembros.ts'
import { usePerfil } from './usePerfil.ts'

const BIA: Membro = { name: 'bia', exibicao: 'Bia', me: false, online: true, voice: null, sharing: false }

function Linha({ vistos }: { vistos: Set<unknown> }) {
  vistos.add(usePerfil('bia'))
  return <p>{useMembro('bia')?.status}</p>
}

test('a person’s look stays the same object until something that it shows changes', async () => {
  const escopo = escopoDeTeste()
  const vistos = new Set<unknown>()
  async function chegar(status: string, fonte: string) {
    escopo.store(useMembros).setState({ porConta: new Map([['bia', { ...BIA, status, nomeEstilo: { fonte } }]]) })
    await expect.element(page.getByText(status)).toBeInTheDocument()
  }
  await mostrar(escopo, <Linha vistos={vistos} />)
  await chegar('Cheguei', 'gotica')
  const antes = vistos.size
  await chegar('Já volto', 'gotica')
  expect(vistos.size).toBe(antes)
  await chegar('Voltei', 'pixel')
  expect(vistos.size).toBe(antes + 1)
})
