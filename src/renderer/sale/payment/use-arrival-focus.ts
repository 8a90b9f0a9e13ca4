import { useEffect } from 'react';
import type { Control } from './focus-map.ts';
import { focusFirst } from './payment-controls.ts';
import type { Payment, PaymentPlace } from './use-payment.ts';

/** Puts the focus where the work goes on, before the next key arrives; also when the dialog gets the keys back. */
export function useArrivalFocus({ place, code, customer, mixed }: Payment, hasKeys: boolean): void {
  useEffect(() => {
    if (hasKeys) focusFirst(...arrivals[place]);
  }, [place, hasKeys, code, customer?.id, mixed.payment.lines.length]);
}

const arrivals: Record<PaymentPlace, Control[]> = {
  method: [],
  single: ['discount-field', 'received', 'change-customer', 'pick-customer', 'discount', 'finish'],
  'choose-method': ['chosen-method'],
  'enter-amount': ['line-amount'],
  list: ['finish', 'add-method'],
};
