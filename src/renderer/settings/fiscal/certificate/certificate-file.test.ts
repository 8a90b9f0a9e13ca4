import { expect, test } from 'vitest';
import { certificateValidity, readFileAsBase64, validateCertificateFile } from './certificate-file.ts';

const MOST = 5_242_880;

test.each([
  ['CERTIFICADO.PFX', MOST, undefined],
  ['loja.P12', 0, undefined],
  ['loja.pfx', MOST + 1, 'Arquivo muito grande (maximo 5MB)'],
  ['loja.pfx.txt', MOST + 1, 'Arquivo deve ser .pfx ou .p12'],
])('%s of %i bytes', (name, size, error) => {
  expect(validateCertificateFile({ name, size })).toEqual({ valid: !error, error });
});

test('the largest file is read whole', async () => {
  const bytes = new Uint8Array(MOST).map((_, index) => index % 251);
  expect((await readFileAsBase64(new Blob([bytes]))) === Buffer.from(bytes).toString('base64')).toBe(true);
});

test.each([
  [new Date(2027, 2, 3, 18), '2 dias restantes', false],
  [new Date(2027, 2, 5, 9), '0 dias restantes', true],
])('a begun day counts as one that is left: %s', (now, left, isExpired) => {
  const text = `Válido até: 05 de março de 2027 — ${left}`;
  expect(certificateValidity('2027-03-05', now)).toEqual({ text, isExpired });
});
