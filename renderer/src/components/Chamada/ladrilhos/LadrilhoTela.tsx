import type { ItemTela } from '../../../lib/chamada/palco/itens.ts'
import { nomeDe, usePerfil } from '../../../lib/presenca/usePerfil.ts'
import { IconMonitor } from '../../icons/index.ts'
import { ControlesDaTela } from './ControlesDaTela.tsx'
import { type Acao, Ampliar, type Lugar, Video } from './partes.tsx'
import { TileStats } from './TileStats.tsx'

interface Props {
  item: ItemTela
  lugar: Lugar
  acao: Acao
  /** The user stopped watching it. */
  aoParar: () => void
}

export function LadrilhoTela({ item, lugar, acao, aoParar }: Props) {
  const { p, track } = item
  const nome = nomeDe(usePerfil(p.identity), p)
  return (
    <div className="ladrilho" data-tipo="tela" data-lugar={lugar}>
      <Video track={track} contain />
      <Ampliar acao={acao} de={`tela de ${nome}`} />
      {lugar !== 'cinema' && (
        <div className="ladrilho-placa">
          <IconMonitor size={14} />
          <span className="ladrilho-nome">{nome} — tela</span>
        </div>
      )}
      {lugar !== 'fita' && lugar !== 'fora' && <TileStats track={track} isLocal={p.isLocal} />}
      {!p.isLocal && <ControlesDaTela item={item} aoParar={aoParar} />}
    </div>
  )
}
