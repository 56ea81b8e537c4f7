import { useAceitasDoLol } from '../../../lib/jogos/lol/aceitas.ts'
import { mudarLol, useAceiteDoLol } from '../../../lib/jogos/lol/aceite.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { Interruptor } from '../../base/controles/Campo.tsx'
import { Bloco } from '../Bloco.tsx'

export function LolSettings() {
  const { aceitar, soPresente } = useAceiteDoLol()
  const aceitou = useAceitasDoLol()
  return (
    <Bloco
      titulo="League of Legends"
      descricao="O Murel lê o cliente do League nesta máquina. Não precisa vincular conta: se o jogo estiver aberto, o que você está fazendo aparece para a galera."
    >
      <div>
        <Interruptor
          rotulo="Aceitar partida automaticamente"
          explicacao="quando a fila estourar, o Murel aceita por você"
          ligado={aceitar}
          onMudar={(aceitar) => mudarLol({ aceitar })}
        />
        <Interruptor
          rotulo="Só quando eu estiver no PC"
          explicacao="não aceita se a máquina estiver parada há mais de 5 minutos"
          ligado={soPresente}
          disabled={!aceitar}
          onMudar={(soPresente) => mudarLol({ soPresente })}
        />
      </div>
      {aceitou > 0 && (
        <p className="cfg-jogos-feito">Aceitei {plural(aceitou, 'partida', 'partidas')} desde que o Murel abriu.</p>
      )}
    </Bloco>
  )
}
