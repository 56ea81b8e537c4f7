import { useState } from 'react'
import { inscrevendo } from '#comum/tipos/torneios.ts'
import { corDoJogo } from '../../../lib/eventos/tabelas.ts'
import { temChave, vagasDoTime } from '../../../lib/eventos/torneio.ts'
import { type CargaDoTorneio, TorneioContext, useTorneio } from '../../../lib/eventos/useTorneio.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { Abas } from '../../base/controles/Abas.tsx'
import { Botao } from '../../base/controles/Botao.tsx'
import { Confirmar } from '../../base/dialogos/Confirmar.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Carregando, Falha } from '../../base/estados/Estado.tsx'
import { tingido } from '../../perfil/selos/tingido.ts'
import { Resumo } from '../pecas.tsx'
import { Chave } from './Chave.tsx'
import { Inscricao } from './Inscricao.tsx'
import { Placa } from './Placa.tsx'
import { Times } from './Times.tsx'

function Organizacao({ onCancelado }: { onCancelado: () => void }) {
  const { t, acao } = useTorneio()
  const { ocupado, erro, fazer } = useOperacao()
  const [pergunta, setPergunta] = useState<'sem-checkin' | 'cancelar'>()
  const fechar = () => setPergunta(undefined)
  const completos = t.times.filter((time) => !vagasDoTime(t, time))
  const prontos = completos.filter(({ checkin }) => checkin).length
  const inscritos = plural(t.times.length, 'time inscrito', 'times inscritos')

  return (
    <div className="torneio-bloco">
      <Resumo texto={`${inscritos} · ${prontos} com check-in`}>
        <Botao
          tamanho="pequeno"
          estilo="cheio"
          ocupado={ocupado}
          disabled={prontos < 2}
          onClick={() => fazer(() => acao.iniciar({}))}
        >
          Gerar chave e começar
        </Botao>
        <Botao tamanho="pequeno" disabled={completos.length < 2} onClick={() => setPergunta('sem-checkin')}>
          Começar sem check-in
        </Botao>
        <Botao tamanho="pequeno" estilo="nu" className="agenda-perigo" onClick={() => setPergunta('cancelar')}>
          Cancelar
        </Botao>
      </Resumo>
      {erro && <Alerta>{erro}</Alerta>}
      {pergunta === 'sem-checkin' && (
        <Confirmar
          titulo="Começar sem check-in?"
          texto="Entram todos os times completos, mesmo quem não fez check-in. A chave sai na hora, semeada pelo elo."
          acao="Gerar chave e começar"
          voltar="Esperar o check-in"
          perigo={false}
          onConfirmar={() => acao.iniciar({ soComCheckin: false })}
          onFechar={fechar}
        />
      )}
      {pergunta === 'cancelar' && (
        <Confirmar
          titulo="Cancelar o campeonato?"
          texto={`"${t.nome}" é cancelado: os jogadores recebem o aviso no chat e o evento dele sai da agenda. Não dá para desfazer.`}
          acao="Cancelar campeonato"
          voltar="Manter"
          onConfirmar={() => acao.cancelar().then(onCancelado)}
          onFechar={fechar}
        />
      )}
    </div>
  )
}

function Conteudo() {
  const { t } = useTorneio()
  const [escolhida, setEscolhida] = useState<string>()
  const aba = escolhida ?? (temChave(t) ? 'chave' : 'times')
  const abas = [
    temChave(t) && { id: 'chave', rotulo: t.formato === 'pontos' ? 'Tabela' : 'Chave' },
    { id: 'times', rotulo: `Times · ${t.times.length}` },
    t.regras !== '' && { id: 'regras', rotulo: 'Regras' },
  ].filter((item) => item !== false)

  return (
    <>
      <Abas rotulo="Partes do campeonato" abas={abas} atual={aba} onTrocar={setEscolhida} />
      {aba === 'chave' && <Chave />}
      {aba === 'times' && inscrevendo(t) && <Inscricao />}
      {aba === 'times' && <Times />}
      {aba === 'regras' && <p className="torneio-bloco torneio-regras">{t.regras}</p>}
    </>
  )
}

export function Detalhe({ carga, onVoltar }: { carga: CargaDoTorneio; onVoltar: () => void }) {
  const { aberto, falha, recarregar } = carga
  if (!aberto)
    return falha ? <Falha texto={falha} onTentar={recarregar} /> : <Carregando texto="Carregando o campeonato…" />

  const { t } = aberto
  return (
    <TorneioContext value={aberto}>
      <div key={t.id} className="agenda torneio" {...tingido(corDoJogo(t.jogo))}>
        <Botao tamanho="pequeno" estilo="nu" className="torneio-voltar" autoFocus onClick={onVoltar}>
          ← Campeonatos
        </Botao>
        <div className="torneio-placa">
          <Placa t={t} formato={t.formatoNome} fato={`MD${t.melhorDe}`} />
        </div>
        {t.campeao && (
          <p className="torneio-campeao">
            <span aria-hidden="true">👑</span>
            <small className="rubrica">Campeão</small>
            <strong>{t.campeao.nome}</strong>
          </p>
        )}
        {t.organizo && inscrevendo(t) && <Organizacao onCancelado={onVoltar} />}
        {falha && <Alerta>{falha}</Alerta>}
        <Conteudo />
      </div>
    </TorneioContext>
  )
}
