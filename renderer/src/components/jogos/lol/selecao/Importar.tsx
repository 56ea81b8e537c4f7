import { useEffect, useRef, useState } from 'react'
import type { ColegaDeSelecao } from '#comum/lol/cliente.ts'
import type { Build } from '#comum/lol/patch.ts'
import type { Importacao } from '#comum/tipos/jogos.ts'
import { conjuntoDeItens, paginaDeRunas } from '../../../../lib/jogos/lol/exportar.ts'
import { useTracker } from '../../../../lib/jogos/lol/useTracker.ts'
import { murelApp } from '../../../../ponte.ts'
import { Botao } from '../../../base/controles/Botao.tsx'

const FALHAS = new Map([
  ['fechado', 'Abra o cliente do League para importar.'],
  ['cliente', 'O cliente do League não aceitou. Tente de novo.'],
  ['invalido', 'Essa build não pôde ser importada.'],
])

/** Its state is empty, "enviando", "ok", or the reason of a failure. */
function useImportacao() {
  const [estado, setEstado] = useState('')
  async function enviar(pedido: Promise<Importacao>) {
    setEstado('enviando')
    const resposta = await pedido.catch(() => null)
    setEstado(resposta?.ok ? 'ok' : (resposta?.motivo ?? 'cliente'))
  }
  return { estado, enviar, enviando: estado === 'enviando' }
}

function Resultado({ estado, certo }: { estado: string; certo: string }) {
  const texto = estado === 'ok' ? certo : FALHAS.get(estado)
  return (
    texto && (
      <p role="status" className="lol-tom" data-tom={estado === 'ok' ? 'bom' : 'ruim'}>
        {texto}
      </p>
    )
  )
}

/** Writes the build's runes and items into the client. */
export function Importar({ build, meu }: { build: Build; meu: ColegaDeSelecao }) {
  const doPatch = useTracker((t) => t.tabela?.runas)
  const [runas, itens] = [useImportacao(), useImportacao()]
  const pagina = paginaDeRunas(build, doPatch, meu.campeao)
  const conjunto = conjuntoDeItens(build, meu.championId, meu.campeao)
  const enviarRunas = (substituirAtual: boolean) =>
    pagina && runas.enviar(murelApp.lolImportarRunas(pagina, { substituirAtual }))

  // The answer stands below the buttons, which may be the last thing in view.
  const caixa = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (runas.estado || itens.estado) caixa.current?.scrollIntoView({ block: 'nearest' })
  }, [runas.estado, itens.estado])

  return (
    <div ref={caixa} className="lolsel-importar">
      <Botao
        estilo="cheio"
        disabled={!pagina}
        ocupado={runas.enviando}
        title={pagina ? 'Cria a página de runas "Murel" no cliente' : 'A build não trouxe as runas completas'}
        onClick={() => enviarRunas(false)}
      >
        {runas.enviando ? 'Importando…' : 'Importar runas'}
      </Botao>
      <Botao
        disabled={!conjunto}
        ocupado={itens.enviando}
        title="Salva o conjunto de itens na loja do jogo"
        onClick={() => conjunto && itens.enviar(murelApp.lolImportarItens(conjunto))}
      >
        {itens.enviando ? 'Salvando…' : 'Importar itens'}
      </Botao>
      {runas.estado === 'cheio' && (
        <p role="status" className="lol-tom" data-tom="aviso">
          Suas páginas de runas estão cheias.{' '}
          <button type="button" onClick={() => enviarRunas(true)}>
            Substituir a página atual
          </button>
        </p>
      )}
      <Resultado
        estado={runas.estado}
        certo={
          pagina?.fragmentosPadrao
            ? 'Página criada. Os fragmentos são os padrão — confira antes de jogar.'
            : 'Página de runas criada no cliente.'
        }
      />
      <Resultado estado={itens.estado} certo="Conjunto de itens salvo — aparece na loja do jogo." />
    </div>
  )
}
