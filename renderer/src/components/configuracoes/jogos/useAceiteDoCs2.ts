import { useEffect, useState } from 'react'
import type { Cs2AcceptorSnapshot } from '#comum/cs2/aceite.ts'
import type { Aceite } from '#comum/ponte/jogos.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { murelApp } from '../../../ponte.ts'

const ANTES_DA_RESPOSTA: Cs2AcceptorSnapshot = {
  aceitar: false,
  soPresente: false,
  supported: false,
  state: 'starting',
  count: 0,
}

/** What the acceptor is doing. A change shows only once the privileged process has answered it. */
export function useAceiteDoCs2() {
  const [status, setStatus] = useState<Cs2AcceptorSnapshot>()
  const { ocupado, erro, setErro, fazer } = useOperacao()

  useEffect(() => {
    const parar = murelApp.onCs2Status(setStatus)
    murelApp.cs2Status().then(
      // An event that overtook the answer is the newer of the two.
      (resposta) => setStatus((doEvento) => doEvento ?? resposta),
      () => setErro('Não consegui consultar o aceitador.'),
    )
    return parar
  }, [setErro])

  const mudar = (mudanca: Partial<Aceite>) =>
    fazer(() =>
      murelApp.cs2AutoAceitar(mudanca).then(setStatus, () => setErro('Não consegui salvar a opção. Tente novamente.')),
    )

  return { ...(status ?? ANTES_DA_RESPOSTA), ocupado, erro, mudar }
}
