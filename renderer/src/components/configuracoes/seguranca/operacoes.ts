/** What an account operation may answer: a next step, recovery codes, or that the user is signed out. */
export interface Resposta {
  step?: string
  recoveryCodes?: string[]
  saiu?: true
}

/** Sends an account operation on behalf of a section; `depois` may turn its answer into something else. */
export type Run = (
  caminho: string,
  corpo: object,
  depois?: (resposta: object) => Resposta | undefined,
) => Promise<boolean>
