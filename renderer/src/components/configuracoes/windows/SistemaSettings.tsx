import type { MudancaDeSistema } from '#comum/ponte/sistema.ts'
import { useAjuste } from '../../../lib/pagina/useAjuste.ts'
import { murelApp } from '../../../ponte.ts'
import { Interruptor } from '../../base/controles/Campo.tsx'
import { Bloco } from '../Bloco.tsx'

/** After a refusal the switches go back to what is really set. */
const mudar = (mudanca: MudancaDeSistema) => murelApp.gravarSistema(mudanca).catch(() => murelApp.lerSistema())

export default function SistemaSettings() {
  const [sistema, ajustar] = useAjuste({ ler: murelApp.lerSistema, mudar })
  if (!sistema) return null
  return (
    <>
      <Bloco titulo="Ao ligar o computador">
        <Interruptor
          rotulo="Iniciar o Murel com o Windows"
          explicacao={
            sistema.inicioDisponivel
              ? 'ele já abre escondido na bandeja, sem janela no meio da tela'
              : 'só no Murel instalado'
          }
          ligado={sistema.iniciarComWindows}
          disabled={!sistema.inicioDisponivel}
          onMudar={(iniciarComWindows) => ajustar({ iniciarComWindows })}
        />
      </Bloco>
      <Bloco titulo="Ao fechar a janela">
        <Interruptor
          rotulo="Continuar na bandeja"
          explicacao="o X só esconde o Murel: a call e as mensagens seguem. Para sair de vez, clique com o botão direito no ícone perto do relógio e escolha Sair do Murel"
          ligado={sistema.fecharParaBandeja}
          onMudar={(fecharParaBandeja) => ajustar({ fecharParaBandeja })}
        />
      </Bloco>
    </>
  )
}
