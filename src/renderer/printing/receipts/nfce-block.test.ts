import { expect, test } from 'vitest';
import type { NotaFiscalVenda } from '../../sales/nota-fiscal-record.ts';
import { nfceLookupLines } from './nfce-block.ts';
import { nfceReceiptData } from './nfce-receipt-data.ts';

const nota: NotaFiscalVenda = {
  id: '1',
  status: 'autorizada',
  chave: '4326',
  protocolo: '9',
  numero: 1,
  serie: 1,
  xml_autorizado:
    '<qrCode><![CDATA[https://sefaz.rs.example/nfce?p=1|2&amp;v=3]]></qrCode><urlChave>www.sefaz.example</urlChave>',
};

test('a receipt takes the codes from the authorised note', () => {
  expect(nfceReceiptData(nota)).toMatchObject({
    chave: '4326',
    qrCode: 'https://sefaz.rs.example/nfce?p=1|2&v=3',
    urlChave: 'www.sefaz.example',
  });
  expect(nfceReceiptData({ ...nota, status: 'rejeitada' })).toBeUndefined();
});

test.each([
  [{ chave: '43', qrCode: 'https://sefaz.rs.example/nfce?p=1', urlChave: 'www.sefaz.example' }, 'www.sefaz.example'],
  [{ chave: '43', qrCode: 'https://sefaz.rs.example/nfce?p=1' }, 'https://sefaz.rs.example<'],
  [{ chave: '35', qrCode: 'https://outro.example/nfce?p=1' }, 'nfce.fazenda.sp.gov.br'],
])('consumers look up %j in their state', (nfce, address) => {
  expect(String(nfceLookupLines(nfce))).toContain(address);
});
