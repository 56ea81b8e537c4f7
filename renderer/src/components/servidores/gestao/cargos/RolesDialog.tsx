import { Activity, useRef, useState } from 'react'
import { useNavegacao } from '../../../../lib/navegacao/useNavegacao.ts'
import { useFocoNoPasso } from '../../../../lib/pagina/foco.ts'
import { Abas } from '../../../base/controles/Abas.tsx'
import { CommunityDialog } from '../../../base/dialogos/CommunityDialog.tsx'
import { Alerta } from '../../../base/estados/Alerta.tsx'
import { Carregando, Falha } from '../../../base/estados/Estado.tsx'
import { AbaCargos } from './AbaCargos.tsx'
import { AbaMembros } from './AbaMembros.tsx'
import { useCargos } from './useCargos.ts'
import '../gestao.css'
import './cargos.css'

const ABAS = [
  { id: 'roles', rotulo: 'Cargos', Aba: AbaCargos },
  { id: 'members', rotulo: 'Membros', Aba: AbaMembros },
]

/** Makes the open server's roles and hands them out. */
export default function RolesDialog() {
  const mudar = useNavegacao((n) => n.mudar)
  const cargos = useCargos()
  const { dado, ocupado, erro, aviso } = cargos
  const [aba, setAba] = useState('roles')
  const caixa = useRef<HTMLFieldSetElement>(null)
  useFocoNoPasso(caixa, dado ? 'pronto' : 'carregando', ocupado)

  function trocar(id: string) {
    setAba(id)
    cargos.limpar()
  }

  return (
    <CommunityDialog title="Cargos do servidor" wide busy={ocupado} onClose={() => mudar({ rolesOpen: false })}>
      <fieldset ref={caixa} className="cargos" disabled={ocupado}>
        <p className="gestao-nota">
          Administradores gerenciam os cargos. Cada membro recebe a soma das permissões dos seus cargos.
        </p>
        {dado && (
          <div className="cargos-abas">
            <Abas rotulo="Cargos ou membros" abas={ABAS} atual={aba} onTrocar={trocar} />
            <p role="status">{erro ? '' : aviso}</p>
          </div>
        )}
        {erro && (dado ? <Alerta>{erro}</Alerta> : <Falha texto={erro} onTentar={cargos.tentarDeNovo} />)}
        {dado
          ? ABAS.map(({ id, Aba }) => (
              // The tab that is left keeps its form.
              <Activity key={id} mode={id === aba ? 'visible' : 'hidden'}>
                <Aba dado={dado} cargos={cargos} />
              </Activity>
            ))
          : !erro && <Carregando texto="Carregando cargos…" />}
      </fieldset>
    </CommunityDialog>
  )
}
