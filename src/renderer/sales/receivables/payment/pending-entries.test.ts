import { expect, test } from 'vitest';
import type { VendaPendente } from '../../conta-receber-record.ts';
import type { VendaDetalhe } from '../../venda-record.ts';
import { dueWarning, owedSale } from './pending-entries.ts';
import { pendingSale } from './use-pending-sales.ts';

const today = new Date(2024, 4, 15);
const terms = { saldo: 100, status: 'pendente', jurosDiaPercentual: 0.1, multaPercentual: 2, diasCarencia: 0 };
const saleWith = (...payments: object[]) =>
  ({
    id: 'v',
    valorPendente: 103,
    valorPendenteOriginal: 100,
    pagamentos: payments.map((payment, index) => ({ id: `p${index}`, ...terms, ...payment })),
  }) as VendaPendente;

test('a sale in installments owes all of them with their charges, whatever it says itself', () => {
  const sale = saleWith(
    { prazoPagamento: '2024-04-05', status: 'aprovado' },
    { prazoPagamento: '2024-05-05' },
    { prazoPagamento: '2024-06-05' },
    { prazoPagamento: '2024-07-05', saldo: 0 },
  );
  const { debt, entries } = owedSale(sale, undefined, today);
  expect(debt).toMatchObject({
    totalAtualizadoCentavos: 20_300,
    jurosCentavos: 100,
    multaCentavos: 200,
    diasAtraso: 10,
  });
  expect(entries).toMatchObject([
    { pagamentoId: 'p1', parcelaLabel: 'Parcela 1', valorCentavos: 10_300 },
    { pagamentoId: 'p2', parcelaLabel: 'Parcela 2', valorCentavos: 10_000 },
  ]);
});

test.each([
  ['before its details arrive', undefined, 10_300],
  ['by its details', { valorPrincipalPendente: 100, valorAtualizadoPendente: 103.1 }, 10_310],
  ['not by details from before a payment', { valorPrincipalPendente: 150, valorAtualizadoPendente: 154.5 }, 10_300],
])('a sale with one installment is paid whole, %s', (_, details, valorCentavos) => {
  const { entries } = owedSale(saleWith({ prazoPagamento: '2024-05-05' }), details as VendaDetalhe, today);
  expect(entries).toMatchObject([{ key: 'sale:v', valorCentavos, prazoPagamento: '2024-05-05' }]);
  expect(entries[0]?.pagamentoId).toBeUndefined();
});

test('a sale without a customer owes what its details leave open', () => {
  const paid = { id: 'p0', metodo: 'pix', valor: 20, valorRecebido: 20, saldoPendente: 0, statusPagamento: 'aprovado' };
  const owed = { ...paid, id: 'p1', metodo: 'prazo', valorRecebido: 0, saldoPendente: 20, statusPagamento: 'pendente' };
  const due = { prazoPagamento: '2024-05-20', jurosDiaPercentual: 0, multaPercentual: 0, diasCarencia: 0 };
  const details = { id: 'v', valorAtualizadoPendente: 20, itens: [], pagamentos: [paid, { ...owed, ...due }] };
  const { debt, entries } = owedSale(pendingSale(details as unknown as VendaDetalhe), undefined, today);
  expect(debt.installments).toMatchObject([{ id: 'p1' }]);
  expect(entries).toMatchObject([{ key: 'sale:v', valorCentavos: 2000, prazoPagamento: '2024-05-20' }]);
});

test.each([
  ['2024-05-13', 'Vencida há 2 dias'],
  ['2024-05-15T00:00:00.000Z', 'Vence hoje'],
  ['2024-05-18', 'Vence em 3 dias'],
  ['2024-05-19', undefined],
  [null, undefined],
])('due on %s: %s', (prazoPagamento, title) => {
  expect(dueWarning(owedSale(saleWith({ prazoPagamento })), '2024-05-15')?.title).toBe(title);
});
