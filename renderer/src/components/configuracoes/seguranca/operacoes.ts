/** What an account operation may answer: a next step, or recovery codes. */
export interface Resposta {
  step?: string
  recoveryCodes?: string[]
}

/** Sends an account operation on behalf of a section; `depois` may turn its answer into something else. */
export type Run = (
  caminho: string,
  corpo: object,
  depois?: (resposta: object) => Resposta | undefined,
) => Promise<boolean>
