/** Every process has one, though this folder is typed for none of them. */
declare const console: { warn(...dados: unknown[]): void }

const PREFIXO = /^Error invoking remote method '[^']*':\s+(?:(\w*Error)(?: \[\w+\])?:\s*)?/
/** The system and the network speak through plain errors too: "ENOENT: …, open 'x'", "listen EACCES: …", "net::ERR_…". */
const DO_SISTEMA = /^(?:net::|E[A-Z]{3,}: .*, [a-z]+(?: '|$)|[a-z]+ E[A-Z]{3,}\b)/
const DA_REDE = /^(?:Failed to fetch(?! dynamically)|network error|fetch failed|net::)/

export const SEM_REDE = 'Não consegui chegar ao servidor.'
export const DEMOROU = 'O servidor demorou demais para responder.'
/** After a change that nobody has answered. A screen that knows how to find out says so in its place. */
export const CONFIRA = 'Pode ter dado certo: confira antes de repetir.'
const OUTRA_RESPOSTA =
  'A resposta não veio do Murel. Se a sua rede pede um login no navegador, entre nela e tente de novo.'
const SEM_PERMISSAO = 'O Windows não deixou o Murel fazer isso.'
const SEM_ESPACO = 'Não há espaço livre suficiente neste PC.'
const ARQUIVO_RUIM = 'O Murel não conseguiu abrir esse arquivo.'
const SEM_CHAMADA =
  'Não consegui conectar a chamada. Confira a sua internet: um firewall, um antivírus ou uma VPN pode estar bloqueando.'
const CHAMADA_ENCERRADA = 'A chamada terminou antes de você entrar. Tente de novo.'
const INESPERADA = 'Algo deu errado no Murel. Tente de novo.'

/** Sentences by the kind of error, and for the media client's also by its reason. */
type Frases = Partial<Record<string, string>>

const DO_MOTOR: Frases = {
  TimeoutError: DEMOROU,
  SyntaxError: OUTRA_RESPOSTA,
  ValiError: OUTRA_RESPOSTA,
  NetworkError: SEM_REDE,
  // So the engine reports a time-out that falls into an answer's body.
  AbortError: DEMOROU,
  NotAllowedError: SEM_PERMISSAO,
  SecurityError: SEM_PERMISSAO,
  QuotaExceededError: SEM_ESPACO,
  ENOSPC: SEM_ESPACO,
  EACCES: SEM_PERMISSAO,
  EPERM: SEM_PERMISSAO,
  EncodingError: ARQUIVO_RUIM,
  NotSupportedError: ARQUIVO_RUIM,
  ConnectionError: SEM_CHAMADA,
  'ConnectionError NotAllowed': 'O servidor da chamada recusou a sua entrada. Tente de novo.',
  'ConnectionError Cancelled': CHAMADA_ENCERRADA,
  'ConnectionError LeaveRequest': CHAMADA_ENCERRADA,
}

function doAparelho(nome: string, permissao: string): Frases {
  const onde = `Configurações do Windows › Privacidade e segurança › ${permissao}`
  const sumiu = `Não encontrei ${nome}. Confira a conexão com o PC.`
  return {
    NotAllowedError: `O Windows bloqueou ${nome}. Libere em ${onde}, também para os aplicativos da área de trabalho.`,
    NotReadableError: `Outro programa pode estar usando ${nome}. Se não for isso, confira a permissão em ${onde}.`,
    NotFoundError: sumiu,
    OverconstrainedError: sumiu,
    AbortError: `${nome.replace(/^./, (letra) => letra.toUpperCase())} demorou demais para abrir. Tente novamente.`,
  }
}
const AO_ABRIR: Record<'microfone' | 'camera' | 'tela', Frases> = {
  microfone: doAparelho('o microfone', 'Microfone'),
  camera: doAparelho('a câmera', 'Câmera'),
  tela: { NotReadableError: 'O que você escolheu não está mais aberto.' },
}

/** The kind of a failure, the system's by its code, and its words, without what the bridge put before them. */
function separar(falha: unknown): { tipo: string; texto: string } {
  const { name, message } =
    falha instanceof Error ? falha : { name: typeof falha === 'string' ? 'Error' : '', message: String(falha) }
  const [prefixo = '', tipo = name] = PREFIXO.exec(message) ?? []
  const texto = message.slice(prefixo.length).trim()
  const doSistema = tipo === 'Error' && DO_SISTEMA.test(texto)
  return { tipo: doSistema ? (/\bE[A-Z]{3,}\b/.exec(texto)?.[0] ?? 'SystemError') : tipo, texto }
}

/**
 * A failure in words to show. What the app and its service throw are plain errors (`name` is "Error") that say it
 * themselves. Engines and libraries throw kinds of their own: their English goes to the console, and a sentence stands in.
 */
export function textoDaFalha(falha: unknown, abrindo?: keyof typeof AO_ABRIR): string {
  const { tipo, texto } = separar(falha)
  if (tipo === 'Error') return texto
  console.warn('[murel] falha sem texto próprio:', falha)
  if (DA_REDE.test(texto)) return SEM_REDE
  const { reasonName } = Object(falha)
  return (abrindo && AO_ABRIR[abrindo][tipo]) ?? DO_MOTOR[`${tipo} ${reasonName}`] ?? DO_MOTOR[tipo] ?? INESPERADA
}

/** A failed request whose message can be shown as it is. */
export const limpo = <T>(promessa: Promise<T>, falhaVazia: string): Promise<T> =>
  promessa.catch((falha) => {
    const { tipo, texto } = separar(falha)
    throw new Error((tipo === 'Error' && texto) || falhaVazia)
  })
