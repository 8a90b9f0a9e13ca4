/*
 * Checks which parts of a typed street are dropped as repetitions of the other fields, and how a
 * whole address is summed up in three lines.
 */
import { expect, test } from 'vitest';
import { addressSummaryLines, cleanStreetLine } from './address-lines.ts';

/**
 * The other fields that each typed street is held against. It has no street or reference, so the
 * summary test adds them.
 */
const address = {
  numero: '80',
  complemento: 'Bloco B',
  bairro: 'Centro',
  cidade: 'São Paulo',
  estado: 'SP',
  cep: '01310-100',
};

// A different number or a longer district name must stay: 81 isn't 80, and Jardim Centro isn't
// Centro. The first piece stays even when it equals the district.
test.each([
  ['Rua das Flores, 80, Centro, São Paulo - SP', 'Rua das Flores'],
  ['Rua das Flores, nº 80, bloco b, sao paulo/sp, 01310100', 'Rua das Flores'],
  ['Rua das Flores, número 80, SP', 'Rua das Flores'],
  ['Rua das Flores, 81, Jardim Centro', 'Rua das Flores, 81, Jardim Centro'],
  ['Rua A nº', 'Rua A'],
  ['Avenida Brasil n, 80', 'Avenida Brasil'],
  ['Rua N, 80', 'Rua N'],
  ['Centro, , ', 'Centro'],
  [' , ', ''],
])('the street of "%s" is "%s"', (typed, street) => {
  expect(cleanStreetLine(typed, address)).toBe(street);
});

test('an address is summed up in three lines, without what is missing', () => {
  const nothing = { rua: '', numero: '', complemento: '', bairro: '', cidade: '', estado: '', referencia: '' };
  expect(addressSummaryLines({ ...nothing, cidade: 'Campinas', estado: 'sp' })).toEqual({
    titulo: '',
    detalhe: 'Campinas - SP',
    referencia: '',
  });
  // The number is in the street and in its own field, yet shows once.
  expect(addressSummaryLines({ ...address, rua: 'Rua das Flores, 80', referencia: ' portão azul ' })).toEqual({
    titulo: 'Rua das Flores, 80',
    detalhe: 'Bloco B · Centro, São Paulo - SP',
    referencia: 'portão azul',
  });
});
