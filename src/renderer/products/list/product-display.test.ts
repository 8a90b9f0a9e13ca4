/*
 * Pins down the rules behind the products list: when a product counts as being in promotion, how
 * its stock is captioned, when it has expired, and how a list is counted.
 */
import { expect, test } from 'vitest';
import { expiryStatus, listFigures } from '../product-status-rules.ts';
import { normalizeProduto, type ProdutoRecebido } from '../produto-record.ts';
import { isShownInPromotion, stockCaption } from './product-display.ts';

/**
 * The cast lets a case name only the fields that matter to it; `normalizeProduto` makes the record
 * from them.
 */
const product = (fields: object) => normalizeProduto(fields as ProdutoRecebido);

test.each([
  [{ preco: 10, preco_final: 0 }, false],
  [{ preco: 10, preco_final: 10 }, false],
  [{ preco: 10, preco_final: 8 }, true],
  [{ preco: 10, preco_final: 10, desconto_percentual: 5 }, true],
])('%o is in promotion: %s', (fields, isShown) => {
  // A final price of 0 is no offer, while a percentage alone is enough.
  expect(isShownInPromotion(product(fields))).toBe(isShown);
});

test.each([
  [{ estoque: 10, estoque_reservado: 4, estoque_alocado: 3 }, '4 reservado · 6 livre'],
  [{ estoque: 10, estoque_reservado: 12 }, '12 reservado · 0 livre'],
  [{ estoque: 10, estoque_alocado: 3 }, '3 alocado'],
  [{ status_estoque: 'ESTOQUE BAIXO' }, 'Estoque baixo'],
  [{ status_estoque: 'Acabou o estoque' }, 'Sem estoque'],
  [{}, 'em estoque'],
])('the stock of %o reads "%s"', (fields, caption) => {
  expect(stockCaption(product(fields))).toBe(caption);
});

test.each([
  ['2027-03-09', 'Produto já vencido'],
  ['2027-03-10', 'Produto está próximo de vencer'],
  ['2027-03-10T00:00:00.000Z', 'Produto está próximo de vencer'],
  ['2027-04-10', 'valido'],
  [null, 'Sem validade cadastrada'],
])('late on the 10th of March, a product good until %s is "%s"', (lastDay, status) => {
  // 02:59 UTC on the 11th is 23:59 on the 10th at UTC−3, so the last day itself still counts as
  // good.
  expect(expiryStatus(lastDay, new Date('2027-03-11T02:59:00Z'))).toBe(status);
});

test('a list counts what is at or below its minimum, and what was good until yesterday', () => {
  const products = [
    { estoque: 0, data_validade: '2027-03-09T00:00:00.000Z' },
    { estoque: 5, estoque_minimo: 5, data_validade: '2027-03-10' },
    { estoque: '6', estoque_minimo: '5', ativo: true },
  ];
  // Stock of 0 and 5 against a minimum of 5 are low; "6" against "5", given as strings, isn't.
  expect(listFigures(products, new Date('2027-03-11T02:59:00Z'))).toEqual({ baixo_estoque: 2, vencidos: 1, ativos: 1 });
});
