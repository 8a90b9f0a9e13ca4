/** The copy-and-paste code of a charge, in the central bank's format. It leads to an address that doesn't exist, so nobody can pay it. */
export function pixCode(chargeId: string, centavos: number): string {
  const account = field('00', 'br.gov.bcb.pix') + field('25', `pix.exemplo.invalid/cob/${chargeId}`);
  const code = [
    field('00', '01'),
    field('01', '12'),
    field('26', account),
    field('52', '0000'),
    field('53', '986'),
    field('54', (centavos / 100).toFixed(2)),
    field('58', 'BR'),
    field('59', 'TOLVARIN TESTE'),
    field('60', 'SAO PAULO'),
    field('62', field('05', '***')),
    '6304',
  ].join('');
  return code + crc16(code);
}

function field(id: string, value: string): string {
  return `${id}${String(value.length).padStart(2, '0')}${value}`;
}

/** CRC-16/CCITT-FALSE. */
function crc16(text: string): string {
  let crc = 0xffff;
  for (const byte of Buffer.from(text)) {
    crc ^= byte << 8;
    for (let bit = 0; bit < 8; bit++) crc = (crc & 0x8000 ? (crc << 1) ^ 0x1021 : crc << 1) & 0xffff;
  }
  return crc.toString(16).toUpperCase().padStart(4, '0');
}
