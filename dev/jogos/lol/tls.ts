import { once } from 'node:events'
import { createServer } from 'node:https'
import type { AddressInfo } from 'node:net'
import { getRequestListener } from '@hono/node-server'
import type { Hono } from 'hono'
import { generate } from 'selfsigned'

/**
 * Holds the promise, not its result, so calls that overlap share one certificate.
 */
let certificado: ReturnType<typeof generate> | undefined

/** HTTPS on loopback, under a certificate that nobody vouches for. */
export async function servirComTls(rotas: Pick<Hono, 'fetch'>, porta = 0) {
  certificado ??= generate([{ name: 'commonName', value: 'rclient' }], { keyType: 'ec', algorithm: 'sha256' })
  const { private: key, cert } = await certificado
  const servidor = createServer({ key, cert }, getRequestListener(rotas.fetch, { overrideGlobalObjects: false }))
  // Before `listening`, `address()` has no port to give; with `porta` 0 the system picks one.
  await once(servidor.listen(porta, '127.0.0.1'), 'listening')
  return {
    porta: (servidor.address() as AddressInfo).port,
    // `close` alone would wait for connections still open.
    fechar: () => new Promise((pronto) => servidor.close(pronto).closeAllConnections()),
  }
}
