export type CampoDoPasso = 'provedores' | 'nome' | 'nascimento' | 'email' | 'senha' | 'codigo' | 'mfaCode' | 'mfa'

interface Passo {
  titulo: string
  /** The account operation that takes the form at this step. */
  caminho: string
  campos: readonly CampoDoPasso[]
  /** What the code field asks for. */
  codigo?: string
  /** What the submit button says where it isn't "CONTINUAR". */
  enviar?: string
  /** How to find out whether the step has worked, when nobody answered. */
  confira?: string
}

const TENTE_ENTRAR = 'Pode ter dado certo: volte ao login e tente entrar.'

/** The steps that the service may name, and what each one asks. */
export const PASSOS: Readonly<Record<string, Passo>> = {
  login: {
    titulo: 'BEM-VINDO(A) DE VOLTA',
    caminho: 'login',
    campos: ['provedores', 'email', 'senha'],
    enviar: 'ENTRAR',
  },
  register: { titulo: 'CRIE SUA CONTA', caminho: 'register', campos: ['nome', 'nascimento', 'email', 'senha'] },
  'verify-email': {
    titulo: 'CONFIRME SEU E-MAIL',
    caminho: 'verify-email',
    campos: ['codigo'],
    codigo: 'Código recebido por e-mail',
    confira: TENTE_ENTRAR,
  },
  forgot: { titulo: 'RECUPERE SUA CONTA', caminho: 'forgot-password', campos: ['email'] },
  'reset-password': {
    titulo: 'NOVA SENHA',
    caminho: 'reset-password',
    campos: ['senha', 'codigo', 'mfaCode'],
    codigo: 'Código recebido por e-mail',
    confira: 'Pode ter dado certo: volte ao login e tente a senha nova.',
  },
  mfa: {
    titulo: 'VERIFICAÇÃO EM DUAS ETAPAS',
    caminho: 'mfa/verify',
    campos: ['codigo'],
    codigo: 'Código do autenticador ou de recuperação',
  },
  'mfa-setup': {
    titulo: 'PROTEJA SUA CONTA',
    caminho: 'mfa/finish',
    campos: ['mfa', 'codigo'],
    codigo: 'Código do autenticador',
    confira:
      'Pode ter dado certo, mas sem mostrar os códigos de recuperação: volte ao login, entre com o autenticador e peça outros à equipe.',
  },
  'steam-email': {
    titulo: 'COMPLETE SUA CONTA STEAM',
    caminho: 'steam/email',
    campos: ['nome', 'nascimento', 'email'],
  },
  'exclusao-agendada': {
    titulo: 'CONTA EM EXCLUSÃO',
    caminho: 'account/delete/cancel',
    campos: [],
    enviar: 'DESISTIR E CONTINUAR',
    confira: 'Pode ter dado certo: entre de novo para conferir.',
  },
}

/** A step that this version doesn't know asks nothing and goes nowhere. */
export const passoDe = (step: string): Passo =>
  (Object.hasOwn(PASSOS, step) ? PASSOS[step] : undefined) ?? { titulo: 'ENTRAR NO MUREL', caminho: '', campos: [] }
