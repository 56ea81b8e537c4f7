import { ouAchar } from '../../../lib/api/ouAchar.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { NIVEIS_DO_SERVIDOR } from '../../../lib/loja/ofertas.ts'
import { useLoja } from '../../../lib/loja/useLoja.ts'
import { plural } from '../../../lib/pagina/plural.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useServidorAberto } from '../../../lib/servidores/useServidores.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'
import { Inclui, Quadro, Secao } from '../pecas/blocos.tsx'
import { Prateleira } from '../pecas/Prateleira.tsx'

function NivelAtual() {
  const api = useApi()
  const { estado, conhecido, servidorAtual, onAtualizarEstado } = useLoja()
  const aberto = useServidorAberto((s) => s.servidorAberto?.nome)
  const nome = aberto ?? 'Servidor atual'
  const { ocupado, erro, fazer } = useOperacao()
  if (!conhecido && aberto) {
    return (
      <Quadro rotulo={nome} titulo="Carregando…">
        <p className="loja-nota">&nbsp;</p>
      </Quadro>
    )
  }
  if (!estado.servidor) return null
  const { nivel = 0, impulsos = 0, proximoNivel, faltam, limiteAnexoMb, limiteSoundboard } = estado.servidor
  const { total = 0, livres = 0 } = estado.impulsos ?? {}

  /**
   * The last free one, if its answer was lost, is refused once the engine has sent it again. Another device may have
   * spent it elsewhere, so this server's own tell.
   */
  async function gastou() {
    const { impulsos: agora, servidor } = (await api.lojaEstado(servidorAtual)) ?? {}
    return agora && agora.livres < livres && (servidor?.impulsos ?? 0) > impulsos
  }
  const alocar = () => fazer(() => ouAchar(() => api.lojaAlocarImpulso(servidorAtual, null), gastou), onAtualizarEstado)

  return (
    <Quadro
      rotulo={nome}
      titulo={`Nível ${nivel} · ${impulsos} ${impulsos === 1 ? 'Impulso ativo' : 'Impulsos ativos'}`}
    >
      <p className="loja-nota">
        {proximoNivel
          ? `${faltam === 1 ? 'Falta' : 'Faltam'} ${plural(faltam ?? 0, 'Impulso', 'Impulsos')} para o Nível ${proximoNivel}. Anexos atuais neste servidor: ${limiteAnexoMb} MB · Soundboard: ${limiteSoundboard} sons.`
          : `Nível máximo atingido! Anexos de ${limiteAnexoMb} MB, voz neural do mascote e todos os benefícios destravados.`}
      </p>
      {total > 0 && (
        <Botao estilo="cheio" ocupado={ocupado} onClick={alocar}>
          {ocupado ? 'Aplicando…' : `Impulsionar ${nome} (${livres} ${livres === 1 ? 'livre' : 'livres'})`}
        </Botao>
      )}
      {erro && <Alerta aVista>{erro}</Alerta>}
    </Quadro>
  )
}

export const Servidor = () => (
  <>
    <NivelAtual />
    <Secao
      titulo="O que os Impulsos liberam na comunidade"
      nota="Todo servidor já nasce completo de graça: sala de YouTube (Assistir junto), Jogos, Eventos, Campeonatos e espaço sem limite artificial de membros. Os Impulsos somam forças da galera para destravar estilo, capacidade de mídia e identidade para o servidor inteiro."
    >
      <div className="loja-cartoes">
        {NIVEIS_DO_SERVIDOR.map(({ id, nome, impulsos, resumo, inclui }) => (
          <article key={id} className="loja-cartao" data-destaque={id === 'nivel-3' || undefined}>
            <span className="loja-cartao-selo">
              {impulsos} {impulsos === 1 ? 'Impulso' : 'Impulsos'}
            </span>
            <h3>{nome}</h3>
            <p className="loja-nota">{resumo}</p>
            <Inclui linhas={inclui} />
          </article>
        ))}
      </div>
    </Secao>
    <Prateleira
      id="servidor"
      nota="Qualquer membro pode bancar o Impulso do servidor de que gosta (ou usar os Impulsos que já vêm no Murel+ Pro e no Zelvo Pro). Quando acaba, nada é apagado: o que passou do limite fica guardado até alguém impulsionar de novo."
    />
  </>
)
