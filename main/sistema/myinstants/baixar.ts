const ESPERA_MS = 15_000

/** A kind of file of the site, and what the user reads when the site does not give one. */
export interface Tipo {
  aceito: RegExp
  maior: number
  recusa: string
}

export type Pedir = (url: string, opcoes: RequestInit) => Promise<Response>

/** Each HTTP client has its own English words for a redirect that it may not follow. */
const redirecionou = ({ message, cause }: Error) => /redirect/i.test(`${message} ${(cause as Error)?.message}`)

/** Downloads one file, giving up as soon as it turns out too large. A refusal carries the site's `status`. */
export async function baixar(pedir: Pedir, url: string, { aceito, maior, recusa }: Tipo): Promise<Buffer> {
  const resposta = await pedir(url, {
    credentials: 'omit',
    redirect: 'error',
    signal: AbortSignal.timeout(ESPERA_MS),
  }).catch((erro) => {
    throw redirecionou(erro) ? new Error(recusa) : erro
  })
  const { ok, status, headers, body } = resposta
  const desistir = (mensagem: string) => {
    body?.cancel().catch(() => {})
    return Object.assign(new Error(mensagem), { status })
  }
  const demais = 'Esse conteúdo do Myinstants é grande demais.'
  if (!ok || !aceito.test(headers.get('content-type') ?? '')) throw desistir(recusa)
  if (Number(headers.get('content-length')) > maior) throw desistir(demais)

  const pedacos: Uint8Array[] = []
  let total = 0
  for await (const pedaco of body ?? []) {
    total += pedaco.length
    // Leaving the loop lets go of the rest.
    if (total > maior) throw new Error(demais)
    pedacos.push(pedaco)
  }
  if (!total) throw new Error('O Myinstants devolveu um conteúdo vazio.')
  return Buffer.concat(pedacos)
}
