import { type Ref, useState } from 'react'
import { Abas } from '../../base/controles/Abas.tsx'

const GROUPS = {
  Murel: '💀 🩸 🕯️ ⚔️ 🗡️ 👑 🌙 🦇 ⛧ 🔮 ✦ ☾',
  Rostos: '😂 🤣 😭 😅 🥲 😎 🤨 🙃 😴 🤯 😱 🥶 🤡 👻 🤖 😈',
  Reações: '🔥 💜 👍 👎 🙏 👏 💪 🤝 🫡 🎯 💯 ⚡ ✨ 🎉 🚀 ☠️',
  Jogos: '🎮 🕹️ 🎲 🏆 🥇 ⚰️ 🛡️ 🏹 🧙 🐉 💎 🗿',
}

type Grupo = keyof typeof GROUPS

const ABAS = (Object.keys(GROUPS) as Grupo[]).map((id) => ({ id, rotulo: id }))

interface Props {
  ref: Ref<HTMLDivElement>
  onPick: (emoji: string) => void
}

export function EmojiPicker({ ref, onPick }: Props) {
  const [grupo, setGrupo] = useState<Grupo>('Murel')
  return (
    <div ref={ref} className="composer-painel composer-emojis">
      <Abas rotulo="Grupos de emojis" abas={ABAS} atual={grupo} onTrocar={setGrupo} />
      <div className="composer-grade">
        {GROUPS[grupo].split(' ').map((emoji) => (
          <button key={emoji} type="button" title={emoji} onClick={() => onPick(emoji)}>
            {emoji}
          </button>
        ))}
      </div>
    </div>
  )
}
