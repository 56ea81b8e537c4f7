import { abrirServico, PORTA } from './index.ts'

/** Opens the local service where the app looks for it; false when one runs there already. */
export async function abrirServicoDaqui(arquivo: string): Promise<boolean> {
  try {
    const { endereco } = await abrirServico({ arquivo })
    console.log(
      `[servico] ${endereco} · e-mails e códigos em ${endereco}/caixa · lives e desafios em ${endereco}/la-fora`,
    )
    return true
  } catch (erro) {
    if ((erro as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw erro
    console.log(`[servico] já há um na porta ${PORTA}`)
    return false
  }
}
