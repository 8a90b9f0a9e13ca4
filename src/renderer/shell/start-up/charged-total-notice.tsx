import { useEffect } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { type ChargedTotal, subscribeChargedTotals } from '../../data/sync/charged-totals.ts';
import { toast } from '../ui/toast.ts';

/** Tells of comandas that others changed while they were closed here without the server. */
export function ChargedTotalNotice() {
  useEffect(() => subscribeChargedTotals(tell), []);
  return null;
}

function tell({ companyName, numeroVenda, ...sale }: ChargedTotal): void {
  toast.lastingError(
    `charged-total-${companyName}-${numeroVenda}`,
    `Confira a venda ${numeroVenda}${companyName ? ` de ${companyName}` : ''}`,
    sale.isClosedElsewhere ? closedTwice(sale) : changedMeanwhile(sale),
  );
}

type Amounts = Pick<ChargedTotal, 'chargedCentavos' | 'serverCentavos'>;

function closedTwice({ chargedCentavos }: Amounts): string {
  return `A comanda já estava fechada em outro computador. Os ${formatCentavos(chargedCentavos)} cobrados aqui sem conexão não entraram outra vez no caixa.`;
}

function changedMeanwhile({ chargedCentavos, serverCentavos }: Amounts): string {
  const missing = serverCentavos - chargedCentavos;
  const leftOpen = missing > 0 ? ` ${formatCentavos(missing)} ficaram em aberto.` : '';
  return `A comanda mudou em outro computador enquanto era fechada sem conexão: foram cobrados ${formatCentavos(chargedCentavos)}, e o total é ${formatCentavos(serverCentavos)}.${leftOpen}`;
}
