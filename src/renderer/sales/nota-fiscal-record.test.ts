import { expect, test } from 'vitest';
import { authorizedXmlText } from './nota-fiscal-record.ts';

test.each([
  ['<infNFeSupl><qrCode>https://sefaz/qr?p=1|2</qrCode></infNFeSupl>', 'https://sefaz/qr?p=1|2'],
  ['<qrCode><![CDATA[https://sefaz/qr?p=1&v=2]]></qrCode>', 'https://sefaz/qr?p=1&v=2'],
  ['<qrCode>https://sefaz/qr?p=1&amp;v=2</qrCode>', 'https://sefaz/qr?p=1&v=2'],
  ['<infNFe/>', undefined],
  [null, undefined],
])('the QR code of %s', (xml_autorizado, qrCode) => {
  expect(authorizedXmlText({ xml_autorizado }, 'qrCode')).toBe(qrCode);
});
