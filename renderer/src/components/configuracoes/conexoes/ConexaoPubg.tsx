/*
 * Draws the PUBG card, where a nick is first claimed and then proven by a challenge played in a
 * match. Claiming, checking and cancelling all go through `fazer`, while the step on show is
 * derived from `conta` as the parent passes it down. While a challenge is open the account is also
 * reloaded on a timer, so a proof found by the service turns the card to its verified state.
 */
import { useEffect, useState } from 'react'
import type { ContaPubg } from '#comum/tipos/ranques.ts'
import { useVinculo } from '../../../lib/conexoes/useVinculo.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Acoes, Cartao, Dica, Nota, Pedido, Vinculada } from './pecas.tsx'
import { Verificada } from './Verificada.tsx'

/** The service looks for the challenge by itself, and its finding shows without a click. */
const RECARREGAR_MS = 45_000
/**
 * Measured on the trimmed nick, whereas MAIOR_NICK limits the raw text of the field, spaces
 * included. So " ab " counts as 2 letters and can be sent.
 */
const MENOR_NICK = 2
const MAIOR_NICK = 24

/**
 * Takes milliseconds since the epoch and gives the hour in the time zone of the user's machine,
 * without the day.
 */
const horario = (ms: number) => new Date(ms).toLocaleTimeString('pt-BR', { hour: '2-digit', minute: '2-digit' })

const Desafio = ({ expira }: { expira: number }) => (
  <>
    <ol className="conexao-passos">
      <li>Abra o PUBG e entre numa partida qualquer.</li>
      <li>
        Depois de pousar, <b>solte no chão e pegue de volta o mesmo item 4 vezes seguidas</b>, em até 1 minuto. Vale
        qualquer item: arma, bandagem, capacete…
      </li>
      <li>Termine a partida. Uns minutos depois o Murel confere sozinho e te avisa na DM.</li>
    </ol>
    <Dica>
      Vale até {horario(expira)}, só em partida começada depois do pedido. Com isso ninguém consegue vincular a sua
      conta.
    </Dica>
  </>
)

interface Props {
  conta: ContaPubg | undefined
  ligado: boolean
  onMudou: () => Promise<unknown>
}

export function ConexaoPubg({ conta, ligado, onMudou }: Props) {
  const api = useApi()
  const { ocupado, mensagem, fazer } = useVinculo(onMudou)
  const [nick, setNick] = useState('')
  // A claim without a challenge can't be proven, so it counts as expired.
  const expira = conta?.verificado || conta?.desafio?.expirou ? undefined : conta?.desafio?.expira

  // With no open challenge `expira` is undefined and no timer runs. The deadline is not compared
  // with the clock here: the reloads end when `conta` comes back verified or marked as expired, or
  // when the card goes away. A new deadline restarts the 45 seconds.
  useEffect(() => {
    if (!expira) return
    const ritmo = setInterval(onMudou, RECARREGAR_MS)
    return () => clearInterval(ritmo)
  }, [expira, onMudou])

  const pedir = (nome: string) =>
    fazer(async () => {
      // If the reply brings no `apelido`, the name that was asked for stands in for it in the
      // message.
      const { verificado, apelido = nome } = await api.vincularJogo('pubg', nome.trim())
      // Reached only when the request succeeded, so after a failure the typed nick is still there
      // to correct.
      setNick('')
      // Gives a text only for an account that was already proven, and false for a fresh claim,
      // whose next steps are drawn from `conta`.
      return verificado && `${apelido} já está verificada.`
    })

  const conferir = () =>
    fazer(async () => {
      const { verificado, expirou } = await api.conferirPubg()
      // Of the three answers only "not found yet" is thrown, which makes it an error for `fazer`.
      // An expired challenge returns false without a text, because the body has its own words for
      // it and offers to ask again.
      if (!verificado && !expirou) {
        throw new Error(
          'Ainda não achei o desafio. A partida leva uns minutos para aparecer na API do PUBG depois que termina; tente de novo daqui a pouco.',
        )
      }
      return verificado && 'Pronto, conta verificada!'
    })

  const desvincular = () => fazer(() => api.desvincularJogo('pubg'))

  function corpo() {
    if (conta?.verificado) {
      return (
        <Vinculada nome={conta.apelido} ocupado={ocupado} onDesvincular={desvincular}>
          <Verificada />
        </Vinculada>
      )
    }
    // Claimed but not proven. A set `expira` shows the steps and the check button; without it the
    // same place holds the button that repeats the claim with the stored name.
    if (conta) {
      return (
        <>
          <p>
            Falta provar que <b>{conta.apelido}</b> é sua
          </p>
          {expira ? (
            <Desafio expira={expira} />
          ) : (
            <Dica>O prazo de 6 horas acabou sem o desafio aparecer. Peça de novo quando for jogar.</Dica>
          )}
          <Acoes>
            {expira ? (
              <Botao estilo="cheio" ocupado={ocupado} onClick={conferir}>
                {ocupado ? 'Conferindo…' : 'Já fiz, conferir'}
              </Botao>
            ) : (
              <Botao estilo="cheio" ocupado={ocupado} onClick={() => pedir(conta.apelido ?? '')}>
                Pedir de novo
              </Botao>
            )}
            <Botao disabled={ocupado} onClick={desvincular}>
              Cancelar
            </Botao>
          </Acoes>
        </>
      )
    }
    // Comes after the two cases with an account, so a claim already made can still be checked or
    // cancelled where PUBG is off. Only a new claim is held back.
    if (!ligado) return <Nota>O PUBG ainda não está ligado neste servidor.</Nota>
    return (
      <>
        <Pedido
          aria-label="Seu nick no PUBG"
          placeholder="Seu nick no PUBG"
          maxLength={MAIOR_NICK}
          value={nick}
          botao={ocupado ? 'Buscando…' : 'Vincular'}
          pronto={nick.trim().length >= MENOR_NICK}
          ocupado={ocupado}
          onMudar={setNick}
          onEnviar={() => pedir(nick)}
        />
        <Dica>
          O nick exato do PC (Steam ou Epic). Para provar que a conta é sua, você cumpre um desafio rápido na próxima
          partida. Depois, o resumo de cada partida chega na sua DM pelo Placar do Murel e o seu ranque aparece no
          cartão.
        </Dica>
      </>
    )
  }

  return (
    <Cartao site="pubg" marca="PUBG" titulo="PUBG: Battlegrounds" ocupado={ocupado} mensagem={mensagem}>
      {corpo()}
    </Cartao>
  )
}
