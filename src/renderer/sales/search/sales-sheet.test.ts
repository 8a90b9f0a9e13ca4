/*
 * Runs single sales through the cell functions of salesSheet and compares the resulting row. The
 * cases cover the fallbacks between name fields, displayed and plain totals, and payment methods
 * that the given list does or doesn't contain.
 */
import { expect, test } from 'vitest';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import type { VendaBusca } from '../venda-record.ts';
import { salesSheet } from './sales-sheet.ts';

const formas = [{ codigo: 'pix', nome: 'PIX' }] as FormaPagamento[];

test.each<[Partial<VendaBusca>, unknown[]]>([
  [
    { valorTotal: 10, valorExibido: 12.5, formaPagamento: ' Pix', statusPagamento: 'aprovado parcial', cliente: 'Ana' },
    ['Ana', 'PDV', '', 12.5, 'PIX', 'Aprovado parcial'],
  ],
  [
    { valorTotal: 10, origemVenda: 'ordem_servico', orcamentoId: 'o1', formaPagamento: 'prazo', nomeConsumidor: 'Bia' },
    ['Bia', 'Orçamento', '', 10, 'Venda a prazo (Fiado)', ''],
  ],
  [
    { origemVenda: 'delivery', origemDeliveryCanal: 'ifood', orcamentoId: 'o1', formaPagamento: 'Vale' },
    ['', 'iFood', '', 0, 'Vale', ''],
  ],
])("a sale's row in the spreadsheet: %o", (sale, expected) => {
  // The date column is dropped because its cell hands dataCriacao on unchanged and no case sets
  // one. No rows are needed, as the cells are called directly.
  const [, ...columns] = salesSheet([], formas).columns;
  expect(columns.map(({ cell }) => cell(sale as VendaBusca))).toEqual(expected);
});
