import { useRef } from 'react';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { REACTION_MS } from '../../shell/keys/paces.ts';
import { isSameKeyAgain } from '../../shell/keys/presses.ts';
import { isTouchScreen } from '../../shell/ui/touch-screen.ts';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import { type Control, focusTargets, gridMove, QUICK_VALUES } from './focus-map.ts';
import { focusedControl, focusFirst } from './payment-controls.ts';
import { useNextEntry } from './use-next-entry.ts';
import type { Payment } from './use-payment.ts';
import { usePaymentScans } from './use-payment-scans.ts';

const OPENING_PAUSE_MS = 250;

/** Every key of the payment dialog. The answered ref goes on something inside it. */
export function usePaymentKeys(payment: Payment, isResting: boolean) {
  const columns = useMobileViewport() ? 2 : 3;
  const pauseEnd = useRef(performance.now() + OPENING_PAUSE_MS);
  /** When Enter led to the empty amount, or on from it. */
  const enteredAt = useRef(Number.NEGATIVE_INFINITY);
  const next = useNextEntry(payment.isBusy);
  const endsScan = usePaymentScans(payment, next);

  return useDialogKeys((event) => {
    const { key } = event;
    if (event.ctrlKey || event.altKey || event.metaKey) return false;
    const isScanned = endsScan(event);
    // The next customer's first article must not change the payment that is being saved.
    if (payment.isBusy) next.hold(event);
    if (isResting || payment.isBusy) return !['F11', 'F12'].includes(key);
    if (isScanned) return true;

    // The key that opened the dialog must not run on through it. Once another has come between, the cashier means it. What was typed
    // ahead is pressed by a script, and a second press is no part of that.
    const confirms = key === 'Enter' || key === 'F2';
    const isOpening = event.isTrusted && event.timeStamp < pauseEnd.current;
    if (confirms && isOpening && isSameKeyAgain(event)) return true;
    if (event.repeat && (confirms || key === 'Escape')) return true;
    pauseEnd.current = 0;

    // A till with a touch screen may have keys, too. The first of them finds the field focused, as at other tills.
    const isForField = /^\d$/.test(key) || (event.target as Element).matches('[role="dialog"]');
    if (payment.place === 'single' && isTouchScreen() && isForField && !isTyping()) focusFirst('received');
    const focused = focusedControl();
    if (key === 'Enter') {
      // The first Enter has led to the amount, or from it to the first quick value. A second one would go on to the quick values,
      // where digits choose a method, or put the first of them in the amount's place.
      const isSecond = event.timeStamp - enteredAt.current < REACTION_MS;
      if (isSecond && (focused === 'quick-0' || (focused === 'received' && payment.typedReceived === null)))
        return true;
      if (focused === 'received' || payment.place === 'method') enteredAt.current = event.timeStamp;
    }
    const action =
      (focused && controlAction(payment, focused, key)) ??
      methodAction(payment, key, columns) ??
      dialogAction(payment, key) ??
      (focused && focusMove(focused, key));
    action?.();
    return action !== undefined;
  }, 'scans');
}

type Action = (() => void) | undefined;

function controlAction(payment: Payment, focused: Control, key: string): Action {
  const { discount, place } = payment;
  if (focused === 'discount-field' && (key === 'Enter' || key === 'Escape')) return discount.close;
  if (focused === 'discount-close' && key === 'Escape' && place === 'single') return discount.discard;

  if (place === 'enter-amount') {
    if (key === 'Enter' && (focused === 'line-amount' || focused === 'due-date')) return payment.addLine;
    if ((key === 'ArrowLeft' || key === 'ArrowRight') && (focused === 'no' || focused === 'yes')) {
      return () => {
        payment.changePlan({ inInstallments: focused === 'no' });
        focusFirst(...focusTargets(focused, key));
      };
    }
  }

  if (key !== 'Enter') return undefined;
  if (focused === 'exact') return payment.finishExact;
  const reais = QUICK_VALUES.find((_, index) => focused === `quick-${index}`);
  if (reais === undefined) return undefined;
  return () => {
    payment.receive(reais * 100);
    focusFirst(...focusTargets(focused, 'ArrowRight'));
  };
}

/**
 * Digits choose a method wherever they aren't typed into a field, arrows where the methods are shown. Another method than the
 * mixed payment would throw its lines away, and one digit too many must not do that.
 */
function methodAction({ place, methods, method, mixed, chooseMethod }: Payment, key: string, columns: number): Action {
  if (isTyping()) return undefined;
  const grid =
    place === 'choose-method'
      ? { list: mixed.methods, chosen: mixed.method, mark: mixed.markMethod, take: mixed.takeMethod }
      : { list: methods.list, chosen: method, mark: chooseMethod, take: chooseMethod };

  const keepsLines = mixed.payment.lines.length > 0 && place !== 'choose-method';
  const numbered = /^[1-9]$/.test(key) && !keepsLines ? grid.list[Number(key) - 1] : undefined;
  if (numbered) return () => grid.take(numbered.codigo);

  if (!grid.chosen || (place !== 'method' && place !== 'choose-method')) return undefined;
  const index = gridMove(grid.list.indexOf(grid.chosen), key, grid.list.length, columns);
  const neighbour = index === null ? undefined : grid.list[index];
  return neighbour && (() => grid.mark(neighbour.codigo));
}

function dialogAction(payment: Payment, key: string): Action {
  const { place, mixed } = payment;
  if (key === 'Escape') return payment.goBack;
  if (key === 'Enter' && place === 'method' && payment.code) return payment.confirmMethod;
  if (key === 'Enter' && place === 'choose-method') return () => mixed.takeMethod(mixed.line.metodo);
  if (key !== 'F2') return undefined;

  return {
    method: payment.confirmMethod,
    single: payment.lacksCustomer ? payment.pickCustomer : payment.finish,
    'choose-method': () => mixed.goTo('enter-amount'),
    'enter-amount': payment.addLine,
    list: payment.finish,
  }[place];
}

function focusMove(focused: Control, key: string): Action {
  const targets = focusTargets(focused, key);
  return targets.length > 0 ? () => focusFirst(...targets) : undefined;
}

function isTyping(): boolean {
  return document.activeElement?.matches('input, textarea, select') ?? false;
}
