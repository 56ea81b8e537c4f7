import { Activity, useState } from 'react'
import { flushSync } from 'react-dom'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { escreverNaSala } from '../../../lib/pagina/escrever.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useServidores } from '../../../lib/servidores/useServidores.ts'
import { Abas } from '../../base/controles/Abas.tsx'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { CriarServidor } from './CriarServidor.tsx'
import { EntrarComConvite } from './EntrarComConvite.tsx'
import './NovoServidorDialog.css'

const ABAS = [
  { id: 'entrar', rotulo: 'Entrar com convite' },
  { id: 'criar', rotulo: 'Criar servidor' },
] as const

export default function NovoServidorDialog({ onFechar }: { onFechar: () => void }) {
  const { ler } = useEscopo()
  const operacao = useOperacao()
  const [aba, setAba] = useState<'entrar' | 'criar'>('entrar')

  function trocar(nova: typeof aba) {
    if (operacao.ocupado) return
    operacao.setErro('')
    setAba(nova)
  }

  async function onPronto(id: string) {
    // Closed before, it would let the user write where they are, and the rest end up in the new server.
    await ler(useServidores).recarregar()
    onFechar()
    ler(useNavegacao).abrirServidor(id)
    // The button that opened this has the keyboard again: until the server's message box is there, a space would press it.
    flushSync(() => {})
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    escreverNaSala()
  }

  const passo = { operacao, onFechar, onPronto }
  return (
    <CommunityDialog title="Adicionar um servidor" busy={operacao.ocupado} onClose={onFechar}>
      <div className="novo-servidor">
        <Abas rotulo="Como adicionar" abas={ABAS} atual={aba} onTrocar={trocar} />
        {/* Out of sight each tab keeps what was typed, and starts its effects again when it comes back. */}
        <Activity mode={aba === 'entrar' ? 'visible' : 'hidden'}>
          <EntrarComConvite {...passo} />
        </Activity>
        <Activity mode={aba === 'criar' ? 'visible' : 'hidden'}>
          <CriarServidor {...passo} />
        </Activity>
      </div>
    </CommunityDialog>
  )
}
