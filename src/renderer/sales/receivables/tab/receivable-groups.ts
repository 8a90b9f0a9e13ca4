import { parseDateBr } from '../../../data/dates.ts';
import { groupById } from '../../../data/group-by-id.ts';
import { toCentavos } from '../../../data/money.ts';
import { leadingNumber } from '../../../data/numbers.ts';
import { matchesSearch } from '../../../data/search-text.ts';
import type { ContaReceber } from '../../conta-receber-record.ts';
import { daysUntilDue } from '../due-date.ts';

export type ReceivablesView = 'pendentes' | 'vencidas' | 'quitadas';

/** A customer's credit sales; the sums are in centavos. */
export interface ReceivableCustomerGroup {
  /** Sales without a customer are grouped by the name that they carry. */
  id: string;
  clienteId: string;
  clienteNome: string;
  totalValor: number;
  totalRecebido: number;
  totalPendente: number;
  /** How many of its sales are overdue. */
  vencidas: number;
  vendas: ContaReceber[];
}

/** The credit sales of an answer, as the three views list them, and the figures over all of them. */
export function receivables(answer: readonly ContaReceber[], today: string) {
  const credit = answer.filter(isCreditSale);
  const pendentes = credit.filter((sale) => !isSettled(sale));
  const views: Record<ReceivablesView, ContaReceber[]> = {
    pendentes,
    vencidas: pendentes.filter((sale) => isOverdue(sale, today)),
    quitadas: credit.filter(isSettled),
  };
  return {
    views,
    openCentavos: sumOf(pendentes, 'valorPendente'),
    receivedCentavos: sumOf(credit, 'valorRecebido'),
    debtorCount: new Set(pendentes.map(({ clienteId }) => clienteId).filter(Boolean)).size,
  };
}

export type Receivables = ReturnType<typeof receivables>;

export function customerGroups(sales: readonly ContaReceber[], search: string, today: string) {
  const found = sales.filter(({ numero_venda, clienteNome }) => matchesSearch(search, numero_venda, clienteNome));
  const byCustomer = groupById(
    found,
    ({ clienteId, clienteNome }) => clienteId || `sem-cliente-${clienteNome || 'N/A'}`,
  );
  return Array.from(
    byCustomer,
    ([id, vendas]): ReceivableCustomerGroup => ({
      id,
      clienteId: vendas[0]?.clienteId || '',
      clienteNome: vendas[0]?.clienteNome || 'Sem cliente',
      totalValor: sumOf(vendas, 'valorTotal'),
      totalRecebido: sumOf(vendas, 'valorRecebido'),
      totalPendente: sumOf(vendas, 'valorPendente'),
      vencidas: vendas.filter((sale) => isOverdue(sale, today)).length,
      vendas,
    }),
  ).sort((one, other) => names.compare(one.clienteNome, other.clienteNome));
}

const names = new Intl.Collator('pt-BR');

export function isSettled({ statusRecebimento }: ContaReceber): boolean {
  return statusRecebimento === 'quitado';
}

/** Null when none of its payments has a readable time. */
export function lastPaymentTime({ pagamentos }: ContaReceber): Date | null {
  const times = pagamentos.map(({ pagoEm }) => parseDateBr(pagoEm).getTime()).filter(Number.isFinite);
  return times.length > 0 ? new Date(Math.max(...times)) : null;
}

export function amountCentavos(reais: number | string): number {
  return toCentavos(leadingNumber(String(reais).replace(',', '.')));
}

/** R$ 1234,50: the receivables show their amounts without thousands points. */
export function formatReceivable(centavos: number): string {
  return `R$ ${(centavos / 100).toFixed(2).replace('.', ',')}`;
}

function isCreditSale({ pagamentos }: ContaReceber): boolean {
  return (pagamentos ?? []).some(({ metodo }) => CREDIT_METHODS.includes(metodo?.trim().toLowerCase()));
}

const CREDIT_METHODS = ['prazo', 'credit', 'venda_prazo', 'a_prazo'];

function isOverdue(sale: ContaReceber, today: string): boolean {
  return !isSettled(sale) && (daysUntilDue(sale.prazoVencimento, today) ?? 0) < 0;
}

function sumOf(sales: readonly ContaReceber[], field: 'valorTotal' | 'valorRecebido' | 'valorPendente'): number {
  return sales.reduce((sum, sale) => sum + amountCentavos(sale[field]), 0);
}
