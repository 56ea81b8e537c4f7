import { Activity, useRef, useState } from 'react'
import { MAIOR_NOME } from '#comum/tipos/gestao.ts'
import type { Servidor } from '#comum/tipos/servidores.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { escreverNaSala } from '../../../lib/pagina/escrever.ts'
import { useFocoRetomado } from '../../../lib/pagina/foco.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useServidores } from '../../../lib/servidores/useServidores.ts'
import { Abas } from '../../base/controles/Abas.tsx'
import { Botao } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Carregando, Falha, Vazio } from '../../base/estados/Estado.tsx'
import { TentarNovamente } from '../../base/estados/TentarNovamente.tsx'
import { DecisaoDialog } from '../../denuncias/DecisaoDialog.tsx'
import { FilaDenuncias } from '../../denuncias/FilaDenuncias.tsx'
import { FilaVerificacao } from '../../denuncias/FilaVerificacao.tsx'
import { IconCompass, IconSearch } from '../../icons/index.ts'
import { CardServidor } from './CardServidor.tsx'
import { useBusca } from './useBusca.ts'
import './Descobrir.css'

const ABAS_DA_EQUIPE = [
  { id: 'servidores', rotulo: 'Servidores' },
  { id: 'verificacao', rotulo: 'Fila de verificação' },
  { id: 'denuncias', rotulo: 'Denúncias' },
]

function Servidores() {
  const { api, ler } = useEscopo()
  const { recarregar, entrar: entrarEm } = ler(useServidores)
  const meus = useServidores((s) => (s.carregado ? s.servidores : null))
  const abrirServidor = useNavegacao((n) => n.abrirServidor)
  const [texto, setTexto] = useState('')
  const busca = useRef<HTMLInputElement>(null)
  const [aRevogar, setARevogar] = useState<Servidor>()
  const [aEntrar, setAEntrar] = useState('')
  const { servidores, falha, buscarDeNovo, mostrarMais } = useBusca(texto)
  const { ocupado, erro, setErro, fazer } = useOperacao()

  /** Opens the server to write there, unless the user has gone elsewhere meanwhile and may be writing. */
  const entrar = ({ id, jaMembro }: Servidor) =>
    fazer(async () => {
      setAEntrar(id)
      const antes = ler(useNavegacao)
      if (!jaMembro) await entrarEm(id, () => api.entrarDescobrir(id))
      await recarregar()
      const { telaAberta, privado } = ler(useNavegacao)
      if (telaAberta !== antes.telaAberta || privado !== antes.privado) return
      // The rest of a new search would end up there.
      const procura = busca.current && busca.current.value !== texto
      abrirServidor(id)
      if (!procura) escreverNaSala()
    })

  /** The user's own list is kept current; a card is as old as its search. */
  const emDia = (servidor: Servidor) =>
    meus ? { ...servidor, jaMembro: meus.some(({ id }) => id === servidor.id) } : servidor

  return (
    <>
      <label className="descobrir-busca">
        <IconSearch size={18} />
        <input
          ref={busca}
          type="search"
          aria-label="Buscar servidores"
          placeholder="Buscar por nome ou assunto"
          maxLength={MAIOR_NOME}
          value={texto}
          onChange={(e) => {
            setTexto(e.target.value)
            setErro('')
          }}
        />
      </label>
      {(erro || (servidores && falha)) && (
        <div className="descobrir-falha">
          <Alerta>
            {erro || falha}
            {!erro && <TentarNovamente onClick={buscarDeNovo} />}
          </Alerta>
        </div>
      )}
      {!servidores && (falha ? <Falha texto={falha} onTentar={buscarDeNovo} /> : <Carregando />)}
      {servidores?.length === 0 && (
        <Vazio icone={<IconCompass size={28} />} titulo="Nenhum servidor verificado com esse nome." />
      )}
      <div className="descobrir-grade">
        {servidores?.map((servidor) => (
          <CardServidor
            key={servidor.id}
            servidor={emDia(servidor)}
            busy={ocupado}
            entrando={ocupado && aEntrar === servidor.id}
            onEntrar={entrar}
            onRevogar={setARevogar}
          />
        ))}
      </div>
      {mostrarMais && (
        <Botao className="descobrir-mais" onClick={mostrarMais}>
          Mostrar mais
        </Botao>
      )}
      {aRevogar && (
        <DecisaoDialog
          titulo={`Revogar ${aRevogar.nome}?`}
          texto="O servidor perde o selo e sai do Descobrir na hora. O dono vê o motivo e pode apelar."
          rotulo="Revogar verificação"
          perigo
          fazer={(motivo) => api.revogarVerificacao(aRevogar.id, motivo)}
          onFeito={buscarDeNovo}
          onFechar={() => setARevogar(undefined)}
        />
      )}
    </>
  )
}

/** Where anybody finds verified servers, and joins them without an invite. */
export default function Descobrir() {
  const equipe = useServidores((s) => s.equipe)
  const [escolhida, setEscolhida] = useState('servidores')
  const aba = equipe ? escolhida : 'servidores'
  const tela = useRef<HTMLDivElement>(null)
  useFocoRetomado(tela)
  return (
    <div ref={tela} className="descobrir">
      <header className="descobrir-topo">
        <h1>Descobrir servidores</h1>
        <p>Servidores verificados pelo Murel. Os não verificados não aparecem aqui: neles se entra por convite.</p>
        {equipe && <Abas rotulo="Descobrir" abas={ABAS_DA_EQUIPE} atual={aba} onTrocar={setEscolhida} />}
      </header>
      {/* Hidden, it keeps its text and its list; shown again, it searches again. */}
      <Activity mode={aba === 'servidores' ? 'visible' : 'hidden'}>
        <Servidores />
      </Activity>
      {aba === 'verificacao' && <FilaVerificacao />}
      {aba === 'denuncias' && <FilaDenuncias />}
    </div>
  )
}
