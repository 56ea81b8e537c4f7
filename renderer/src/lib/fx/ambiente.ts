import { useOrcamento } from './orcamento.ts'

/** The user is sharing a screen: whatever only decorates should leave the machine to that. */
export const transmitindo = (): boolean => useOrcamento.getState().transmitindo

/** Tells when sharing starts or stops, and of nothing else; answers what stops it. */
export const ouvirAmbiente = (ouvir: (ambiente: { transmitindo: boolean }) => void): (() => void) =>
  useOrcamento.subscribe((agora, antes) => agora.transmitindo !== antes.transmitindo && ouvir(agora))
