import { useEffect } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { type ChargedTotal, subscribeChargedTotals } from '../../data/sync/charged-totals.ts';
import { toast } from '../ui/toast.ts';

/** Tells of comandas that others changed while they were closed here without the server. */
export function ChargedTotalNotice() {
  useEffect(() => subscribeChargedTotals(tell), []);
  return null;
}

function tell({ companyName, numeroVenda, chargedCentavos, serverCentavos }: ChargedTotal): void {
  const missing = serverCentavos - chargedCentavos;
  toast.lastingError(
    `charged-total-${companyName}-${numeroVenda}`,
    `Confira a venda ${numeroVenda}${companyName ? ` de ${companyName}` : ''}`,
    `A comanda mudou em outro computador enquanto era fechada sem conexão: foram cobrados ${formatCentavos(chargedCentavos)}, e o total é ${formatCentavos(serverCentavos)}.${missing > 0 ? ` ${formatCentavos(missing)} ficaram em aberto.` : ''}`,
  );
}
