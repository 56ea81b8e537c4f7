import { memo, useDeferredValue, useMemo } from 'react'
import { useConversas } from '../../../lib/amigos/useConversas.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import type { PessoaDoCartao } from '../../../lib/perfil/ranks.ts'
import { useEdicao } from '../../../lib/perfil/useEdicao.ts'
import { useEuNoCartao } from '../../../lib/perfil/useEuNoCartao.ts'
import { IconLogout } from '../../icons/index.ts'
import { ConteudoDoCartao, RaizDoCartao } from '../../perfil/cartao/ConteudoDoCartao.tsx'
import { useSaida } from '../useSaida.tsx'

const Cartao = memo(function Cartao({ user, chave }: { user: PessoaDoCartao; chave: number }) {
  return (
    <RaizDoCartao efeito={user.efeito}>
      <ConteudoDoCartao user={user} chaveEfeito={chave} previa />
    </RaizDoCartao>
  )
})

function CartaoAoVivo() {
  const user = useEuNoCartao()
  const chave = useEdicao((e) => e.chaveEfeito)
  // A typed letter is painted first, and the card follows.
  return <Cartao {...useDeferredValue(useMemo(() => ({ user, chave }), [user, chave]))} />
}

/** The column beside the fields: the real card, and two ways out of the tab. */
export function Previa() {
  const abrirAjustes = useNavegacao((n) => n.abrirAjustes)
  const fecharAjustes = useNavegacao((n) => n.fecharAjustes)
  const desligarESair = useConversas((c) => c.desligarESair)
  const { aoSair, pergunta } = useSaida()

  async function sair() {
    fecharAjustes()
    await desligarESair()
  }

  return (
    <aside className="cfg-perfil-previa">
      <h3 className="rubrica">Assim a galera te vê</h3>
      <div className="cfg-perfil-cartao moldura-de-cartao">
        <CartaoAoVivo />
      </div>

      <button type="button" className="cfg-perfil-atalho" onClick={() => abrirAjustes('connections')}>
        <strong>Contas conectadas</strong>
        <small>Spotify, Steam, Riot, FACEIT, Gamers Club, PUBG e Fortnite no seu perfil.</small>
      </button>
      <button type="button" className="cfg-perfil-atalho" data-perigo onClick={() => aoSair(sair)}>
        <strong>
          <IconLogout size={15} /> Sair da conta
        </strong>
        <small>Encerra sua sessão neste aparelho.</small>
      </button>
      {pergunta}
    </aside>
  )
}
