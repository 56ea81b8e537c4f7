import { OFICIAL, type Servidor } from '#comum/tipos/servidores.ts'
import type { Escopo } from '../estado/escopo.ts'
import { primeiroTexto } from '../navegacao/navegacao.ts'
import { useFaixas } from '../navegacao/useFaixas.ts'
import { useNavegacao } from '../navegacao/useNavegacao.ts'
import { guardado } from '../pagina/guardado.ts'
import { useCommunity } from './useCommunity.ts'
import { primeiroServidor, tem, useServidorAberto, useServidores } from './useServidores.ts'

/**
 * Begins where the list began last time: to some people the official server is closed. While that isn't known, no channel
 * is open before the catalog has come.
 */
function abrirPrimeiro({ api, ler, observar }: Escopo) {
  const guardada = guardado(`murel.primeiroServidor.${api.name}`)
  const primeiro = guardada.ler()
  const servidorAtual = primeiro ?? OFICIAL
  ler(useNavegacao).mudar({ servidorAtual, textChannel: primeiro ? primeiroTexto(servidorAtual) : '' })
  observar(
    (ler) => {
      const { carregado, servidores } = ler(useServidores)
      return carregado && { id: primeiroServidor(servidores)?.id ?? null }
    },
    (agora) => agora && guardada.gravar(agora.id),
  )
}

/** Somebody else took the user out of a server, or deleted it. */
function contarPerda({ ler, observar }: Escopo) {
  let antes: readonly Servidor[] = []
  observar(
    (ler) => ler(useServidores).servidores,
    (agora) => {
      const perdido = antes.find(({ id }) => !tem(agora, id) && id !== ler(useServidores).saindoDe)
      antes = agora
      if (!perdido) return
      ler(useFaixas).setVoiceNotice(
        `Você não está mais em ${perdido.nome}.`,
        (ler) => !tem(ler(useServidores).servidores, perdido.id),
      )
    },
  )
}

/** Keeps the user on a server and a text channel that exist. */
export function acompanharServidores(escopo: Escopo): void {
  const { ler, observar } = escopo
  const { mudar, perderServidor } = ler(useNavegacao)
  abrirPrimeiro(escopo)
  contarPerda(escopo)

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
