import { expect, test } from 'vitest';
import { nfceLookupAddress } from './note-lookup.ts';

const saoPaulo = 'https://www.nfce.fazenda.sp.gov.br/NFCeConsultaPublica/index.html#?pesqNFCe=3526';

test.each([
  ['http://sefaz.exemplo.gov.br/nfce', 'http://sefaz.exemplo.gov.br/nfce'],
  ['www.sefaz.exemplo.gov.br/nfce', 'https://www.sefaz.exemplo.gov.br/nfce'],
  ['sefaz.exemplo.gov.br:8443/nfce', 'https://sefaz.exemplo.gov.br:8443/nfce'],
  ['javascript:alert(1)', saoPaulo],
  ['file:///c:/notas', saoPaulo],
  ['', saoPaulo],
])('a note that names "%s" is looked up at %s', (urlChave, address) => {
  expect(nfceLookupAddress({ xml_autorizado: `<urlChave>${urlChave}</urlChave>` }, '3526')).toBe(address);
});
