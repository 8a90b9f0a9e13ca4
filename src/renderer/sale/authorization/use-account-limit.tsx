import { useRef, useState } from 'react';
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
  /** What was let past the limit: its next try, after a lost answer, would find the sale itself among the customer's debts. */
  const allowed = useRef<Pick<AccountSale, 'clienteId' | 'centavos'>>(null);

  /** Answers what `sell` answers, or false when the cashier gives up. */
  async function sellWithinLimit(
    { clienteId, centavos, settledCentavos = 0 }: AccountSale,
    sell: () => Promise<boolean>,
  ): Promise<boolean> {
    if (allowed.current?.clienteId === clienteId && allowed.current.centavos === centavos) return sell();

    setChecking(true);
    const cliente = await queryClient.fetchQuery(clienteQuery(clienteId)).catch(() => null);
    const saldo_devedor = Math.max(0, (cliente?.saldo_devedor ?? 0) - settledCentavos / 100);
    const isSold = await verificarLimite({
      temPrazo: true,
      cliente: cliente && { ...cliente, saldo_devedor },
      valorVendaReais: centavos / 100,
      onProceed() {
        allowed.current = { clienteId, centavos };
        return sell();
      },
    });
    setChecking(false);
    return isSold;
  }

  return { sellWithinLimit, isChecking, limitDialog: <CreditLimitDialog {...modalProps} /> };
}
