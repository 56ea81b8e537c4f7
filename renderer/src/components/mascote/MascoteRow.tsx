import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { humorDoMascote, type MembroMascote } from '../../lib/presenca/mascote.ts'
import { useMembrosDoServidor } from '../../lib/presenca/useMembrosDoServidor.ts'
import { editaMascote } from '../../lib/servidores/direitos.ts'
import { useServidorAberto } from '../../lib/servidores/useServidores.ts'
import { Avatar } from '../base/pessoa/Avatar.tsx'
import { SeloBot } from '../base/pessoa/SeloBot.tsx'
import { NomeDoMascote } from './NomeDoMascote.tsx'
import './MascoteRow.css'

/** The pet's line in the members' list; a button only for those who may edit it. */
export function MascoteRow({ mascote }: { mascote: MembroMascote }) {
  const { exibicao, avatar, cor, nivel, fase } = mascote
  const humor = useMembrosDoServidor((m) => mascote.humor ?? humorDoMascote(m.membrosDaTela))
  const edita = useServidorAberto((s) => editaMascote(s.servidorAberto))
  const mudar = useNavegacao((n) => n.mudar)
  const onMascote = () => mudar({ servidorDialog: 'mascote' })
  const Linha = edita ? 'button' : 'div'
  return (
    <Linha
      className="mp-row mp-mascote"
      data-fase={fase}
      title={exibicao}
      {...(edita && { type: 'button', onClick: onMascote })}
    >
      <span className="mp-av">
        <Avatar name={exibicao} src={avatar ?? undefined} cor={cor} size={40} />
        <span className="mp-mascote-nivel" title={`Nível ${nivel}`}>
          Nv {nivel}
        </span>
      </span>
      <span className="mp-texto">
        <span className="mp-linha">
          <span className="mp-nome">
            <NomeDoMascote nome={exibicao} cor={cor} />
          </span>
          <SeloBot />
        </span>
        <span className="mp-sub">{humor}</span>
      </span>
    </Linha>
  )
}
