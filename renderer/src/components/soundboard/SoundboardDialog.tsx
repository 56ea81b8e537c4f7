import { useState } from 'react'
import { sites } from '#comum/enderecos.ts'
import { useFaixas } from '../../lib/navegacao/useFaixas.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useNomesDeVoz } from '../../lib/nomesDeVoz.ts'
import { aoEnviar } from '../../lib/pagina/aoEnviar.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { type Busca, useBusca } from '../../lib/soundboard/useBusca.ts'
import { useEditorDeEntrada } from '../../lib/soundboard/useEditorDeEntrada.ts'
import { FAVORITOS_DEMAIS, useFavoritos } from '../../lib/soundboard/useFavoritos.ts'
import { useSoundboard } from '../../lib/soundboard/useSoundboard.ts'
import { murelApp } from '../../ponte.ts'
import { Abas } from '../base/controles/Abas.tsx'
import { Botao } from '../base/controles/Botao.tsx'
import { CommunityDialog } from '../base/dialogos/CommunityDialog.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { Carregando } from '../base/estados/Estado.tsx'
import { TentarNovamente } from '../base/estados/TentarNovamente.tsx'
import { IconSearch, IconSoundboard, IconStar } from '../icons/index.ts'
import { EditorDeEntrada } from './EditorDeEntrada.tsx'
import { Efeito } from './Efeito.tsx'
import { MeuVolume, OQueToca } from './escuta.tsx'
import './SoundboardDialog.css'

const MAIOR_BUSCA = 80

function Intro() {
  const channel = useChamada((c) => c.channel)
  const roomName = useNomesDeVoz((n) => channel && n.nomeDaSala(channel)) || 'chamada'
  return (
    <p className="efeitos-intro">
      <IconSoundboard />
      <span>
        Toque um efeito para quem está em <strong>{roomName}</strong>.
      </span>
    </p>
  )
}

function Procurar({ busca: { texto, loading, digitar, buscar } }: { busca: Busca }) {
  return (
    <form className="efeitos-busca" onSubmit={aoEnviar(() => loading || buscar())}>
      <input
        data-initial-focus
        aria-label="Buscar no Myinstants"
        placeholder="Pesquise memes, jogos e efeitos…"
        maxLength={MAIOR_BUSCA}
        value={texto}
        onChange={(e) => digitar(e.target.value)}
      />
      <Botao type="submit" estilo="cheio" icone={<IconSearch />} disabled={loading}>
        Buscar
      </Botao>
      <small>Digite e pressione Enter ou clique em Buscar.</small>
    </form>
  )
}

function Erro({ busca }: { busca: Busca }) {
  const error = useSoundboard((s) => s.error)
  // Its banner lies under the dialog's veil.
  const semLugar = useFaixas((f) => f.error === FAVORITOS_DEMAIS && f.error)
  const texto = busca.erro || semLugar || error
  if (!texto) return null
  return (
    <Alerta>
      <span>{texto}</span>
      {busca.erro && <TentarNovamente onClick={busca.repetir} />}
    </Alerta>
  )
}

function Paginas({ busca: { page, loading, hasMore, irPara } }: { busca: Busca }) {
  return (
    <div className="efeitos-paginas" data-cada-clique>
      <Botao tamanho="pequeno" disabled={loading || page === 1} onClick={() => irPara(page - 1)}>
        Anterior
      </Botao>
      <span>Página {page}</span>
      <Botao tamanho="pequeno" disabled={loading || !hasMore} onClick={() => irPara(page + 1)}>
        Mais resultados
      </Botao>
    </div>
  )
}

const DOS_FAVORITOS = { titulo: 'Seus efeitos favoritos', vazio: 'Toque na estrela de um efeito para guardá-lo aqui.' }

const textosDe = ({ query, page }: Busca) => ({
  titulo: query ? `Resultados para “${query}”` : 'Em alta no Brasil',
  vazio: page > 1 ? 'Não há mais resultados para esta busca.' : 'Nenhum efeito encontrado. Tente outro termo.',
})

export default function SoundboardDialog() {
  const mudar = useNavegacao((n) => n.mudar)
  const favorites = useFavoritos((f) => f.favorites)
  const [tab, setTab] = useState<'search' | 'favorites'>('search')
  const naBusca = tab === 'search'
  const busca = useBusca(naBusca)
  const editor = useEditorDeEntrada()
  const sounds = naBusca ? busca.sounds : favorites
  const { titulo, vazio } = naBusca ? textosDe(busca) : DOS_FAVORITOS
  const dosFavoritos = (
    <>
      <IconStar size={14} />
      Favoritos ({favorites.length})
    </>
  )

  return (
    <CommunityDialog title="Efeitos sonoros" wide busy={false} onClose={() => mudar({ soundboardOpen: false })}>
      <div className="efeitos">
        <Intro />
        <MeuVolume />
        <div className="efeitos-biblioteca">
          <Abas
            rotulo="Biblioteca de efeitos"
            abas={[
              { id: 'search', rotulo: 'Myinstants' },
              { id: 'favorites', rotulo: dosFavoritos },
            ]}
            atual={tab}
            onTrocar={setTab}
          />
          {naBusca && <Procurar busca={busca} />}
        </div>
        {editor.isAdmin && <EditorDeEntrada editor={editor} />}
        <div className="efeitos-titulo">
          <h3>{titulo}</h3>
          <Botao estilo="nu" tamanho="pequeno" onClick={() => murelApp.openExternal(sites.myinstants)}>
            Myinstants ↗
          </Botao>
        </div>
        <div className="efeitos-avisos">
          <OQueToca />
          <Erro busca={busca} />
        </div>
        <div className="efeitos-grade" aria-busy={busca.loading}>
          {busca.loading ? (
            <Carregando texto="Buscando no Myinstants…" />
          ) : (
            sounds.map((sound) => <Efeito key={sound.id} sound={sound} editor={editor} />)
          )}
          {!busca.loading && !busca.erro && !sounds.length && <p className="estado">{vazio}</p>}
        </div>
        {naBusca && <Paginas busca={busca} />}
      </div>
    </CommunityDialog>
  )
}
