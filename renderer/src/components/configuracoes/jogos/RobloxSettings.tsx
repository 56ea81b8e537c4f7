import { useAjuste } from '../../../lib/pagina/useAjuste.ts'
import { murelApp } from '../../../ponte.ts'
import { Interruptor } from '../../base/controles/Campo.tsx'
import { Bloco } from '../Bloco.tsx'

export function RobloxSettings() {
  const [prefs, ajustar] = useAjuste({ ler: murelApp.lerPrefsJogos, mudar: murelApp.gravarPrefsJogos })
  if (!prefs) return null
  return (
    <Bloco
      titulo="Roblox"
      descricao="Com o Roblox aberto, a galera vê em que jogo você está. O Murel lê o arquivo de log que o próprio Roblox deixa no PC — não encosta no jogo."
    >
      <Interruptor
        rotulo="Deixar meus amigos entrarem no meu servidor"
        explicacao='seus amigos do Murel veem um botão "Entrar no servidor" no seu cartão, que leva direto para onde você está. O resto da galera só vê o jogo'
        ligado={prefs.robloxCompartilhar}
        onMudar={(robloxCompartilhar) => ajustar({ robloxCompartilhar })}
      />
    </Bloco>
  )
}
