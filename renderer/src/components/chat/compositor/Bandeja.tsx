import { useEffect, useState } from 'react'
import { podeDesenhar } from '../../../lib/api/podeDesenhar.ts'
import { ehImagem } from '../../../lib/chat/anexos.ts'
import { nomeVisivel, tamanhoCurto } from '../../../lib/chat/mensagem.ts'
import type { AnexoNaBandeja } from '../../../lib/chat/useRascunhos.ts'
import { IconArquivo, IconX } from '../../icons/index.ts'

function Miniatura({ file }: { file: File }) {
  const [url, setUrl] = useState<string>()
  useEffect(() => {
    if (!ehImagem(file)) return
    let endereco = ''
    let vivo = true
    podeDesenhar(file).then((pode) => {
      if (!pode || !vivo) return
      endereco = URL.createObjectURL(file)
      setUrl(endereco)
    })
    return () => {
      vivo = false
      URL.revokeObjectURL(endereco)
    }
  }, [file])

  const nome = nomeVisivel(file.name)
  if (url) return <img src={url} alt={nome} title={nome} onError={() => setUrl(undefined)} />
  return (
    <div title={nome}>
      <IconArquivo size={20} />
      <b>{nome}</b>
      <small>{tamanhoCurto(file.size)}</small>
    </div>
  )
}

/** The files that go with the next send. */
export function Bandeja({ anexos, onTirar }: { anexos: readonly AnexoNaBandeja[]; onTirar: (id: string) => void }) {
  return (
    <ul className="composer-bandeja" aria-label="Anexos para enviar">
      {anexos.map(({ id, file }) => (
        <li key={id}>
          <Miniatura file={file} />
          <button
            type="button"
            title="Tirar"
            aria-label={`Tirar ${nomeVisivel(file.name)}`}
            onClick={() => onTirar(id)}
          >
            <IconX size={12} />
          </button>
        </li>
      ))}
    </ul>
  )
}
