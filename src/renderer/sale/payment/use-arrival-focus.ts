import { useEffect } from 'react';
import { isTouchScreen } from '../../shell/ui/touch-screen.ts';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import type { Control } from './focus-map.ts';
import { focusFirst } from './payment-controls.ts';
import type { Payment, PaymentPlace } from './use-payment.ts';

/** Puts the focus where the work goes on, before the next key arrives; also when the dialog gets the keys back. */
export function useArrivalFocus({ place, code, customer, mixed }: Payment, hasKeys: boolean): void {
  const isPhone = useMobileViewport();
  useEffect(() => {
    // On a till's touch screen the field would bring up a keyboard over the quick values, the total and the change.
    const isCashByTouch = place === 'single' && code === 'dinheiro' && isTouchScreen() && !isPhone;
    if (hasKeys && !isCashByTouch) focusFirst(...arrivals[place]);
  }, [place, hasKeys, code, customer?.id, mixed.payment.lines.length]);
}

const arrivals: Record<PaymentPlace, Control[]> = {
  method: [],
  single: ['received', 'discount-field', 'change-customer', 'pick-customer', 'discount', 'finish'],
  'choose-method': ['chosen-method'],
  'enter-amount': ['line-amount'],
  list: ['finish', 'add-method'],
};
