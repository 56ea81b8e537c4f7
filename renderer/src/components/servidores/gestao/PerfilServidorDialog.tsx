import { useCallback, useRef, useState } from 'react'
import { MAIOR_APRESENTACAO, type Servidor } from '#comum/tipos/servidores.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { useFocoNoPasso } from '../../../lib/pagina/foco.ts'
import { useCarga } from '../../../lib/pagina/useCarga.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useServidores } from '../../../lib/servidores/useServidores.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Campo } from '../../base/controles/Campo.tsx'
import { CommunityDialog } from '../../base/dialogos/CommunityDialog.tsx'
import { Capa, IconeServidor } from '../../base/IconeServidor.tsx'
import { Desfecho } from './Desfecho.tsx'
import { SecaoVerificacao } from './SecaoVerificacao.tsx'
import './gestao.css'
import './PerfilServidorDialog.css'

function BotaoDeImagem({ children, onArquivo }: { children: string; onArquivo: (arquivo: File) => void }) {
  const seletor = useRef<HTMLInputElement>(null)
  return (
    <>
      <Botao tamanho="pequeno" onClick={() => seletor.current?.click()}>
        {children}
      </Botao>
      <input
        ref={seletor}
        hidden
        type="file"
        accept="image/png,image/jpeg,image/webp,image/gif"
        onChange={({ target }) => {
          const arquivo = target.files?.[0]
          // Or choosing the same file again would be no change.
          target.value = ''
          if (arquivo) onArquivo(arquivo)
        }}
      />
    </>
  )
}

/** A server's public face: its pictures, its description and its way into Descobrir. */
export default function PerfilServidorDialog({
  servidor: inicial,
  onFechar,
}: {
  servidor: Servidor
  onFechar: () => void
}) {
  const api = useApi()
  const recarregar = useServidores((s) => s.recarregar)
  const [servidor, setServidor] = useState(inicial)
  const { id, oficial, iconeId, capaId } = servidor
  const [descricao, setDescricao] = useState(servidor.descricao ?? '')
  const [aviso, setAviso] = useState('')
  const { ocupado, erro, fazer } = useOperacao()
  const verificacao = useCarga(useCallback(async () => (oficial ? null : api.verificacao(id)), [api, id, oficial]))
  const caixa = useRef<HTMLFieldSetElement>(null)
  useFocoNoPasso(caixa, 'perfil', ocupado)

  const porSalvar = descricao !== (servidor.descricao ?? '')

  async function reler() {
    const [servidores] = await Promise.all([recarregar(), verificacao.recarregar()])
    const atual = servidores?.find((outro) => outro.id === id)
    if (atual) setServidor(atual)
  }

  async function agir(acao: () => Promise<unknown>, feito = '') {
    setAviso('')
    if (await fazer(acao, reler)) setAviso(feito)
  }

  const tirar = (tipo: 'icone' | 'capa', rotulo: string, feito: string) => (
    <Botao tamanho="pequeno" estilo="nu" onClick={() => agir(() => api.removerImagemServidor(id, tipo), feito)}>
      {rotulo}
    </Botao>
  )

  return (
    <CommunityDialog title="Perfil do servidor" wide busy={ocupado} porSalvar={porSalvar} onClose={onFechar}>
      <fieldset ref={caixa} className="gestao perfil-sv" disabled={ocupado}>
        <div className="perfil-sv-previa">
          <Capa servidor={servidor} className="perfil-sv-capa" />
          <IconeServidor servidor={servidor} className="perfil-sv-icone" />
          <div className="perfil-sv-imagens">
            <BotaoDeImagem onArquivo={(foto) => agir(() => api.enviarImagemServidor(id, 'icone', foto), 'Foto salva.')}>
              Trocar foto
            </BotaoDeImagem>
            {iconeId &&
              (oficial
                ? tirar('icone', 'Voltar ao logo', 'O logo do Murel voltou.')
                : tirar('icone', 'Tirar foto', 'Foto removida.'))}
            <BotaoDeImagem onArquivo={(capa) => agir(() => api.enviarImagemServidor(id, 'capa', capa), 'Capa salva.')}>
              Trocar capa
            </BotaoDeImagem>
            {capaId && tirar('capa', 'Tirar capa', 'Capa removida.')}
          </div>
        </div>
        <Campo rotulo="Apresentação">
          {(ligacao) => (
            <textarea
              {...ligacao}
              rows={3}
              maxLength={MAIOR_APRESENTACAO}
              placeholder="Conte do que é o servidor: jogos, horários, o clima da galera."
              value={descricao}
              onChange={(e) => setDescricao(e.target.value)}
            />
          )}
        </Campo>
        <div className="perfil-sv-salvar">
          <small>
            {[...descricao].length}/{MAIOR_APRESENTACAO}
          </small>
          <Botao
            tamanho="pequeno"
            estilo="cheio"
            disabled={!porSalvar}
            onClick={() => agir(() => api.perfilServidor(id, { descricao }), 'Apresentação salva.')}
          >
            Salvar apresentação
          </Botao>
        </div>
        {oficial ? (
          <p className="gestao-nota">O oficial aparece sempre no topo do Descobrir. O nome dele não muda.</p>
        ) : (
          <section className="perfil-sv-verificacao">
            <h3>Verificação e Descobrir</h3>
            {verificacao.dado ? (
              <SecaoVerificacao
                verificacao={verificacao.dado}
                listado={servidor.listado === true}
                onListar={(listado) => agir(() => api.perfilServidor(id, { listado }))}
                onPedir={() => agir(() => api.pedirVerificacao(id), 'Pedido enviado para a equipe do Murel.')}
              />
            ) : (
              <p className="gestao-nota">Carregando…</p>
            )}
          </section>
        )}
        <Desfecho aviso={aviso} erro={erro} />
      </fieldset>
    </CommunityDialog>
  )
}
