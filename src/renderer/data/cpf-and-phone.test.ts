/*
 * Pins down how phone numbers and documents are shown, including what is missing or fits no
 * pattern.
 */
import { expect, test } from 'vitest';
import { formatCpfCnpj, formatCpfDisplay, formatPhoneDisplay } from './cpf-and-phone.ts';

// A leading 55 is the country in 551187654321, with twelve digits, but the area code in
// 55987654321, with eleven.
test.each([
  ['(11) 8765-4321', '(11) 8765-4321'],
  ['+5511987654321', '+55 (11) 98765-4321'],
  ['551187654321', '+55 (11) 8765-4321'],
  ['55987654321', '(55) 98765-4321'],
  [null, 'N/A'],
])('the phone number %s is shown as %s', (phone, text) => {
  expect(formatPhoneDisplay(phone)).toBe(text);
});

test('a CPF is punctuated, anything else stays as it is', () => {
  expect(['12345678901', '123.456.789-01', ''].map(formatCpfDisplay)).toEqual([
    '123.456.789-01',
    '123.456.789-01',
    'N/A',
  ]);
});

// Stray punctuation is dropped before the digits are counted; ten digits fit neither kind and come
// back unchanged.
test('a document is punctuated as a CNPJ or a CPF', () => {
  expect(['12345678000195', '123.45678901', '1234567890'].map(formatCpfCnpj)).toEqual([
    '12.345.678/0001-95',
    '123.456.789-01',
    '1234567890',
  ]);
});
