import { toast } from '../../shell/ui/toast.ts';
import { useUndoneScans } from '../register/ignored-scans.ts';
import { focusedControl, focusFirst } from './payment-controls.ts';
import type { Payment } from './use-payment.ts';

/** A scan leaves the payment as it was. Its article isn't rung up: the total that is being paid must not move. */
export function usePaymentScans(payment: Payment): (event: KeyboardEvent) => boolean {
  return useUndoneScans(() => {
    const focused = focusedControl();
    return () => {
      if (!payment.isBusy) payment.restore();
      if (focused) focusFirst(focused);
      toast.error('Código não lançado', 'Leia o código de novo depois de sair do pagamento.');
    };
  });
}
