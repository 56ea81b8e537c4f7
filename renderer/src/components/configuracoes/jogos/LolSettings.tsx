import { useAceitasDoLol } from '../../../lib/jogos/lol/aceitas.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { useAjuste } from '../../../lib/pagina/useAjuste.ts'
import { murelApp } from '../../../ponte.ts'
import { Interruptor } from '../../base/controles/Campo.tsx'
import { Bloco } from '../Bloco.tsx'

async function ler() {
  const { lolAutoAceitar, lolSoPresente } = await murelApp.loadConfig()
  return { aceitar: Boolean(lolAutoAceitar), soPresente: Boolean(lolSoPresente) }
}

export function LolSettings() {
  const [aceite, ajustar] = useAjuste({ ler, mudar: murelApp.lolAutoAceitar })
  const aceitou = useAceitasDoLol()
  if (!aceite) return null
  return (
    <Bloco
      titulo="League of Legends"
      descricao="O Murel lê o cliente do League nesta máquina. Não precisa vincular conta: se o jogo estiver aberto, o que você está fazendo aparece para a galera."
    >
      <div>
        <Interruptor
          rotulo="Aceitar partida automaticamente"
          explicacao="quando a fila estourar, o Murel aceita por você"
          ligado={aceite.aceitar}
          onMudar={(aceitar) => ajustar({ aceitar })}
        />
        <Interruptor
          rotulo="Só quando eu estiver no PC"
          explicacao="não aceita se a máquina estiver parada há mais de 5 minutos"
          ligado={aceite.soPresente}
          disabled={!aceite.aceitar}
          onMudar={(soPresente) => ajustar({ soPresente })}
        />
      </div>
      {aceitou > 0 && (
        <p className="cfg-jogos-feito">Aceitei {plural(aceitou, 'partida', 'partidas')} desde que o Murel abriu.</p>
      )}
    </Bloco>
  )
}
