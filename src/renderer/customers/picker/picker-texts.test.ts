import { expect, test } from 'vitest';
import { countLine, cpfText, phoneText } from './picker-texts.ts';

test.each([
  [cpfText, '90010060510', '900.100.605-10'],
  [cpfText, '123', '123'],
  [cpfText, '90825519000100', '90825519000100'],
  [cpfText, null, ''],
  [phoneText, '+5519990010101', '(19) 99001-0101'],
  [phoneText, '1932520190', '(19) 3252-0190'],
  [phoneText, '55991234567', '(55) 99123-4567'],
  [phoneText, 'ramal 12345', 'ramal 12345'],
  [phoneText, '-', 'Telefone não informado'],
])('%o shows "%s" as "%s"', (show, registered, text) => {
  expect(show(registered)).toBe(text);
});

test.each([
  ['', 8, 8, 'Clientes disponíveis (8)'],
  ['', 20, 57, 'Clientes disponíveis (mostrando 20 de 57)'],
  ['ana', 1, 1, '1 cliente encontrado'],
  ['ana', 31, 31, '31 clientes encontrados'],
])('the search "%s" that shows %i of %i says so', (term, shown, fetched, line) => {
  expect(countLine(term, shown, fetched)).toBe(line);
});
