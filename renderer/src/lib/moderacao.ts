import { textoDaFalha } from '#comum/ponte/falha.ts'
import { definirStore, type Ler } from './estado/escopo.ts'
import { useFaixas } from './navegacao/useFaixas.ts'
import { useNavegacao } from './navegacao/useNavegacao.ts'
import { useNomesDeVoz } from './nomesDeVoz.ts'
import { atualizarPresenca, useMembros } from './presenca/useMembros.ts'
import { useMembrosDoServidor } from './presenca/useMembrosDoServidor.ts'
import { useChamada } from './sala/estado.ts'

interface Moderacao {
  /** A move that the user ordered, while it runs. */
  movingUser: { target: string; destination: string } | null
}

const PARADA: Moderacao = { movingUser: null }

/** What a moderator does to others. None of it fails: the outcome is told in the banners. */
export const useModeracao = definirStore(PARADA, ({ set, escopo }) => {
  const { api, ler } = escopo
  const { setError, falhou, setVoiceNotice } = ler(useFaixas)
  const nomeDe = (conta: string) => ler(useMembros).porConta.get(conta)?.exibicao
  /** The last ban that was told, until it is lifted. */
  let ban: { conta: string; texto: string } | undefined

  /** Holds while the person is out of the server, and that one is open. */
  function enquantoFora(server: string, conta: string) {
    // It may still have them.
    const { membrosDoServidor: antes } = ler(useMembrosDoServidor)
    return (ler: Ler) => {
      const { membrosDoServidor } = ler(useMembrosDoServidor)
      const voltou = membrosDoServidor !== antes && membrosDoServidor?.membros.includes(conta)
      return ler(useNavegacao).servidorAtual === server && !voltou
    }
  }

  const fecharPopup = () => ler(useNavegacao).mudar({ popup: null })

  return {
    async moveUser(target: string, source: string, destination: string): Promise<void> {
      const sala = ler(useNomesDeVoz).nomeDaSala(destination)
      set({ movingUser: { target, destination } })
      setError(null)
      setVoiceNotice('')
      fecharPopup()
      try {
        await api.moveUser(target, source, destination)
        setVoiceNotice(`${nomeDe(target) || 'O membro'} foi movido para #${sala}.`)
      } catch (falha) {
        falhou(falha)
      }
      atualizarPresenca()
      set({ movingUser: null })
    },

    /** Silences somebody's microphone, or the sound of their screen, for the whole room. Answers whether it was done. */
    moderar: (nome: string, tipo: 'voice' | 'screen', mudo: boolean): Promise<boolean> =>
      api.moderate(nome, tipo, mudo, ler(useChamada).room?.name).then(
        () => true,
        (falha) => {
          falhou(falha)
          return false
        },
      ),

    async desconectar(nome: string): Promise<void> {
      fecharPopup()
      await api.kick(nome, ler(useChamada).room?.name).catch(falhou)
    },

    async moderarServidor(acao: 'expulsar' | 'banir', alvo: string): Promise<void> {
      const { servidorAtual } = ler(useNavegacao)
      const nome = nomeDe(alvo) || 'A pessoa'
      fecharPopup()
      try {
        let texto = `Expulsão feita: ${nome} não está mais no servidor.`
        if (acao === 'expulsar') await api.expulsarDoServidor(servidorAtual, alvo)
        else {
          await api.banirDoServidor(servidorAtual, alvo)
          texto = `Ban feito: ${nome} não pode mais entrar neste servidor.`
          ban = { conta: alvo, texto }
        }
        setVoiceNotice(texto, enquantoFora(servidorAtual, alvo))
      } catch (falha) {
        setVoiceNotice(textoDaFalha(falha))
      }
    },

    async desbanir(server: string, conta: string): Promise<void> {
      await api.desbanir(server, conta)
      if (ban?.conta === conta && ler(useFaixas).voiceNotice === ban.texto) setVoiceNotice('')
    },
  }
})
