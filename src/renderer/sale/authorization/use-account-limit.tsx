import { useState } from 'react';
import { clienteQuery } from '../../customers/clientes.ts';
import { queryClient } from '../../data/query-client.ts';
import { CreditLimitDialog } from './credit-limit-dialog.tsx';
import { useCreditLimitCheck } from './use-credit-limit-check.ts';

interface AccountSale {
  clienteId: string;
  centavos: number;
  /** What the customer pays of their debt along with it. */
  settledCentavos?: number;
}

/** Sells on credit within the customer's limit, by their debt as it is now. Above it, the owner's password is asked for. */
export function useAccountLimit() {
  const { verificarLimite, modalProps } = useCreditLimitCheck();
  const [isChecking, setChecking] = useState(false);

  /** Answers what `sell` answers, or false when the cashier gives up. */
  async function sellWithinLimit(
    { clienteId, centavos, settledCentavos = 0 }: AccountSale,
    sell: () => Promise<boolean>,
  ): Promise<boolean> {
    setChecking(true);
    const cliente = await queryClient.fetchQuery(clienteQuery(clienteId)).catch(() => null);
    const saldo_devedor = Math.max(0, (cliente?.saldo_devedor ?? 0) - settledCentavos / 100);
    const isSold = await verificarLimite({
      temPrazo: true,
      cliente: cliente && { ...cliente, saldo_devedor },
      valorVendaReais: centavos / 100,
      onProceed: sell,
    });
    setChecking(false);
    return isSold;
  }

  return { sellWithinLimit, isChecking, limitDialog: <CreditLimitDialog {...modalProps} /> };
}
