import { expect, test } from 'vitest';
import type { ItemComissao, ValeColaborador } from '../comissao-record.ts';
import { type CommissionAccount, commissionPayment, shareOut } from './commission-payment.ts';

const item = (id: string, valor: number, total_centavos?: number) =>
  ({ id, venda_id: `venda ${id}`, valor, total_centavos }) as ItemComissao;
const vale = (id: string, valor_centavos: number) => ({ id, valor_centavos }) as ValeColaborador;
const extra = { id: 'x', venda_id: 'v', descricao: 'Orçamento #7', data: '', percentual: 10, valor: 12 };

const account: CommissionAccount = {
  servicos: [item('s1', 50)],
  produtos: [item('p1', 30, 990), item('p2', 20)],
  extras: [],
  vales: [vale('a', 1000)],
  taxaCentavos: 500,
  totalCentavos: 10_000,
  faturamento: null,
};

test('the net amount is the gross without the fee and the advances', () => {
  const payment = commissionPayment(account, new Set());
  expect(payment).toMatchObject({ bruto: 10_000, desconto: 1000, taxa: 500, liquido: 8500, canRegister: true });
  expect(payment.lines.map(({ valor_original_venda }) => valor_original_venda)).toEqual([50, 9.9, 20]);
});

test.each([
  ['nothing is ticked', {}, ['s1', 'p1', 'p2'], { liquido: 8500, bruto: 0, canRegister: false }],
  [
    'only extras remain',
    { extras: [extra] },
    ['s1', 'p1', 'p2', 'a'],
    { bruto: 1200, liquido: 700, canRegister: true },
  ],
  ['the advances exceed it', { vales: [vale('a', 12_000)] }, [], { vales: 12_000, desconto: 10_000, liquido: 0 }],
  ['the lines earn nothing', { servicos: [item('s1', 0)], produtos: [] }, [], { bruto: 0, canRegister: false }],
])('what can be paid when %s', (_, changes, unticked, expected) => {
  expect(commissionPayment({ ...account, ...changes }, new Set(unticked))).toMatchObject(expected);
});

test('a share of the revenue bears no fee', () => {
  const faturamento = {
    valor_comissao_centavos: 5000,
    faturamento_total_centavos: 1_000_000,
    percentual: 0.5,
    data_inicio: null,
  };
  const payment = commissionPayment({ ...account, faturamento, extras: [extra] }, new Set());
  expect(payment).toMatchObject({ bruto: 6200, taxa: 0, liquido: 5200 });
  expect(payment.lines).toMatchObject([
    { tipo_item: 'faturamento_total', valor_original_venda: 10_000, comissao: 5000 },
    { tipo_item: 'comissao_extra', comissao: 1200 },
  ]);
});

test.each([
  [[5000, 3000, 2000], 8500, [4250, 2550, 1700]],
  [[1, 1, 1], 2, [1, 1, 0]],
  [[0, 700, 0], 333, [0, 333, 0]],
])('lines of %j share %i', (comissoes, liquido, shares) => {
  expect(shareOut(comissoes, liquido)).toEqual(shares);
});
