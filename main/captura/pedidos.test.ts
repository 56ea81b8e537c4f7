import { expect, test, vi } from 'vitest'
import { paginaPerdida } from '../paradas.ts'
import { registrarCaptura } from './pedidos.ts'
import { prioridadeGpu } from './prioridade.ts'

vi.mock('./prioridade.ts', () => ({ prioridadeGpu: vi.fn() }))

test('the priority of a share is put back when the page that would end it is lost', () => {
  registrarCaptura()
  paginaPerdida()
  expect(prioridadeGpu).toHaveBeenCalledExactlyOnceWith(false)
})
