/*
 * Turns reports about sales and credit handled without a connection into lasting error messages.
 * The component draws nothing: mounting it subscribes to both sources, and each report becomes one
 * toast. For a sale, its flags and amounts choose which explanation is given.
 */
import { useEffect } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { type ChargedTotal, subscribeChargedTotals } from '../../data/sync/charged-totals.ts';
import { type OverdrawnCredit, subscribeOverdrawnCredit } from '../../data/sync/overdrawn-credit.ts';
import { toast } from '../ui/toast.ts';

/** Tells of comandas that others changed while they were closed here without the server, and of credit that others spent. */
export function ChargedTotalNotice() {
  // What the subscription returns becomes the effect's cleanup, and the empty dependency list
  // keeps one subscription for the whole life of the component.
  useEffect(() => subscribeChargedTotals(tell), []);
  useEffect(() => subscribeOverdrawnCredit(tellOverdrawn), []);
  return null;
}

function tell({ companyName, numeroVenda, ...sale }: ChargedTotal): void {
  // The first argument tells sales apart by company and number. isClosedElsewhere is asked before
  // wasCancelled, so a sale with both flags gets the message for the first; with neither, the
  // amounts decide.
  toast.lastingError(
    `charged-total-${companyName}-${numeroVenda}`,
    `Confira a venda ${numeroVenda}${companyName ? ` de ${companyName}` : ''}`,
    sale.isClosedElsewhere ? closedTwice(sale) : sale.wasCancelled ? paidThoughCancelled(sale) : changedMeanwhile(sale),
  );
}

function tellOverdrawn({ nome, missingCentavos }: OverdrawnCredit): void {
  toast.lastingError(
    `overdrawn-credit-${nome}`,
    `O crédito de ${nome} ficou negativo`,
    `Ele foi usado também em outro computador enquanto este estava sem conexão. Faltam ${formatCentavos(missingCentavos)}, que saem da próxima recarga.`,
  );
}

type Amounts = Pick<ChargedTotal, 'chargedCentavos' | 'serverCentavos' | 'excessCentavos'>;

function closedTwice({ chargedCentavos }: Amounts): string {
  return `A comanda já estava fechada em outro computador. Os ${formatCentavos(chargedCentavos)} cobrados aqui sem conexão não entraram outra vez no caixa.`;
}

function paidThoughCancelled({ chargedCentavos }: Amounts): string {
  return `A comanda tinha sido cancelada em outro computador. Como os ${formatCentavos(chargedCentavos)} foram cobrados aqui sem conexão, ela virou venda. Se o dinheiro foi devolvido, cancele a venda.`;
}

function changedMeanwhile({ chargedCentavos, serverCentavos, excessCentavos }: Amounts): string {
  // A difference of one centavo still counts as the same total: 5000 charged against 5001 on the
  // server is told as an overpayment by excessCentavos, not as a changed comanda.
  if (Math.abs(serverCentavos - chargedCentavos) <= 1) {
    return `Uma parte da comanda já tinha sido paga em outro computador. Com os ${formatCentavos(chargedCentavos)} cobrados aqui sem conexão, o cliente pagou ${formatCentavos(excessCentavos)} a mais.`;
  }
  // With 5000 charged and 6500 on the server, missing is 1500 and the message adds that R$ 15
  // stayed open. With 6500 charged and 5000 on the server it is -1500, and the message names just
  // the two totals.
  const missing = serverCentavos - chargedCentavos;
  const leftOpen = missing > 0 ? ` ${formatCentavos(missing)} ficaram em aberto.` : '';
  return `A comanda mudou em outro computador enquanto era fechada sem conexão: foram cobrados ${formatCentavos(chargedCentavos)}, e o total é ${formatCentavos(serverCentavos)}.${leftOpen}`;
}
