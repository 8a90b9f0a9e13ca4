import { expect, test } from 'vitest';
import { formatCep, formatCpf, formatPhoneBr, maskCep, maskCnpjInput, maskCpf } from './input-masks.ts';

test.each([
  [formatPhoneBr, '', ''],
  [formatPhoneBr, '1', '(1'],
  [formatPhoneBr, '11', '(11)'],
  [formatPhoneBr, '55', '(55)'],
  [formatPhoneBr, '1134567', '(11) 3456-7'],
  [formatPhoneBr, '1134567890', '(11) 3456-7890'],
  [formatPhoneBr, '11987654321', '(11) 98765-4321'],
  [formatPhoneBr, '+55 (11) 98765-4321', '(11) 98765-4321'],
  [formatPhoneBr, '551134567890', '(11) 3456-7890'],
  [formatPhoneBr, '011 98765-4321', '(11) 98765-4321'],
  [formatPhoneBr, '0800', '(08) 00'],
  [formatPhoneBr, '119876543210', '(11) 98765-4321'],
  [formatCpf, '123.456.789-01', '123.456.789-01'],
  [formatCpf, '123456789012', '123.456.789-01'],
  [formatCpf, '123456789', '123.456.789-'],
  [formatCpf, '1', '1  .   .   -'],
  [formatCpf, '', '.   .   -'],
  [maskCpf, '123', '123'],
  [maskCpf, '123.456.', '123.456'],
  [maskCpf, '1234567', '123.456.7'],
  [maskCpf, '1234567890', '123.456.789-0'],
  [maskCpf, 'a123456789012', '123.456.789-01'],
  [maskCnpjInput, '123', '12.3'],
  [maskCnpjInput, '12345678', '12.345.678'],
  [maskCnpjInput, '123456780001957', '12.345.678/0001-95'],
  [formatCep, '01310-100', '01310-100'],
  [formatCep, '01310', '01310-'],
  [formatCep, '013101009', '01310-100'],
  [formatCep, '', '-'],
  [maskCep, '01310-', '01310'],
  [maskCep, '013101009', '01310-100'],
])('%o turns "%s" into "%s"', (mask, typed, text) => {
  expect(mask(typed)).toBe(text);
});
