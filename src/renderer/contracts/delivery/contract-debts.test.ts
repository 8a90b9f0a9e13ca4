/*
 * Checks the rules around a delivered rental: its next step, which sales belong to it, and how
 * their debts are counted.
 */
import { expect, test } from 'vitest';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import { isContractSale, summarizeContractPending } from './contract-debts.ts';
import { contractStatusAction } from './contract-status-action.ts';

test('the next step of each contract', () => {
  // Type and status are matched in any case, and older codes act like their current ones. A
  // service contract has no step even while open.
  const cases = [
    ['locacao', 'aberto', 'Entregar'],
    ['Locacao', 'RASCUNHO', 'Entregar'],
    ['locacao', 'assinado', 'Finalizar'],
    ['locacao', 'finalizado', undefined],
    ['locacao', 'cancelado', undefined],
    ['servico', 'aberto', undefined],
  ] as const;
  for (const [tipo, status, label] of cases) expect(contractStatusAction({ tipo, status })?.label).toBe(label);
});

test('a sale belongs to a contract by any link that it has', () => {
  const contrato = { id: 'c1', venda_id: 'v1', numero_venda: 40 };
  const cases: [object, boolean][] = [
    [{ id: 'v1' }, true],
    [{ id: 'p1', vendaId: 'v1' }, true],
    [{ id: 'v2', contratoId: 'c1' }, true],
    [{ id: 'v2', contrato_id: 'c1' }, true],
    [{ id: 'v2', numero_venda: '40' }, true],
    [{ id: 'v2', numero_venda: 41, contratoId: null }, false],
  ];
  for (const [sale, belongs] of cases) expect(isContractSale(sale, contrato), JSON.stringify(sale)).toBe(belongs);
  // A sale number missing on both sides is no link.
  expect(isContractSale({ id: 'v2' }, { ...contrato, numero_venda: null })).toBe(false);
});

// The approved instalment isn't counted and the settled sale drops out. The sale without
// instalments counts as one, so 3 + 1 = 4. The balances are in reais: 3 x 10 + 50 = 80, or 8000
// centavos.
test('a contract’s debts are counted by sale and by instalment', () => {
  const installment = { status: 'pendente', saldo: 10, prazoPagamento: null };
  const sales = [
    { valorPendente: 10, pagamentos: [installment, installment, installment, { ...installment, status: 'aprovado' }] },
    { valorPendente: 50, pagamentos: [] },
    { valorPendente: 0, pagamentos: [] },
  ] as unknown as VendaPendente[];
  expect(summarizeContractPending(sales)).toEqual({ vendasPendentes: 2, parcelasPendentes: 4, totalCentavos: 8000 });
});
