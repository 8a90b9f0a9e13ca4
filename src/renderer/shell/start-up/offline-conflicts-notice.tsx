import { useEffect } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { getCompanyId } from '../../data/session/session.ts';
import {
  type ChargedTotal,
  listUncheckedSales,
  markSaleChecked,
  subscribeChargedTotals,
} from '../../data/sync/charged-totals.ts';
import {
  type LateOrder,
  listLateOrders,
  markLateOrderChecked,
  subscribeLateOrders,
} from '../../data/sync/late-orders.ts';
import { type OverdrawnCredit, subscribeOverdrawnCredit } from '../../data/sync/overdrawn-credit.ts';
import type { CompanyNews } from '../../data/sync/unchecked-news.ts';
import { toast } from '../ui/toast.ts';
import { useCompanyId } from '../use-company-id.ts';

const shown = new Set<string | number>();

/**
 * Tells of comandas and quotes that others changed or billed while they were billed here without the server, and of orders that
 * came too late for their comandas, at each start until somebody has checked them; also of credit that others spent.
 */
export function OfflineConflictsNotice() {
  const companyId = useCompanyId();

  useEffect(() => {
    const stops = [subscribeChargedTotals(tellChargedTotal), subscribeLateOrders(tellLateOrder)];
    let isCurrent = true;
    void listUncheckedSales().then((sales) => isCurrent && sales.forEach(tellChargedTotal));
    void listLateOrders().then((orders) => isCurrent && orders.forEach(tellLateOrder));
    return () => {
      isCurrent = false;
      for (const stop of stops) stop();
    };
  }, [companyId]);

  useEffect(() => subscribeOverdrawnCredit(tellOverdrawn), []);
  useEffect(() => leaveWithUser, []);
  return null;
}

function leaveWithUser(): void {
  for (const id of shown) toast.dismiss(id);
  shown.clear();
}

function tellChargedTotal({ id, numeroVenda, ...sale }: ChargedTotal): void {
  const news = [whatChanged(sale), sale.next && orderedMeanwhile(sale.next)].filter(Boolean).join(' ');
  const check = { label: 'Conferido', run: () => void markSaleChecked(id) };
  shown.add(toast.lastingError(`charged-total-${id}`, `Confira a venda ${numeroVenda}${placeOf(sale)}`, news, check));
}

function tellLateOrder({ id, numero, totalCentavos, numeroFechada, ...order }: LateOrder): void {
  const news = `A comanda ${numeroFechada} já tinha sido fechada ou cancelada em outro computador. O que foi pedido aqui sem conexão está aberto na comanda #${numero}: ${formatCentavos(totalCentavos)}.`;
  const check = { label: 'Conferido', run: () => void markLateOrderChecked(id) };
  shown.add(toast.lastingError(`late-order-${id}`, `Confira a comanda ${numero}${placeOf(order)}`, news, check));
}

function placeOf({ companyId, companyName }: Omit<CompanyNews, 'id'>): string {
  return companyId !== getCompanyId() && companyName ? ` de ${companyName}` : '';
}

function whatChanged(sale: Omit<ChargedTotal, 'id' | 'numeroVenda'>): string {
  if (sale.isClosedElsewhere) return closedTwice(sale);
  if (sale.wasCancelled) return paidThoughCancelled(sale);
  if (sale.isWithoutQuote) return billedTwice(sale);
  const isOtherSum = Math.abs(sale.serverCentavos - sale.chargedCentavos) > 1 || sale.excessCentavos > 1;
  return isOtherSum ? changedMeanwhile(sale) : '';
}

function orderedMeanwhile({ numero, totalCentavos }: NonNullable<ChargedTotal['next']>): string {
  return `Enquanto a comanda era fechada aqui, pediram mais ${formatCentavos(totalCentavos)} em outro computador. Esse pedido está aberto na comanda #${numero}.`;
}

function tellOverdrawn({ nome, missingCentavos }: OverdrawnCredit): void {
  const news = `Ele foi usado também em outro computador enquanto este estava sem conexão. Faltam ${formatCentavos(missingCentavos)}, que saem da próxima recarga.`;
  shown.add(toast.lastingError(`overdrawn-credit-${nome}`, `O crédito de ${nome} ficou negativo`, news));
}

type Amounts = Pick<
  ChargedTotal,
  'chargedCentavos' | 'takenCentavos' | 'serverCentavos' | 'excessCentavos' | 'openCentavos'
>;

function closedTwice({ chargedCentavos, takenCentavos = chargedCentavos }: Amounts): string {
  return `A comanda já estava fechada em outro computador. Os ${formatCentavos(takenCentavos)} cobrados aqui sem conexão não entraram outra vez no caixa. Se o cliente pagou duas vezes, devolva esse valor.`;
}

function paidThoughCancelled({ chargedCentavos, takenCentavos = chargedCentavos, openCentavos }: Amounts): string {
  return `A comanda, ou parte dela, tinha sido cancelada em outro computador. Os ${formatCentavos(takenCentavos)} cobrados aqui sem conexão ficaram todos na venda. Se esse dinheiro foi devolvido, cancele a venda; se foi só uma parte, registre a retirada no caixa.${leftOpen(openCentavos)}`;
}

function billedTwice({ chargedCentavos }: Amounts): string {
  return `O orçamento já tinha sido faturado ou excluído em outro computador. Os ${formatCentavos(chargedCentavos)} cobrados aqui sem conexão ficaram em uma venda à parte. Se o cliente pagou duas vezes, cancele esta.`;
}

function changedMeanwhile(sale: Amounts): string {
  const { chargedCentavos, takenCentavos = chargedCentavos, serverCentavos, excessCentavos, openCentavos } = sale;
  // The part that was paid there also fixes fee and cover, so that the total may be another one, too.
  if (excessCentavos - Math.max(0, chargedCentavos - serverCentavos) > 1) {
    return `Uma parte da comanda já tinha sido paga em outro computador. Com os ${formatCentavos(takenCentavos)} cobrados aqui sem conexão, o cliente pagou ${formatCentavos(excessCentavos)} a mais.${givingBack(excessCentavos)}`;
  }
  return `A comanda mudou em outro computador enquanto era fechada sem conexão: foram cobrados ${formatCentavos(chargedCentavos)}, e o total é ${formatCentavos(serverCentavos)}.${givingBack(excessCentavos)}${leftOpen(openCentavos)}`;
}

function givingBack(centavos: number): string {
  return centavos > 1 ? ' Se devolver a diferença, registre a retirada no caixa.' : '';
}

function leftOpen(centavos: number): string {
  return centavos > 0
    ? ` ${formatCentavos(centavos)} do que foi pedido lá ficaram em aberto, em Contas a Receber.`
    : '';
}
