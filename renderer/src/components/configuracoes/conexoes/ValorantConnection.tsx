/*
 * Draws the VALORANT card: a panel with rank and statistics for a linked account, or a form to
 * link one. `ValorantConnection` calls the hook once and hands its result down, so the frame, the
 * panel and the form share one status and one busy flag. Linking works by a typed Riot ID, by a
 * suggested one, or by asking the game that is open on this machine.
 */
import { useState } from 'react'
import type { StatusValorant } from '#comum/tipos/conexoes.ts'
import type { Valorant } from '#comum/tipos/ranques.ts'
import { registroDe, useRiot } from '../../../lib/conexoes/useRiot.ts'
import { useValorant } from '../../../lib/conexoes/useValorant.ts'
import { resumoValorant } from '../../../lib/jogos/valorant.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { EmblemaValorant } from '../../perfil/jogos/EmblemaValorant.tsx'
import { Acoes, Cartao, Dica, Pedido, Pilula } from './pecas.tsx'

/**
 * Derived from the hook, so the form's props follow whatever it returns.
 */
type Acesso = ReturnType<typeof useValorant>

/**
 * The defaults matter because toFixed needs a number: a missing K/D shows as "0.00", and 1.5 as
 * "1.50". An ACS that is absent or zero drops its item, and Boolean keeps React from printing a
 * bare 0 in its place.
 */
const Fichas = ({ taxa, vitorias, derrotas, kd = 0, hs = 0, acs }: NonNullable<Valorant['estatisticas']>) => (
  <ul className="conexao-fichas">
    <li>
      <b>{taxa}%</b> vitórias ({vitorias}V {derrotas}D)
    </li>
    <li>
      <b>{kd.toFixed(2)}</b> K/D
    </li>
    <li>
      <b>{hs}%</b> HS
    </li>
    {Boolean(acs) && (
      <li>
        <b>{acs}</b> ACS
      </li>
    )}
  </ul>
)

/**
 * Works for an account without any record: the empty object leaves each field undefined, and the
 * panel then shows the plain V mark and the text for no rank.
 */
function Painel({ status }: { status: StatusValorant }) {
  const { tier, divisao, icone, rr = 0, nivel, pico, estatisticas } = registroDe(status) ?? {}
  // The current rank and the peak are summed up apart, so a player unranked this season can still
  // have a peak shown after the "Sem ranque" text. The RR appears only beside a current rank, as 0
  // when missing.
  const [agora, melhor] = [resumoValorant({ tier, divisao }), resumoValorant(pico)]
  return (
    <div className="conexao-painel">
      {agora ? (
        <EmblemaValorant tier={tier} divisao={divisao} icone={icone} tamanho={40} />
      ) : (
        <span className="conexao-marca" aria-hidden="true">
          V
        </span>
      )}
      <p>
        <b>{status.riotId}</b> {Boolean(nivel) && <span className="cfg-dica">Nv. {nivel}</span>}
        <small>
          {agora ? `${agora.casa} · ${rr} RR` : 'Sem ranque competitivo nesta temporada'}
          {melhor && ` · Pico: ${melhor.casa}`}
        </small>
      </p>
      {estatisticas && estatisticas.partidas > 0 && <Fichas {...estatisticas} />}
    </div>
  )
}

/**
 * Holds just the typed text; the rest comes from the parent's call of the hook.
 */
function Formulario({ status, ocupado, vincular, sincronizarPeloJogo }: Acesso) {
  const [riotId, setRiotId] = useState('')
  // The Riot ID linked on the League card comes first, and the service's suggestion is used only
  // when there is none. Pressing the suggestion links it at once, without passing through the
  // field.
  const sugerido = useRiot((r) => r.riot?.riotId) ?? status?.sugeridoRiotId
  return (
    <>
      <Pedido
        aria-label="Riot ID do VALORANT"
        placeholder="SeuNome#TAG"
        value={riotId}
        botao={ocupado ? 'Vinculando…' : 'Vincular VALORANT'}
        pronto={riotId.includes('#')}
        ocupado={ocupado}
        onMudar={setRiotId}
        onEnviar={() => vincular(riotId)}
      />
      <Acoes>
        {sugerido && (
          <Botao tamanho="pequeno" disabled={ocupado} onClick={() => vincular(sugerido)}>
            Usar conta do League ({sugerido})
          </Botao>
        )}
        <Botao tamanho="pequeno" disabled={ocupado} onClick={sincronizarPeloJogo}>
          Detectar do VALORANT aberto
        </Botao>
      </Acoes>
      <Dica>
        Mostre seu elo, estatísticas (K/D, HS%, ACS, agentes) e histórico de partidas no perfil usando a{' '}
        <b>Valorant-API</b>.
      </Dica>
    </>
  )
}

/**
 * Until the status arrives `status?.linked` is undefined, so the card starts out with the form and
 * the "Não vinculado" pill.
 */
export function ValorantConnection() {
  const acesso = useValorant()
  const { status, ocupado, mensagem } = acesso
  return (
    <Cartao
      site="valorant"
      marca="V"
      titulo="VALORANT"
      sub="Ranque, estatísticas, agentes e últimas partidas no seu perfil"
      pilula={<Pilula ligada={Boolean(status?.linked)} texto={status?.linked ? 'Vinculado' : 'Não vinculado'} />}
      ocupado={ocupado}
      mensagem={mensagem}
    >
      {status?.linked ? (
        <>
          <Painel status={status} />
          <Acoes>
            <Botao estilo="cheio" ocupado={ocupado} onClick={acesso.sincronizarPeloJogo}>
              {ocupado ? 'Sincronizando…' : 'Atualizar dados'}
            </Botao>
            <Botao disabled={ocupado} onClick={acesso.desvincular}>
              Desvincular VALORANT
            </Botao>
          </Acoes>
        </>
      ) : (
        <Formulario {...acesso} />
      )}
    </Cartao>
  )
}
