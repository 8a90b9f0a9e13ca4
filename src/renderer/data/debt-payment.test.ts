import { expect, test } from 'vitest';
import { debtPayment } from './debt-payment.ts';

const terms = { prazo_pagamento: '2025-03-01', juros_dia_percentual: 1, multa_percentual: 2, dias_carencia: 1 };
const threeDaysLate = new Date(2025, 2, 5, 10);

test.each([
  ['pays interest and fine before the debt', 4000, { juros_centavos: 300, multa_centavos: 200, valor_restante: 6500 }],
  ['pays a part of the charges', 350, { juros_centavos: 300, multa_centavos: 50, valor_restante: 10_150 }],
  ['leaves 6 centavos open', 10_494, { valor_restante: 6 }],
  ['forgives 3 centavos', 10_497, { valor_restante: 0 }],
  ['may pay too much', 12_000, { juros_centavos: 300, multa_centavos: 200, valor_restante: 0 }],
])('a debt payment %s', (_name, paid, expected) => {
  const payment = debtPayment(terms, 10_000, paid, threeDaysLate);
  expect(payment).toMatchObject({ ...expected, valor_juros_centavos: 300, total_atualizado_centavos: 10_500 });
});
