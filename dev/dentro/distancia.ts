// Beside this machine a service answers at once, which hides what people far from the real one see meanwhile.
import { type AddressInfo, connect, createServer, type Socket } from 'node:net'

/** Puts a local server that far away, event streams and sockets included. Answers its address there. */
export async function afastar(endereco: string, idaEVoltaMs: number): Promise<string> {
  const { hostname, port } = new URL(endereco)
  const levar = (de: Socket, para: Socket) => {
    const aCaminho = (passo: () => void) => setTimeout(passo, idaEVoltaMs / 2)
    de.on('data', (dados) => aCaminho(() => para.write(dados)))
    de.on('close', () => aCaminho(() => para.end()))
  }
  const ponto = createServer((aqui) => {
    // What breaks on one side closes, and so ends the other.
    aqui.on('error', () => {})
    // A new connection goes there and back before it carries anything.
    setTimeout(() => {
      const la = connect(Number(port), hostname).on('error', () => {})
      levar(aqui, la)
      levar(la, aqui)
    }, idaEVoltaMs)
  })
  await new Promise<void>((pronto) => ponto.listen(0, hostname, pronto))
  return `http://${hostname}:${(ponto.address() as AddressInfo).port}`
}
