import { expect, test } from 'vitest';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { feeError, feeToSend, methodsByPlace, type TypedFee } from './payment-method-rules.ts';

const method = (codigo: string, more?: Partial<FormaPagamento>) => ({ id: codigo, codigo, nome: codigo, ...more });

test('a method is online by its flag or its code, and all keep their order', () => {
  const { inStore, online } = methodsByPlace([
    method('pix', { ordens: 2 }),
    method('boleto', { ordens: 2, online_disponivel: true }),
    method('cartao_credito_online', { ordens: 1 }),
    method('dinheiro'),
  ]);
  expect(inStore.map(({ id }) => id)).toEqual(['dinheiro', 'pix']);
  expect(online.map(({ id }) => id)).toEqual(['cartao_credito_online', 'boleto']);
});

test.for<[string, TypedFee, number | null, boolean]>([
  ['cartao_debito', { text: null, kind: 'percentual' }, null, false],
  ['cartao_debito', { text: '', kind: 'percentual' }, 0, false],
  ['cartao_debito', { text: '2,5', kind: 'percentual' }, 2.5, false],
  ['cartao_debito', { text: '100.01', kind: 'percentual' }, 100.01, true],
  ['pix', { text: '150', kind: 'fixo' }, 150, false],
  ['dinheiro', { text: '150', kind: 'percentual' }, null, false],
])('%s with %j sends %s; refused: %s', ([codigo, fee, sent, isRefused]) => {
  expect(feeToSend(method(codigo), fee)).toBe(sent);
  expect(feeError(method(codigo), fee) !== null).toBe(isRefused);
});
