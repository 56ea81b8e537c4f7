/** What differs from one person's computer to another's, for tests to change. */
export const maquina = {
  /** Claims that the graphics card encodes video, so that shares use H.264. It is still the processor that does it. */
  codificaNaPlaca: false,
  /** The computer's sound can be captured. */
  capturaSom: true,
}
