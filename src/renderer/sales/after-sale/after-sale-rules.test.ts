import { expect, test } from 'vitest';
import type { NoteKind } from '../nota-fiscal-record.ts';
import type { ItemVendaDetalhe, VendaDetalhe } from '../venda-record.ts';
import { itemRemoval, mayCancelItems, withItemsChanged } from './after-sale-rules.ts';

const sale = (statuses: string[], lines: number[]) =>
  ({
    valorTotal: 10,
    pagamentos: statuses.map((statusPagamento) => ({ statusPagamento, valor: 5, valorRecebido: 0 })),
    itens: lines.map((valorTotal, index) => ({ id: `${index}`, valorTotal, trocado: false })),
  }) as VendaDetalhe;

test.each<[string[], number[], NoteKind[], boolean]>([
  [['pendente', 'cancelado'], [4, 6], ['nfe'], true],
  [['pendente'], [10], [], false],
  [['pendente', 'aprovado'], [4, 6], [], false],
  [['pendente'], [4, 6], ['nfce'], false],
  [[], [4, 6], [], false],
])('cancelling items with payments %j, lines %j and notes %j: %s', (statuses, lines, notes, isOffered) => {
  expect(mayCancelItems(sale(statuses, lines), notes)).toBe(isOffered);
});

test('a marked item leaves a discounted sale with its share of the discount', () => {
  const removal = itemRemoval(sale([], [12, 8]), new Set(['0', 'gone']));
  expect(removal).toMatchObject({ centavos: 600, newTotalCentavos: 400, isWholeSale: false });
});

test.each([
  [false, { leavingCentavos: 900, difference: 540, feeChange: 40 }],
  [undefined, { leavingCentavos: 1000, difference: 400, feeChange: 0 }],
])('an exchange in a discounted bill with a service fee, whose lines tell "trocado: %s"', (trocado, expected) => {
  const itens = [{ id: '1', valorTotal: 10, trocado }] as ItemVendaDetalhe[];
  const bill = { itens, valorTotal: 10, descontoGeralCentavos: 100, comandaTaxaServicoPercentual: 10 };
  expect(withItemsChanged(bill, new Set(['1']), 1400)).toMatchObject(expected);
});
