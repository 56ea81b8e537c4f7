import { useState } from 'react'
import type { EstadoDaLoja } from '#comum/loja/estado.ts'
import { nomeDaConta, nomeDoAmigo } from '../../../lib/amigos/nomes.ts'
import { usePrivado } from '../../../lib/amigos/usePrivado.ts'
import { ouAchar } from '../../../lib/api/ouAchar.ts'
import { useApi } from '../../../lib/estado/escopo.ts'
import { useLoja } from '../../../lib/loja/useLoja.ts'
import { aoEnviar } from '../../../lib/pagina/aoEnviar.ts'
import { useOperacao } from '../../../lib/pagina/useOperacao.ts'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { SemRotulo } from '../../base/controles/Campo.tsx'
import { Alerta } from '../../base/estados/Alerta.tsx'

/** The seats of a group plan. What goes wrong is said here, where the user is looking. */
export function Vagas({ zelvo: { membros = [], vagas = 0 } }: { zelvo: NonNullable<EstadoDaLoja['zelvo']> }) {
  const api = useApi()
  const { servidorAtual, onAtualizarEstado } = useLoja()
  const privado = usePrivado()
  const porConta = useMembros((m) => m.porConta)
  const { ocupado, erro, fazer } = useOperacao()
  const [escolhido, setEscolhido] = useState('')
  const livres = privado.amigos.filter(({ id }) => !membros.some(({ conta }) => conta === id))
  // Whoever has got a seat, or is no friend any more, can't be chosen.
  const conta = livres.find(({ id }) => id === escolhido)?.id ?? ''

  const nomes = livres.map((amigo) => nomeDoAmigo(amigo, porConta))
  const temXara = (i: number) => nomes.some((nome, outro) => outro !== i && nome === nomes[i])

  /** A change whose answer was lost is refused if the engine sent it again by itself: who has a seat now tells. */
  const mudar = (pedir: (conta: string) => Promise<unknown>, quem: string, teraVaga: boolean) =>
    fazer(
      () =>
        ouAchar(
          () => pedir(quem),
          async () => {
            const { zelvo } = (await api.lojaEstado(servidorAtual)) ?? {}
            return zelvo?.membros?.some((membro) => membro.conta === quem) === teraVaga
          },
        ),
      onAtualizarEstado,
    )

  async function adicionarZelvo() {
    if (await mudar(api.lojaZelvoAdicionar, conta, true)) setEscolhido('')
  }

  function formulario() {
    if (privado.loading) return null
    if (!privado.amigos.length) {
      return <p className="loja-nota">{privado.error || 'Adicione amigos primeiro: as vagas são para eles.'}</p>
    }
    if (!livres.length) return <p className="loja-nota">Todos os seus amigos já estão no seu Zelvo.</p>
    return (
      <form className="loja-form" onSubmit={aoEnviar(adicionarZelvo)}>
        <SemRotulo>
          <select
            aria-label="Amigo para o seu Zelvo"
            required
            value={conta}
            onChange={(e) => setEscolhido(e.target.value)}
          >
            <option value="">Escolha um amigo</option>
            {livres.map(({ id, etiqueta }, i) => (
              <option key={id} value={id}>
                {temXara(i) ? `${nomes[i]} · ${etiqueta}` : nomes[i]}
              </option>
            ))}
          </select>
        </SemRotulo>
        <Botao type="submit" ocupado={ocupado}>
          Adicionar ao Zelvo
        </Botao>
      </form>
    )
  }

  return (
    <>
      <p className="loja-nota">
        Vagas do seu Zelvo Pro ({membros.length}/{vagas} ocupadas):
      </p>
      {membros.length > 0 && (
        <ul className="loja-fila">
          {membros.map(({ conta }) => {
            const nome = nomeDaConta(conta, privado, porConta)
            return (
              <li key={conta} className="ficha loja-vaga">
                {nome}
                <button
                  type="button"
                  aria-label={`Remover ${nome} do Zelvo`}
                  disabled={ocupado}
                  aria-busy={ocupado || undefined}
                  onClick={() => mudar(api.lojaZelvoRemover, conta, false)}
                >
                  ×
                </button>
              </li>
            )
          })}
        </ul>
      )}
      {membros.length < vagas && formulario()}
      {erro && <Alerta aVista>{erro}</Alerta>}
    </>
  )
}
