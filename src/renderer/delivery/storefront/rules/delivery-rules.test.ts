import { expect, test } from 'vitest';
import { isValidCpfCnpjOrEmpty } from '../../../data/valid-document.ts';
import { maskDeliveryDocument, maskDeliveryPhone } from './delivery-input-rules.ts';
import { addressOneLine, groupByCategory, timeWindowText } from './delivery-text-rules.ts';
import { isOnlinePaymentMethod } from './payment-method-rules.ts';

test.each([
  ['199', '(19) 9'],
  ['1998765432', '(19) 98765-432'],
  ['199876543210', '(19) 98765-4321'],
  ['+55 19 99876-5432', '(19) 99876-5432'],
  ['5519998765432', '(19) 99876-5432'],
  ['551933334444', '(19) 33334-444'],
  ['019 99876-5432', '(19) 99876-5432'],
  ['559987654321', '(55) 99876-5432'],
])('the phone %s reads %s, pasted or typed', (typed, shown) => {
  expect(maskDeliveryPhone(typed)).toBe(shown);
  expect([...typed].reduce((text, key) => maskDeliveryPhone(text + key), '')).toBe(shown);
});

test.each([
  ['52998224725', '529.982.247-25', true],
  ['11111111111', '111.111.111-11', false],
  ['52998224724', '529.982.247-24', false],
  ['112223330001', '11.222.333/0001', false],
  ['112223330001819', '11.222.333/0001-81', true],
  ['', '', true],
])('the document %s reads %s', (typed, shown, isValid) => {
  expect(maskDeliveryDocument(typed)).toBe(shown);
  expect(isValidCpfCnpjOrEmpty(shown)).toBe(isValid);
});

test.each([
  ['Pix online', 'pix', true],
  ['A prazo online', 'prazo', true],
  ['Nubank', '', true],
  ['Nubank', 'prazo', false],
  ['Dinheiro', 'dinheiro', false],
])('%s with the code "%s" is paid on the site: %s', (nome, codigo, isOnline) => {
  expect(isOnlinePaymentMethod({ nome, codigo, descricao: null })).toBe(isOnline);
});

test('an address says nothing twice', () => {
  const place = { numero: '100', bairro: 'Centro', cidade: 'Campinas', estado: 'SP' };
  expect(addressOneLine({ ...place, endereco: 'Rua A', pontoReferencia: 'Padaria' })).toEqual({
    principal: 'Rua A, N° 100, Centro, Campinas - SP',
    referencia: 'Referencia: Padaria',
  });
  expect(addressOneLine({ ...place, endereco: 'Rua A, 100 - centro, Campinas/SP' }).principal).toBe(
    'Rua A, 100 - centro, Campinas/SP',
  );
});

test('any name makes a section of the menu', () => {
  const menu = ['Lanches', 'constructor', '', 'Lanches'].map((categoria, id) => ({ id, categoria }));
  expect(Object.entries(groupByCategory(menu)).map(([name, products]) => [name, products.length])).toEqual([
    ['Lanches', 2],
    ['constructor', 1],
    ['Sem categoria', 1],
  ]);
});

test('a time window needs a time', () => {
  expect([29.6, 0, -5, 'já', null].map(timeWindowText)).toEqual(['30–40 min', '', '', '', '']);
});
