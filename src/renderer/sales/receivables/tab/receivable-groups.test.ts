import { expect, test } from 'vitest';
import type { ContaReceber } from '../../conta-receber-record.ts';
import { customerGroups, receivables } from './receivable-groups.ts';

const today = '2024-05-15';
const sale = (numero_venda: number, clienteId: string, clienteNome: string, more: Partial<ContaReceber> = {}) =>
  ({
    numero_venda,
    clienteId,
    clienteNome,
    valorTotal: 10,
    valorRecebido: 0,
    valorPendente: 10,
    statusRecebimento: 'pendente',
    pagamentos: [{ metodo: ' A_Prazo ' }],
    ...more,
  }) as ContaReceber;

const all = receivables(
  [
    sale(1, 'z', 'Zélia', { prazoVencimento: '2024-05-14', valorRecebido: '2,50', valorPendente: '7.5' }),
    sale(2, 'z', 'Zélia', { prazoVencimento: today }),
    sale(3, '', 'Álvaro'),
    sale(4, '', 'Álvaro', { valorPendente: 'n/d' }),
    sale(5, '', ''),
    sale(6, 'b', 'Bia', { statusRecebimento: 'quitado', prazoVencimento: '2024-01-01', valorRecebido: 10 }),
    sale(7, 'c', 'Caio', { pagamentos: [{ metodo: 'pix', pagoEm: null }] }),
  ],
  today,
);

test('only credit sales count, and one is overdue from the day after its date', () => {
  expect(all).toMatchObject({ openCentavos: 3750, receivedCentavos: 1250, debtorCount: 1 });
  const numbers = Object.values(all.views).map((sales) => sales.map(({ numero_venda }) => numero_venda));
  expect(numbers).toEqual([[1, 2, 3, 4, 5], [1], [6]]);
});

test.each([
  ['', ['Álvaro 2 1000 0', 'Sem cliente 1 1000 0', 'Zélia 2 1750 1']],
  ['ZÉL', ['Zélia 2 1750 1']],
  ['2', ['Zélia 1 1000 0']],
])('the customers found for "%s"', (search, expected) => {
  const groups = customerGroups(all.views.pendentes, search, today);
  expect(groups.map((one) => `${one.clienteNome} ${one.vendas.length} ${one.totalPendente} ${one.vencidas}`)).toEqual(
    expected,
  );
});
