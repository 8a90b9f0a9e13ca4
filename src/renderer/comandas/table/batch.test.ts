import { expect, it } from 'vitest';
import type { Comanda, Mesa } from '../comanda-record.ts';
import { batchComanda, batchTotal, canBillTogether } from './batch.ts';

const unpaid = { total_andamento_centavos: 1500, total_centavos: 1500, total_itens: 2 } as Comanda;
const empty = { total_centavos: 0, total_itens: 0 } as Comanda;
const withExtras = { ...unpaid, total_andamento_centavos: 10_000, total_centavos: 12_800, desconto_centavos: 800 };
const partlyPaid = { ...withExtras, soma_paga_parcial_centavos: 5000 };
const overpaid = { ...withExtras, soma_paga_parcial_centavos: 12_500 };
const discounted = { ...withExtras, total_centavos: 700, soma_paga_parcial_centavos: 100 };

it.each([
  ['one alone', [unpaid], 1500, false, [1500]],
  ['two empty ones', [empty, empty], 0, false, [0, 0]],
  ['an empty one beside another', [empty, unpaid], 1500, true, [0, 1500]],
  ['a partly paid one, with its extras', [unpaid, partlyPaid], 8500, true, [1500]],
  ['one that paid more than is left on it', [unpaid, overpaid], 1000, true, [1500]],
  ['one whose discount is more than is left on it', [unpaid, discounted], 1400, true, [1500]],
  ['two partly paid ones', [partlyPaid, partlyPaid], 14_000, true, []],
])('bills %s', (_, comandas, total, canBill, bearingExtras) => {
  expect(batchTotal(comandas)).toBe(total);
  expect(canBillTogether(comandas)).toBe(canBill);
  const { unpaid } = batchComanda({} as Mesa, 'Mesa', comandas);
  expect(unpaid?.map(({ total_centavos }) => total_centavos)).toEqual(bearingExtras);
});
