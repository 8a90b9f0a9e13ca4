/*
 * Checks the validation messages and the round trip of an address without a house number.
 */
import { expect, test } from 'vitest';
import { toEnderecoSalvo } from '../api/delivery-customer-record.ts';
import { emptyEnderecoEntrega, storedNumero, toEnderecoEntrega, validateEnderecoEntrega } from './endereco-entrega.ts';

/**
 * Valid as it stands, even with its empty postal code, so each row below changes only the fields
 * it is about.
 */
const complete = { ...emptyEnderecoEntrega('Campinas', 'SP'), rua: 'Rua A', numero: '80', bairro: 'Centro' };

test.each([
  [{}, {}],
  [{ cep: '01310' }, { cep: 'O CEP tem 8 números.' }],
  [{ numero: ' ' }, { numero: 'Informe o número ou marque “Sem número”.' }],
  [{ numero: '', semNumero: true }, {}],
  [{ estado: ' sp ' }, {}],
  [
    { rua: ' ', bairro: '', cidade: '', estado: '' },
    {
      rua: 'Informe a rua.',
      bairro: 'Informe o bairro.',
      cidade: 'Informe a cidade.',
      estado: 'Escolha o estado.',
    },
  ],
])('an address with %o is told %o', (typed, errors) => {
  expect(validateEnderecoEntrega({ ...complete, ...typed })).toEqual(errors);
});

test('an address saved without a number opens without one, and is stored so again', () => {
  // The spaces and small letters in ' s/n ' show that the marker is recognised however it was
  // written, and that storing brings it back to one spelling.
  const opened = toEnderecoEntrega(toEnderecoSalvo({ id: '1', endereco: 'Rua A, s/n', numero: ' s/n ', estado: 'sp' }));
  expect(opened).toMatchObject({ rua: 'Rua A', numero: '', semNumero: true, estado: 'SP' });
  expect(storedNumero(opened)).toBe('S/N');
});
