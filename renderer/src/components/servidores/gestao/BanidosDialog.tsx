import { useCallback } from 'react'
import type { Servidor } from '#comum/tipos/servidores.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { useModeracao } from '../../../lib/moderacao.ts'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { Carregando, Falha, Vazio } from '../../base/estados/Estado.tsx'
import { Avatar } from '../../base/pessoa/Avatar.tsx'
import { IconLock } from '../../icons/index.ts'
import { Desfecho } from './Desfecho.tsx'
import './gestao.css'

/** Who is banned from a server, and the way back for each. */
export default function BanidosDialog({
  servidor: { id, nome },
  onFechar,
}: {
  servidor: Servidor
  onFechar: () => void
}) {
  const api = useApi()
  const { dado, falha, recarregar } = useCarga(useCallback(() => api.bansDoServidor(id), [api, id]))
  const { desbanir } = useModeracao()
  const { ocupado, erro, fazer } = useOperacao()

  return (
    <CommunityDialog title={`Banidos de ${nome}`} busy={ocupado} onClose={onFechar}>
      <fieldset className="gestao" disabled={ocupado} data-cresce>
        {!dado && (falha ? <Falha texto={falha} onTentar={recarregar} /> : <Carregando />)}
        {dado?.bans.length === 0 && (
          <Vazio
            icone={<IconLock size={26} />}
            titulo="Ninguém banido."
            texto="Quem for banido não volta nem com outra conta no mesmo celular."
          />
        )}
        <ul className="gestao-banidos">
          {dado?.bans.map(({ conta, quem, por, em, motivo }) => (
            <li key={conta}>
              <Avatar name={quem} />
              <div>
                <strong>{quem}</strong>
                <small>
                  por {por}
                  {em && ` em ${new Date(em).toLocaleDateString('pt-BR')}`}
                  {motivo && ` · ${motivo}`}
                </small>
              </div>
              <Botao tamanho="pequeno" onClick={() => fazer(() => desbanir(id, conta), recarregar)}>
                Desbanir
              </Botao>
            </li>
          ))}
        </ul>
        {/* Shown earlier, "Fechar" would give its place to a "Desbanir" when the list comes. */}
        {dado && (
          <>
            <Desfecho erro={erro || falha} />
            <div className="acoes">
              <Botao onClick={onFechar}>Fechar</Botao>
            </div>
          </>
        )}
      </fieldset>
    </CommunityDialog>
  )
}
