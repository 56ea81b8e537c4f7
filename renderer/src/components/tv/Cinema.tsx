import { formatarTempo } from '../../lib/tv/tempo.ts'
import { useTv } from '../../lib/tv/useTv.ts'
import { murelApp } from '../../ponte.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { IconMonitor } from '../icons/index.ts'
import { Andamento } from './Andamento.tsx'

/** What somebody plays in their own streaming account, as the browser extension last told. */
export function PalcoDoCinema() {
  const { service, title, position, url } = useTv((tv) => tv.state)
  if (!service) {
    return (
      <div className="tv-cartaz">
        <IconMonitor size={28} />
        <h2>Ninguém abriu nada ainda</h2>
        <p>
          Instale a extensão, abra o episódio na <strong>sua conta</strong> e dê play. Todo mundo aqui fica no mesmo
          ponto.
        </p>
        <small>Netflix · Disney+ · Crunchyroll · Prime Video · Max · Globoplay</small>
      </div>
    )
  }
  return (
    <div className="tv-cartaz" data-em-cartaz>
      <small>{service}</small>
      <h2>{title || 'assistindo'}</h2>
      <p>
        <Andamento /> · {formatarTempo(position)}
      </p>
      {url && (
        <Botao estilo="cheio" onClick={() => murelApp.openExternal(url)}>
          Abrir na minha conta
        </Botao>
      )}
    </div>
  )
}

export const AjudaDoCinema = () => (
  <p className="tv-ajuda">
    <strong>Precisa da extensão</strong> — instale uma vez em cada PC: <code>chrome://extensions</code> → Modo do
    desenvolvedor → Carregar sem compactação → pasta <code>Murel-Extensao</code>.
  </p>
)
