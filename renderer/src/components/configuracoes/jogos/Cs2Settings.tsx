import type { Cs2AcceptorSnapshot } from '#comum/cs2/aceite.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Interruptor } from '../../base/controles/Campo.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Bloco } from '../Bloco.tsx'
import { useAceiteDoCs2 } from './useAceiteDoCs2.ts'

type Estado = Cs2AcceptorSnapshot['state']

const MESSAGES: Record<Estado, { texto: string; tom?: 'certo' | 'alerta' | 'perigo' }> = {
  disabled: { texto: 'Desligado.' },
  unsupported: { texto: 'Disponível no Windows.' },
  starting: { texto: 'Preparando a leitura da tela…' },
  background: { texto: 'Aguardando o CS2 ficar visível e em primeiro plano.', tom: 'certo' },
  waiting: { texto: 'Aguardando a confirmação da partida.', tom: 'certo' },
  detected: { texto: 'Partida encontrada. Conferindo o botão…', tom: 'certo' },
  clicked: { texto: 'Aceite enviado ao CS2.', tom: 'certo' },
  sent: { texto: 'Aceite enviado ao CS2.', tom: 'certo' },
  paused: { texto: 'Pausado: o PC está ocioso há mais de 5 minutos.', tom: 'alerta' },
  'input-blocked': {
    texto: 'O clique não foi enviado. Deixe o CS2 em primeiro plano e solte os botões do mouse e do teclado.',
    tom: 'alerta',
  },
  'capture-unavailable': {
    texto: 'Não consegui ler a tela. Deixe o CS2 visível e tente o modo janela sem bordas.',
    tom: 'alerta',
  },
  'ocr-unavailable': {
    texto: 'O reconhecimento de texto do Windows não está disponível. O aceitador está parado.',
    tom: 'perigo',
  },
  'worker-error': { texto: 'Não consegui iniciar o aceitador neste Windows.', tom: 'perigo' },
}

const RETRY = new Set<Estado>(['ocr-unavailable', 'worker-error'])

export function Cs2Settings() {
  const { aceitar, soPresente, supported, state, count, ocupado, erro, mudar } = useAceiteDoCs2()
  const { texto, tom } = MESSAGES[state] ?? MESSAGES.waiting
  return (
    <Bloco
      titulo={
        <>
          Counter-Strike 2 <span className="cfg-jogos-selo">Em teste</span>
        </>
      }
      descricao="Reconhece a confirmação da partida em português ou inglês e clica em Aceitar. O CS2 precisa estar visível e em primeiro plano; o Murel pode ficar minimizado."
    >
      <div>
        <Interruptor
          rotulo="Aceitar partida automaticamente"
          nome="Aceitar partida automaticamente no CS2"
          explicacao="confirma o botão quando a partida for encontrada"
          ligado={aceitar}
          disabled={ocupado || !supported}
          onMudar={(aceitar) => mudar({ aceitar })}
        />
        <Interruptor
          rotulo="Só quando eu estiver no PC"
          nome="Aceitar no CS2 só quando eu estiver no PC"
          explicacao="pausa se a máquina estiver parada há mais de 5 minutos"
          ligado={soPresente}
          disabled={ocupado || !aceitar}
          onMudar={(soPresente) => mudar({ soPresente })}
        />
      </div>
      <p className="cfg-jogos-estado" role="status" data-tom={tom}>
        {texto}
      </p>
      {count > 0 && (
        <p className="cfg-jogos-feito">{plural(count, 'confirmação enviada', 'confirmações enviadas')} nesta sessão.</p>
      )}
      {erro && <Alerta>{erro}</Alerta>}
      {aceitar && RETRY.has(state) && (
        <Botao disabled={ocupado} onClick={() => mudar({ aceitar: true })}>
          Tentar novamente
        </Botao>
      )}
    </Bloco>
  )
}
