import { expect, test } from 'vitest';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import { withDocumentInPlace } from './consumer-form.ts';

test.each([
  ['90010090851', '', '900.100.908-51'],
  ['90.410.827/0001-66', '', '90.410.827/0001-66'],
  ['Ana 90010090851', 'Ana 90010090851', ''],
  ['Loja 24', 'Loja 24', ''],
])('%s, typed as the name, names "%s" with the document "%s"', (typed, name, document) => {
  expect(withDocumentInPlace({ ...noReceiptCustomer, name: typed })).toMatchObject({ name, document });
});
