// The Pix code to copy and paste: fields of id, length and value, closed by a checksum.

export const RECEBEDOR = 'MUREL DESENVOLVIMENTO'
/** A name that never resolves, so that no real bank can fetch the charge. */
const COBRANCAS = 'pix.murel.invalid/v2/'

const campo = (id: string, valor: string) => id + String(valor.length).padStart(2, '0') + valor

/** CRC-16/CCITT-FALSE, in four hexadecimal digits. */
export function crc(texto: string): string {
  let resto = 0xffff
  for (const byte of Buffer.from(texto)) {
    resto ^= byte << 8
    for (let bit = 0; bit < 8; bit++) resto = ((resto << 1) ^ (resto & 0x8000 ? 0x1021 : 0)) & 0xffff
  }
  return resto.toString(16).toUpperCase().padStart(4, '0')
}

export function brCode(cobranca: string, centavos: number): string {
  const campos = [
    campo('00', '01'),
    campo('01', '12'), // to be paid once
    campo('26', campo('00', 'br.gov.bcb.pix') + campo('25', COBRANCAS + cobranca)),
    campo('52', '0000'),
    campo('53', '986'), // reais
    campo('54', (centavos / 100).toFixed(2)),
    campo('58', 'BR'),
    campo('59', RECEBEDOR),
    campo('60', 'SAO PAULO'),
    campo('62', campo('05', '***')),
    '6304', // the checksum covers its own id and length
  ].join('')
  return campos + crc(campos)
}

/** The charge that a code names; none when its checksum is wrong. */
export const cobrancaDe = (codigo: string): string | undefined =>
  crc(codigo.slice(0, -4)) === codigo.slice(-4) ? codigo.split(COBRANCAS)[1]?.match(/^[0-9a-f]{32}/)?.[0] : undefined
