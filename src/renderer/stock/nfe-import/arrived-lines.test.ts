/*
 * Checks how the lines of a purchase note are matched with purchases already in a product's stock
 * history. The table hands made-up histories straight to `arrivedLines`, while the last test runs
 * `matchNewLines` and then `findArrivedLines` over a faked HTTP adapter, so that linking a line to
 * a product and reading that product's history are tried together.
 */
import { expect, test, vi } from 'vitest';
import { apiClient } from '../../data/api-client.ts';
import type { Produto } from '../../products/produto-record.ts';
import type { MovimentoEstoque } from '../movements/movimentos-estoque-record.ts';
import { arrivedLines, findArrivedLines } from './arrived-lines.ts';
import { matchNewLines } from './match-items.ts';
import type { ItemNotaEntrada } from './nota-entrada-record.ts';

const nota = { numero: '57', dataEmissao: '2026-03-01', fornecedor: 'Alfa' };
/**
 * The time in `data_compra` is deliberate: the comparison cuts it to ten characters before it
 * meets the note's plain date.
 */
const bought = (quantidade: number, fields: Partial<MovimentoEstoque> = {}): MovimentoEstoque => ({
  tipo: 'entrada',
  quantidade,
  motivo: 'Compra NF 57 · Alfa',
  data_compra: '2026-03-01T00:00:00.000Z',
  criado_em: '',
  ...fields,
});

// In the replaced stock, 5 takes its exact purchase first and 10 then takes the leftover 7. With
// `bought(5)` alone nothing is left over, so 10 hasn't arrived.
test.for<[string, MovimentoEstoque[], number[]]>([
  ['nothing', [], []],
  ['the second line only', [bought(5)], [5]],
  ['both lines', [bought(10), bought(5)], [10, 5]],
  ['a stock that the note replaced', [bought(7, { tipo: 'saida' }), bought(5)], [10, 5]],
  ['another note of that supplier', [bought(10, { motivo: 'Compra NF 58 · Alfa' })], []],
  ['the same number in another year', [bought(10, { data_compra: '2025-03-01' })], []],
])('a history with %s', ([, history, arrived]) => {
  const lines = [10, 5].map((quantidade) => ({ quantidade, valorUnitario: 2 }) as ItemNotaEntrada);
  expect(arrivedLines(lines, nota, history).map(({ quantidade }) => quantidade)).toEqual(arrived);
});

test('a new product has arrived when another station created it from the same note', async () => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => undefined });
  apiClient.defaults.adapter = async (config) => {
    const isHistory = config.url?.includes('movimentos');
    // Two purchases, one for each line: had the refused line been linked to p1 too, its id would
    // be in the result as well.
    const data = isHistory ? [bought(2), bought(2)] : { data: [{ id: 'p1', nome: 'Meia', codigo: 'M1' }], total: 1 };
    return { data, status: 200, statusText: '', headers: {}, config };
  };
  const line = {
    codigo: '',
    ean: '',
    descricao: 'Meia',
    quantidade: 2,
    produtoExistente: null,
  } as unknown as ItemNotaEntrada;
  const lines = await matchNewLines([
    { ...line, id: 'new' },
    { ...line, id: 'refused', descricao: 'Luva', codigo: 'M1', recusados: [{ id: 'p1' } as Produto] },
  ]);
  expect(await findArrivedLines(lines, nota)).toEqual(new Set(['new']));
});
