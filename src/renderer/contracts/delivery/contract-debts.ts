/*
 * Finds the pending sales that belong to a contract and adds up what they owe.
 * `findContractPendingSales` narrows the customer's pending sales to the contract's own, and
 * `summarizeContractPending` reduces a list of sales to counts and a total.
 */
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import { listarVendasPendentesCliente } from '../../sales/contas-receber.ts';
import { saleDebt } from '../../sales/receivables/sale-debt-rules.ts';
import type { Contrato } from '../contrato-record.ts';

type ContractLinks = Pick<Contrato, 'id' | 'cliente_id' | 'venda_id' | 'numero_venda'>;

/** What a delivered contract's sales still owe. */
export async function findContractPendingSales(contrato: ContractLinks): Promise<VendaPendente[]> {
  // Either one missing gives an empty list without a request.
  if (!contrato.cliente_id || !contrato.venda_id) return [];
  const pending = await listarVendasPendentesCliente(contrato.cliente_id);
  return pending.filter((sale) => isContractSale(sale, contrato) && owesSomething(sale));
}

export function isContractSale(
  sale: Partial<VendaPendente> & { vendaId?: string | null },
  { id, venda_id, numero_venda }: Omit<ContractLinks, 'cliente_id'>,
): boolean {
  const links = [
    [sale.id, venda_id],
    [sale.vendaId, venda_id],
    [sale.contratoId, id],
    [sale.contrato_id, id],
    [sale.numero_venda, numero_venda],
  ];
  // One link is enough. The sale's side must be filled, or two nulls would match as the text
  // "null". Comparing as text lets the number 40 equal "40".
  return links.some(([one, other]) => Boolean(one) && String(one) === String(other));
}

function owesSomething(sale: VendaPendente): boolean {
  // Open instalments keep a sale even when its own pending amount is 0.
  return sale.valorPendente > 0 || saleDebt(sale).installments.length > 0;
}

export interface ContractPending {
  vendasPendentes: number;
  parcelasPendentes: number;
  /** With interest and fine, as it will be asked for. */
  totalCentavos: number;
}

export function summarizeContractPending(sales: readonly VendaPendente[], today?: Date): ContractPending {
  // Sales that owe nothing as of `today` are left out of all three figures. A sale without
  // instalments still counts as one payment to make.
  const debts = sales.map((sale) => saleDebt(sale, today)).filter((debt) => debt.totalAtualizadoCentavos > 0);
  return {
    vendasPendentes: debts.length,
    parcelasPendentes: debts.reduce((sum, { installments }) => sum + Math.max(installments.length, 1), 0),
    totalCentavos: debts.reduce((sum, { totalAtualizadoCentavos }) => sum + totalAtualizadoCentavos, 0),
  };
}
