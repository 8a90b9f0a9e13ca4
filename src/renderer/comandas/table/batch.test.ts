import { expect, it } from 'vitest';
import type { Comanda } from '../comanda-record.ts';
import { batchTotal, canBillTogether } from './batch.ts';

const unpaid = { total_andamento_centavos: 1500, total_centavos: 1500, total_itens: 2 } as Comanda;
const empty = { total_centavos: 0, total_itens: 0 } as Comanda;
const withExtras = { ...unpaid, total_andamento_centavos: 10_000, total_centavos: 12_800, desconto_centavos: 800 };
const partlyPaid = { ...withExtras, soma_paga_parcial_centavos: 5000 };
const overpaid = { ...withExtras, soma_paga_parcial_centavos: 12_500 };

it.each([
  ['one alone', [unpaid], 1500, false],
  ['two empty ones', [empty, empty], 0, false],
  ['an empty one beside another', [empty, unpaid], 1500, true],
  ['a partly paid one, with its extras', [unpaid, partlyPaid], 8500, true],
  ['one that paid more than is left on it', [unpaid, overpaid], 1000, true],
])('bills %s', (_, comandas, total, canBill) => {
  expect(batchTotal(comandas)).toBe(total);
  expect(canBillTogether(comandas)).toBe(canBill);
});
