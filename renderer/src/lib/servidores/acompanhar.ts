import type { Escopo } from '../estado/escopo.ts'
import { primeiroTexto } from '../navegacao/navegacao.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { useCommunity } from './useCommunity.ts'
import { useServidorAberto, useServidores } from './useServidores.ts'

/** Keeps the user on a server and a text channel that exist. */
export function acompanharServidores({ ler, observar }: Escopo): void {
  const { mudar, perderServidor } = ler(useNavegacao)

  observar(
    (ler) => !ler(useServidorAberto).servidorValido && { outro: ler(useServidores).servidores[0]?.id },
    (sumiu) => sumiu && perderServidor(sumiu.outro),
  )
  observar(
    (ler) => {
      const { ready, server, text } = ler(useCommunity)
      const { servidorAtual, textChannel } = ler(useNavegacao)
      const sumiu = ready && server === servidorAtual && !text.includes(textChannel)
      return sumiu && { de: textChannel, para: text[0] ?? primeiroTexto(server) }
    },
    (troca) => troca && mudar({ textChannel: troca.para }),
  )
  observar(
    (ler) => ler(useCommunity).versao,
    (versao) => versao && ler(useServidores).recarregar(),
  )
}
