import { expect, test } from 'vitest';
import { storeFacts, storeStatus } from './store-facts.ts';

const validations = [
  { state: 'OK', message: { title: 'Conectada' } },
  {},
  { state: 'CLOSED', message: { description: 'Em pausa' } },
];

test.each([
  [[], { isOpen: false, text: 'Status em tempo real indisponível' }],
  [[{ operation: 'TAKEOUT', available: true, validations }], { isOpen: true, text: 'Loja aberta agora (takeout)' }],
  [
    [
      { operation: 'TAKEOUT', available: true },
      { operation: 'delivery', validations },
    ],
    { isOpen: false, text: 'Loja fechada agora (delivery)', reason: 'Em pausa' },
  ],
])('the status is that of delivery, else the first: %#', (entries, status) => {
  expect(storeStatus(entries)).toEqual(status);
});

test.each([
  [{ streetName: 'Rua A', streetNumber: '7', city: 'Itu' }, ['Rua A, 7 — Itu']],
  [{ streetName: 'Rua A', streetNumber: '7' }, ['Rua A, 7']],
  [{ city: 'Itu' }, ['— Itu']],
  [{}, []],
])('the address %o', (address, rows) => {
  expect(storeFacts({ address }).map(({ value }) => value)).toEqual(rows);
});
