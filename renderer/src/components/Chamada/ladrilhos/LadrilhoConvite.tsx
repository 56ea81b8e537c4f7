import type { ItemConvite } from '../../../lib/chamada/palco/itens.ts'
import { onToggleOwnShare } from '../../../lib/preferencias/video.ts'
import { nomeDe, usePerfil } from '../../../lib/presenca/usePerfil.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { Botao } from '../../base/controles/Botao.tsx'
import { IconEye } from '../../icons/index.ts'
import type { Lugar } from './partes.tsx'

function Minha() {
  return (
    <>
      <h2>Você está compartilhando a tela</h2>
      <p role="status">Ela está escondida aqui para poupar a placa de vídeo.</p>
      <Botao tamanho="pequeno" icone={<IconEye size={15} />} title="Ver minha tela" onClick={onToggleOwnShare}>
        Ver minha tela
      </Botao>
    </>
  )
}

function DeOutro({ item: { id, p, pub } }: { item: ItemConvite }) {
  const screenSubscriptions = useChamada((c) => c.screenSubscriptions)
  const nome = nomeDe(usePerfil(p.identity), p)
  const erro = screenSubscriptions?.getError(id)
  return (
    <>
      <h2>{nome} está compartilhando a tela</h2>
      <p role="status" data-erro={erro ? '' : undefined}>
        {erro || (pub.isMuted ? 'Transmissão pausada' : 'Toque para assistir')}
      </p>
      <Botao
        estilo="cheio"
        tamanho="pequeno"
        aria-label={`Assistir: ${nome}`}
        title={`${nome} está compartilhando a tela`}
        onClick={() => screenSubscriptions?.watch(id)}
      >
        {erro ? 'Tentar novamente' : 'Assistir'}
      </Botao>
    </>
  )
}

/** A shared screen that isn't shown, and so costs nothing. */
export function LadrilhoConvite({ item, lugar }: { item: ItemConvite; lugar: Lugar }) {
  return (
    <div className="ladrilho" data-tipo="convite" data-lugar={lugar}>
      <div className="ladrilho-convite">
        <span className="ladrilho-ao-vivo">AO VIVO</span>
        {item.p.isLocal ? <Minha /> : <DeOutro item={item} />}
      </div>
    </div>
  )
}
