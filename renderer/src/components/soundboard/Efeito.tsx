import type { SoundboardSound } from '#comum/tipos/som.ts'
import type { Editor } from '../../lib/soundboard/useEditorDeEntrada.ts'
import { useFavoritos } from '../../lib/soundboard/useFavoritos.ts'
import { useSoundboard } from '../../lib/soundboard/useSoundboard.ts'
import { murelApp } from '../../ponte.ts'
import { Botao, BotaoIcone } from '../base/controles/Botao.tsx'
import { IconHeadphones, IconSoundboard, IconStar } from '../icons/index.ts'
import { Ondas } from './escuta.tsx'
import './Efeito.css'

/** One sound's tile. */
export function Efeito({ sound, editor }: { sound: SoundboardSound; editor: Editor }) {
  const { id, name, sourceUrl } = sound
  const tocando = useSoundboard((s) => s.active?.id === id)
  const busy = useSoundboard((s) => s.busy)
  const quiet = useSoundboard((s) => s.quiet)
  const play = useSoundboard((s) => s.play)
  const preview = useSoundboard((s) => s.preview)
  const favorito = useFavoritos((f) => f.favorites.some((outro) => outro.id === id))
  const toggleFavorite = useFavoritos((f) => f.toggleFavorite)
  const tocar = `Tocar ${name} na chamada`
  return (
    <div className="efeito" data-tocando={tocando || undefined}>
      {/* A button that is truly disabled would drop the keyboard's place after every play. */}
      <button
        type="button"
        className="efeito-tocar"
        aria-label={tocar}
        title={tocar}
        aria-disabled={busy}
        data-cada-clique
        onClick={() => play(sound)}
      >
        <span className="efeito-tecla">{tocando ? <Ondas /> : <IconSoundboard />}</span>
        <span className="efeito-nome">{name}</span>
      </button>
      <div className="efeito-acoes">
        <Botao
          estilo="nu"
          tamanho="pequeno"
          icone={<IconHeadphones size={14} />}
          aria-label={`Ouvir prévia de ${name}`}
          title={quiet ? 'Reative os efeitos para ouvir a prévia' : 'Ouvir só para mim'}
          disabled={quiet}
          onClick={() => preview(sound)}
        >
          Prévia
        </Botao>
        <BotaoIcone
          rotulo={`${favorito ? 'Remover dos favoritos' : 'Favoritar'} ${name}`}
          ligado={favorito}
          onClick={() => toggleFavorite(sound)}
        >
          <IconStar size={15} />
        </BotaoIcone>
        <BotaoIcone rotulo={`Ver ${name} no Myinstants`} onClick={() => murelApp.openExternal(sourceUrl)}>
          ↗
        </BotaoIcone>
      </div>
      {editor.aberto && (
        <Botao
          className="efeito-entrada"
          tamanho="pequeno"
          aria-label={`Definir ${name} como som de entrada`}
          aria-current={editor.sound?.id === id}
          disabled={!editor.podeSalvar}
          onClick={() => editor.saveEntry(sound)}
        >
          Definir entrada
        </Botao>
      )}
    </div>
  )
}
