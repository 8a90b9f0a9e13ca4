/*
 * Checks that either sign alone rules a form out offline: PIX_ONLINE goes by its code, in capitals
 * and without the flag, and link by `usa_gateway`.
 */
import { expect, test } from 'vitest';
import { worksOffline } from './formas-pagamento-record.ts';

test('without a connection no form is offered that needs the payment gateway', () => {
  const forms = [
    { id: '1', codigo: 'dinheiro', nome: 'Dinheiro', usa_gateway: false },
    { id: '2', codigo: 'PIX_ONLINE', nome: 'Pix online' },
    { id: '3', codigo: 'link', nome: 'Link de pagamento', usa_gateway: true },
  ];
  expect(forms.filter(worksOffline).map(({ codigo }) => codigo)).toEqual(['dinheiro']);
});
