import { useConversa } from '../../../lib/amigos/nomes.ts'
import { useConversas } from '../../../lib/amigos/useConversas.ts'
import { useNomesDeVoz } from '../../../lib/nomesDeVoz.ts'
import { Foto } from '../../base/pessoa/Foto.tsx'
import { IconPhoneOff } from '../../icons/index.ts'
import { BotaoDeLigacao, RetratoDeGrupo } from '../pecas.tsx'
import './Chamando.css'

const RETRATO_PX = 72

const TRES = [0, 1, 2].map((i) => <i key={i} />)

/** Lies over a conversation's stage while the user's call rings on the other side. */
export function Chamando({ id }: { id: string }) {
  const conversa = useConversa(id)
  const nome = useNomesDeVoz((n) => n.nomeDaSala(id)) || 'a conversa'
  const desligar = useConversas((c) => c.desligar)
  const grupo = id.startsWith('grupo_')
  return (
    <div className="chamando" role="status">
      <div className="chamando-retrato">
        {TRES}
        {grupo ? (
          <RetratoDeGrupo size={RETRATO_PX} />
        ) : (
          <Foto conta={conversa?.com?.id} nome={nome} size={RETRATO_PX} />
        )}
      </div>
      <p>
        <b>{nome}</b>
        <span>
          {grupo ? 'Chamando o grupo' : 'Chamando'}
          {TRES}
        </span>
      </p>
      <BotaoDeLigacao tom="desligar" title="Desligar" aria-label="Desligar a chamada" data-saida onClick={desligar}>
        <IconPhoneOff size={20} />
      </BotaoDeLigacao>
    </div>
  )
}
