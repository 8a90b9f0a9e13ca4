import { expect } from 'vitest';
import { test } from '../../../../testing/offline-station.ts';
import type { CartItem } from '../cart/cart-item-record.ts';
import { emptySale, type SaleInProgress, withLoaded } from '../sale-in-progress.ts';
import { saleOfPreVenda } from './pre-venda-record.ts';
import { listPreVendas, removePreVenda, savePreVenda, updatePreVenda } from './pre-vendas.ts';

const sale: SaleInProgress = {
  ...emptySale,
  items: [{ productId: 'arroz', total: 30 } as CartItem],
  desconto: '2,50',
  modalidade: 'atacado',
  orcamentoId: 'o1',
  os: { id: 's1', numero: 12 },
};

const stored = () => localStorage.getItem('preVendasTolvarin');
const names = () => listPreVendas().map(({ nome }) => nome);

test('a parked sale comes back with its discount, its modality, what it bills and the id of its first try', ({
  station: _,
}) => {
  savePreVenda('Ana', { ...sale, received: '50,00', offlineId: 'tentada' });
  const parked = listPreVendas();
  expect(parked).toMatchObject([{ total: 27.5 }]);
  expect(parked.map((preVenda) => withLoaded(emptySale, saleOfPreVenda(preVenda)))).toEqual([
    { ...sale, offlineId: 'tentada', preVendaId: parked[0]?.id },
  ]);
});

test('a company sees its own, the latest first, and leaves those of others stored', ({ station: _ }) => {
  const entry = (nome: string, empresa_id?: string) => ({
    id: nome,
    nome,
    empresa_id,
    items: [],
    dataCriacao: '2026-01-01',
  });
  localStorage.setItem('preVendasTolvarin', JSON.stringify([entry('De todos'), entry('Alheia', 'outra')]));

  savePreVenda('Ana', sale, new Date('2026-02-01'));
  expect(names()).toEqual(['Ana', 'De todos']);
  updatePreVenda('De todos', sale, new Date('2026-03-01'));
  expect(names()).toEqual(['De todos', 'Ana']);
  removePreVenda('De todos');
  expect(names()).toEqual(['Ana']);
  expect(() => updatePreVenda('De todos', sale)).toThrow();
  expect(stored()).toContain('Alheia');
});

test.for(['[{', 'null', '{}', '[null, {}]'])(
  'the damaged list %s shows as empty and takes the next sale',
  (text, { station: _ }) => {
    localStorage.setItem('preVendasTolvarin', text);
    expect(names()).toEqual([]);
    savePreVenda('Ana', sale);
    expect(names()).toEqual(['Ana']);
  },
);
