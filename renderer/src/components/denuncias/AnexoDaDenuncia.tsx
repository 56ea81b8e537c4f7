/*
 * Shows a reported attachment to the staff, once they ask for it. The click sets a flag, the
 * flag's effect fetches the bytes and makes an object URL, and the URL replaces the button with an
 * image or a download link. A failure lowers the flag again, which brings the button back for
 * another try.
 */
import { useEffect, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { MensagemDenunciada } from '#comum/tipos/denuncias.ts'
import { podeDesenhar } from '../../lib/api/podeDesenhar.ts'
import { nomeVisivel } from '../../lib/chat/mensagem.ts'
import { useApi } from '../../lib/estado/escopo.ts'
import { Botao } from '../base/controles/Botao.tsx'
import { Alerta } from '../base/estados/Alerta.tsx'
import { IconDownload, IconEye } from '../icons/index.ts'

interface Props {
  /** The report's id. */
  denuncia: string
  anexo: NonNullable<MensagemDenunciada['anexo']>
}

/** Fetched only when asked for: nobody is shown such a thing by surprise. */
export function AnexoDaDenuncia({ denuncia, anexo }: Props) {
  const api = useApi()
  const [pedido, setPedido] = useState(false)
  const [url, setUrl] = useState('')
  const [erro, setErro] = useState('')
  // Whether to draw it or offer a download. An image that fails to load also sets this to false
  // and becomes a link.
  const [imagem, setImagem] = useState(false)
  const { mime } = anexo
  const nome = nomeVisivel(anexo.nome)

  useEffect(() => {
    // This has to come before the error is cleared: a failure sets the flag back to false and runs
    // the effect again, which would otherwise wipe the message just shown.
    if (!pedido) return
    setErro('')
    const endereco = api.anexoDaDenuncia(denuncia).then(async (bytes) => {
      // Both the declared type and the check on the bytes must agree. It is settled before the URL
      // is returned, so the choice between image and link is known when the URL arrives.
      setImagem(mime.startsWith('image/') && (await podeDesenhar(bytes)))
      return URL.createObjectURL(bytes)
    })
    endereco.then(setUrl, (falha) => {
      setErro(textoDaFalha(falha))
      setPedido(false)
    })
    // An object URL keeps its bytes in memory until revoked. Going through the promise also covers
    // leaving before the fetch ends: the URL is then revoked as soon as it exists. The empty
    // handler keeps a failure, already shown above, from surfacing as an unhandled rejection.
    return () => void endereco.then(URL.revokeObjectURL, () => {})
  }, [api, denuncia, mime, pedido])

  // Comes after the hooks, which must run in the same order on each render. Without the button the
  // flag is never set, so nothing is fetched.
  if (!anexo.exibir) {
    return (
      <p className="denuncia-aviso">
        Anexo guardado para entregar às autoridades. Ele não é exibido no app, nem para a equipe.
      </p>
    )
  }
  return (
    <div className="fila-anexo">
      {!url && (
        <Botao tamanho="pequeno" icone={<IconEye />} ocupado={pedido} onClick={() => setPedido(true)}>
          {nome ? `Ver anexo: ${nome}` : 'Ver anexo'}
        </Botao>
      )}
      {url && imagem && <img src={url} alt={nome || 'Anexo denunciado'} onError={() => setImagem(false)} />}
      {url && !imagem && (
        <a href={url} download={nome || 'anexo'}>
          <IconDownload />
          Baixar {nome || 'anexo'}
        </a>
      )}
      {erro && <Alerta>{erro}</Alerta>}
    </div>
  )
}
