import { expect, test } from 'vitest';
import type { NoteKind } from '../nota-fiscal-record.ts';
import type { VendaDetalhe } from '../venda-record.ts';
import { itemRemoval, mayCancelItems } from './after-sale-rules.ts';

const sale = (statuses: string[], lines: number[]) =>
  ({
    valorTotal: 10,
    pagamentos: statuses.map((statusPagamento) => ({ statusPagamento, valor: 5, valorRecebido: 0 })),
    itens: lines.map((valorTotal, index) => ({ id: `${index}`, valorTotal })),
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
