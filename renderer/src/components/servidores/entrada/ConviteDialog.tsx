import { useCallback, useEffect, useState } from 'react'
import type { ConviteAtivo, ConviteNovo, Servidor } from '#comum/tipos/servidores.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { useCopia } from '../../../lib/pagina/useCopia.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { LINK_CONVITE } from '../../../lib/servidores/convite.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Campo, CampoDeEscolha, CampoDeTexto } from '../../base/controles/Campo.tsx'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { Formulario } from '../../base/dialogos/Formulario.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { IconCopy } from '../../icons/index.ts'
import './ConviteDialog.css'

const COPIADO_MS = 1800

const pessoas = (quantas: number) => plural(quantas, 'pessoa', 'pessoas')

/** In days. */
const DURACOES: [number, string][] = [
  [1 / 24, '1 hora'],
  [1, '1 dia'],
  [7, '7 dias'],
]
const USOS = [1, 5, 10, 25, 50].map((usos): [number, string] => [usos, pessoas(usos)])

function Gerado({ convite, ocupado, onOutro }: { convite: ConviteNovo; ocupado: boolean; onOutro: () => void }) {
  const link = LINK_CONVITE + convite.codigo
  const quando = new Date(convite.expira).toLocaleString('pt-BR', { dateStyle: 'short', timeStyle: 'short' })
  const { dito = 'Copiar link', copiar } = useCopia(COPIADO_MS)
  return (
    <Formulario ocupado={ocupado} onEnviar={() => copiar(link)}>
      <Campo
        rotulo="Link do convite"
        dica={`Vale até ${quando}, para ${pessoas(convite.usos)}. Quem receber vê que o servidor é seu antes de entrar.`}
      >
        {(ligacao) => (
          <input {...ligacao} className="convite-link" readOnly value={link} onFocus={(e) => e.target.select()} />
        )}
      </Campo>
      <div className="acoes">
        <Botao onClick={onOutro}>Gerar outro</Botao>
        <Botao
          type="submit"
          estilo="cheio"
          className="convite-copiar"
          icone={<IconCopy />}
          aria-live="polite"
          data-initial-focus
        >
          {dito}
        </Botao>
      </div>
    </Formulario>
  )
}

interface PropsDosAtivos {
  convites: ConviteAtivo[]
  ocupado: boolean
  onRevogar: (id: string) => void
}

const Ativos = ({ convites, ocupado, onRevogar }: PropsDosAtivos) => (
  <section className="convite-ativos">
    <h3>Convites ativos</h3>
    <ul>
      {convites.map(({ id, inicio, criadoPor, uses, max_uses, expires_at }) => (
        <li key={id}>
          <p>
            <code>{inicio}…</code> por {criadoPor}
            <small>{`${uses}/${max_uses ?? '∞'} usos · até ${new Date(expires_at).toLocaleDateString('pt-BR')}`}</small>
          </p>
          <Botao tamanho="pequeno" disabled={ocupado} onClick={() => onRevogar(id)}>
            Revogar
          </Botao>
        </li>
      ))}
    </ul>
  </section>
)

export default function ConviteDialog({ servidor, onFechar }: { servidor: Servidor; onFechar: () => void }) {
  const { id, nome, souDono } = servidor
  const api = useApi()
  const { ocupado, erro, fazer } = useOperacao()
  const [dias, setDias] = useState(7)
  const [usos, setUsos] = useState(10)
  const [codigo, setCodigo] = useState('')
  const [gerado, setGerado] = useState<ConviteNovo>()
  const [ativos, setAtivos] = useState<ConviteAtivo[]>([])

  const listar = useCallback(async () => {
    if (souDono) setAtivos((await api.convites(id).catch(() => null))?.convites ?? [])
  }, [api, id, souDono])
  useEffect(() => void listar(), [listar])

  // Its link can be copied while the list is still on its way.
  const gerar = () =>
    fazer(async () => {
      const codigoPersonalizado = codigo.trim()
      setGerado(await api.criarConvite(id, { dias, usos, ...(codigoPersonalizado && { codigoPersonalizado }) }))
    }).then(listar)
  const revogar = (convite: string) => fazer(() => api.revogarConvite(id, convite), listar)

  return (
    <CommunityDialog title={`Convidar para ${nome}`} busy={ocupado} onClose={onFechar}>
      <div className="convite" data-cresce>
        {erro && <Alerta>{erro}</Alerta>}
        {gerado ? (
          <Gerado convite={gerado} ocupado={ocupado} onOutro={() => setGerado(undefined)} />
        ) : (
          <Formulario ocupado={ocupado} onEnviar={gerar}>
            <div className="convite-limites">
              <CampoDeEscolha rotulo="Expira em" opcoes={DURACOES} valor={dias} onMudar={setDias} />
              <CampoDeEscolha rotulo="Quantas pessoas" opcoes={USOS} valor={usos} onMudar={setUsos} />
            </div>
            <CampoDeTexto
              rotulo="Código personalizado (opcional)"
              autoComplete="off"
              spellCheck={false}
              maxLength={24}
              placeholder="ex.: meu-cla"
              value={codigo}
              onMudar={setCodigo}
            />
            <div className="acoes">
              <Botao onClick={onFechar}>Fechar</Botao>
              <Botao type="submit" estilo="cheio" ocupado={ocupado} data-initial-focus>
                {ocupado ? 'Gerando…' : 'Gerar convite'}
              </Botao>
            </div>
          </Formulario>
        )}
        {ativos.length > 0 && <Ativos convites={ativos} ocupado={ocupado} onRevogar={revogar} />}
      </div>
    </CommunityDialog>
  )
}
