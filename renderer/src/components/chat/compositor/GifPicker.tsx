import { type Ref, useState } from 'react'
import type { Gif } from '../../../lib/api/giphy.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { Botao, BotaoIcone } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Falha } from '../../base/estados/Estado.tsx'
import { TentarNovamente } from '../../base/estados/TentarNovamente.tsx'
import { IconX } from '../../icons/index.ts'
import { GiphyCredit } from '../mensagem/GifDoChat.tsx'
import { useBuscaDeGifs } from './useBuscaDeGifs.ts'
import './GifPicker.css'

const MAIOR_BUSCA = 50
const TEMAS = { 'Em alta': '', Rindo: 'rindo', Comemorar: 'comemorar', Anime: 'anime', Gatos: 'gatos' }

const focar = (campo: HTMLElement | null) => campo?.focus()

interface Props {
  ref: Ref<HTMLElement>
  onSend: (gif: Gif) => Promise<unknown>
  onClose: () => void
}

export function GifPicker({ ref, onSend, onClose }: Props) {
  const [query, setQuery] = useState('')
  const [escolhido, setEscolhido] = useState<Gif>()
  const { results, next, loading, erro, continuar } = useBuscaDeGifs(query)
  const envio = useOperacao()

  function escolher(gif: Gif | undefined) {
    setEscolhido(gif)
    envio.setErro('')
  }

  function procurar(texto: string) {
    setQuery(texto)
    escolher(undefined)
  }

  return (
    <section ref={ref} className="composer-painel gifs" aria-label="GIFs">
      <header>
        <h3>{query.trim() ? 'GIFs' : 'GIFs em alta'}</h3>
        <input
          ref={focar}
          aria-label="Pesquisar GIFs"
          placeholder="Buscar no GIPHY…"
          maxLength={MAIOR_BUSCA}
          value={query}
          onChange={(e) => procurar(e.target.value)}
        />
        <BotaoIcone rotulo="Fechar GIFs" onClick={onClose}>
          <IconX />
        </BotaoIcone>
      </header>
      <div className="gifs-temas">
        {Object.entries(TEMAS).map(([nome, termo]) => (
          <button
            key={nome}
            type="button"
            className="ficha"
            aria-pressed={query === termo}
            onClick={() => procurar(termo)}
          >
            {nome}
          </button>
        ))}
      </div>
      {escolhido && (
        <div className="gifs-escolhido">
          <img src={escolhido.url} alt="" referrerPolicy="no-referrer" />
          <p>{escolhido.name}</p>
          <Botao disabled={envio.ocupado} onClick={() => escolher(undefined)}>
            Voltar
          </Botao>
          <Botao
            ref={focar}
            estilo="cheio"
            ocupado={envio.ocupado}
            onClick={async () => (await envio.fazer(() => onSend(escolhido))) && onClose()}
          >
            {envio.ocupado ? 'Enviando…' : 'Enviar GIF'}
          </Botao>
        </div>
      )}
      {/* Hidden rather than gone, so that going back finds the grid where it was. */}
      <div className="gifs-grade" hidden={Boolean(escolhido) || Boolean(erro && !results.length)}>
        {results.map((gif) => (
          <button
            key={gif.id}
            type="button"
            title={gif.name}
            aria-label={`Prévia: ${gif.name}`}
            onClick={() => escolher(gif)}
          >
            <img src={gif.previewUrl || gif.url} alt="" loading="lazy" referrerPolicy="no-referrer" />
          </button>
        ))}
        <div role="status">
          {loading && 'Buscando GIFs…'}
          {!loading && !erro && !results.length && 'Nenhum GIF encontrado. Tente outro termo.'}
          {!loading && next !== null && (
            <Botao tamanho="pequeno" onClick={continuar}>
              Carregar mais
            </Botao>
          )}
        </div>
      </div>
      {envio.erro && <Alerta>{envio.erro}</Alerta>}
      {erro && !escolhido && !results.length && <Falha texto={erro} onTentar={continuar} />}
      {erro && !escolhido && results.length > 0 && (
        <Alerta>
          {erro}
          <TentarNovamente onClick={continuar} />
        </Alerta>
      )}
      <footer>
        <GiphyCredit href={escolhido?.sourceUrl} />
        {escolhido?.credit}
      </footer>
    </section>
  )
}
