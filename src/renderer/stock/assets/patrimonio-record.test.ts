import { expect, test } from 'vitest';
import { categoryShares, supplierShares } from './patrimonio-record.ts';

test('the charts leave out categories without a name or a value, but no supplier', () => {
  const values = { 'SEM Categoria': 90, ' ': 80, Vazia: 0, Bebidas: 10, Padaria: 30, Higiene: 10 };
  const categorias = Object.entries(values).map(([nome, valor]) => ({ nome, valor }));
  expect(categoryShares({ categorias }).map(({ nome }) => nome)).toEqual(['Padaria', 'Bebidas', 'Higiene']);

  const fornecedores = categorias.map(({ nome, valor }) => ({ fornecedor: nome, valor }));
  expect(supplierShares({ fornecedores }).map(({ valor }) => valor)).toEqual([90, 80, 30, 10, 10, 0]);
});
