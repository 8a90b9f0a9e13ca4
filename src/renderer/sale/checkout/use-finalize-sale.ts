import { useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { toast } from '../../shell/ui/toast.ts';
import { useCreditLimitCheck } from '../authorization/use-credit-limit-check.ts';
import { currentSale, useCurrentSale } from '../current-sale.ts';
import { refreshCustomer } from '../sale-customer.ts';
import { calcPdvTotals } from '../sale-in-progress.ts';
import type { PagamentoVenda } from '../venda-payload-record.ts';
import { saveCurrentSale } from './save-current-sale.ts';

/** From the confirmed payments to the saved sale, by the customer's figures as they are now. */
export function useFinalizeSale(isPaying: boolean, onSold: () => void) {
  const { verificarLimite, modalProps: creditLimit } = useCreditLimitCheck();
  const [isFinalizing, setFinalizing] = useState(false);
  const clienteId = useCurrentSale().cliente?.id;
  const customerRead = useRef(Promise.resolve());

  useEffect(() => {
    if (isPaying) customerRead.current = clienteId ? refreshCustomer(clienteId) : Promise.resolve();
  }, [isPaying, clienteId]);

  async function finalize(payments: PagamentoVenda[]): Promise<boolean> {
    setFinalizing(true);
    await customerRead.current;
    const isSaved = isStoreCreditEnough(payments) && (await saveWithinLimit(payments));
    setFinalizing(false);
    // Another station may have spent the credit meanwhile: the payment shows what is left.
    if (!isSaved && clienteId && payments.some(({ metodo }) => metodo === 'pre_pago')) void refreshCustomer(clienteId);
    // A payment that stood for another frame would take the first digits of the next scan.
    if (isSaved) flushSync(onSold);
    return isSaved;
  }

  function saveWithinLimit(payments: PagamentoVenda[]): Promise<boolean> {
    const { items, desconto, cliente } = currentSale.get();
    return verificarLimite({
      temPrazo: payments.some(({ metodo }) => metodo === 'prazo'),
      cliente,
      valorVendaReais: calcPdvTotals(items, desconto).total,
      onProceed: () => saveCurrentSale(payments),
    });
  }

  return { finalize, isFinalizing, creditLimit };
}

/** A quick cashier confirms before the customer's balance has been read again. */
function isStoreCreditEnough(payments: PagamentoVenda[]): boolean {
  const spent = payments.reduce(
    (sum, { metodo, valor_centavos }) => sum + (metodo === 'pre_pago' ? valor_centavos : 0),
    0,
  );
  if (spent === 0 || spent <= (currentSale.get().cliente?.saldo_credito_centavos ?? 0)) return true;
  toast.error('Erro na Finalização', 'Saldo insuficiente para cobrir o total dessa venda.');
  return false;
}
