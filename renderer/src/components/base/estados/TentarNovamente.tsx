import { Botao } from '../controles/Botao.tsx'

/** Asks again for what couldn't be loaded, wherever that is told. */
export const TentarNovamente = ({ onClick }: { onClick: () => void }) => (
  <Botao tamanho="pequeno" onClick={onClick}>
    Tentar novamente
  </Botao>
)
