import { useState } from 'react'
import type { Conversa } from '#comum/tipos/amigos.ts'
import { estaTrancada, temChamada } from '../../../lib/amigos/estado.ts'
import { useConversas } from '../../../lib/amigos/useConversas.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { BotaoIcone } from '../../base/controles/Botao.tsx'
import { IconLogout, IconPhone, IconPhoneOff, IconUserPlus } from '../../icons/index.ts'
import './AcoesDaConversa.css'

const ICONE_PX = 18

function BotaoDeChamada({ conversa }: { conversa: Conversa }) {
  const { id } = conversa
  const { name } = useApi()
  const { entrar, ligar, desligar } = useConversas()
  const dentro = useChamada((c) => c.channel === id)
  const entrando = useChamada((c) => c.connectingTo === id)
  if (dentro) {
    // The key makes it another button than the one that rings: neither inherits the focus, nor the next space.
    return (
      <BotaoIcone key="sair" rotulo="Desligar" className="conversa-desligar" data-saida onClick={desligar}>
        <IconPhoneOff size={ICONE_PX} />
      </BotaoIcone>
    )
  }
  if (estaTrancada(conversa)) return null
  const botao = temChamada(conversa, name)
    ? { rotulo: 'Entrar na chamada', className: 'conversa-entrar', onClick: () => entrar(id) }
    : { rotulo: 'Ligar', onClick: () => entrando || ligar(id) }
  return (
    <BotaoIcone {...botao} data-perigo>
      <IconPhone size={ICONE_PX} />
    </BotaoIcone>
  )
}

/** It takes two clicks. */
function SairDoGrupo({ id }: { id: string }) {
  const sairDoGrupo = useConversas((c) => c.sairDoGrupo)
  const [confirmaSair, setConfirmaSair] = useState(false)
  const botao = confirmaSair
    ? { rotulo: 'Confirmar: sair do grupo', title: 'Clique de novo para sair do grupo', className: 'conversa-sair' }
    : { rotulo: 'Sair do grupo' }
  return (
    <BotaoIcone {...botao} data-perigo onClick={() => (confirmaSair ? sairDoGrupo(id) : setConfirmaSair(true))}>
      <IconLogout size={ICONE_PX} />
      {confirmaSair && 'Sair?'}
    </BotaoIcone>
  )
}

/** The buttons that a conversation adds to its chat's top bar. */
export function AcoesDaConversa({ conversa }: { conversa: Conversa }) {
  const { id, tipo } = conversa
  const mudar = useNavegacao((n) => n.mudar)
  return (
    <>
      <BotaoDeChamada conversa={conversa} />
      {tipo === 'grupo' && (
        <>
          <BotaoIcone
            rotulo="Chamar amigos para o grupo"
            title="Chamar amigos e renomear"
            onClick={() => mudar({ novoGrupo: { grupo: id } })}
          >
            <IconUserPlus size={ICONE_PX} />
          </BotaoIcone>
          <SairDoGrupo key={id} id={id} />
        </>
      )}
    </>
  )
}
