import { monthlyDueState } from '../comandas/monthly-due-state.ts';

/** A monthly stay is about to fall due from five days before its day of the month to the end of that month. */
export function stayDueState(checkin: string | null | undefined, now = new Date()): 'vencendo' | null {
  return monthlyDueState(checkin, now) && 'vencendo';
}
