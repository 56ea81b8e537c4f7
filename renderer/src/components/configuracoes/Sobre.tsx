import { useVersao } from '../../lib/pagina/useVersao.ts'
import { Bloco } from './Bloco.tsx'
import { HistoricoNovidades } from './novidades/HistoricoNovidades.tsx'

export default function Sobre() {
  const versao = useVersao()
  return (
    <>
      <Bloco titulo={versao ? `Murel v${versao}` : 'Murel'} descricao="Voz e compartilhamento de tela privado.">
        <p className="cfg-dica">
          As atualizações chegam sozinhas: saia pelo ícone da bandeja (botão direito, Sair do Murel) e abra de novo.
        </p>
      </Bloco>
      <Bloco titulo="Novidades" descricao="O que mudou nas últimas versões.">
        <HistoricoNovidades />
      </Bloco>
    </>
  )
}
