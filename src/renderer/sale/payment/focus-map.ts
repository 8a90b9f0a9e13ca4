import { INSTALLMENT_COUNTS } from './installments.ts';
import { QUICK_PERCENTAGES } from './percent-discount.ts';

/** The notes that a customer hands over, in reais. "Exato" follows them as the eighth button. */
export const QUICK_VALUES = [2, 5, 10, 20, 50, 100, 200];

export type Control =
  | 'received'
  | 'exact'
  | 'change-customer'
  | 'pick-customer'
  | 'no'
  | 'yes'
  | 'due-date'
  | 'discount'
  | 'type-value'
  | 'type-percent'
  | 'discount-field'
  | 'discount-close'
  | 'finish'
  | 'chosen-method'
  | 'line-amount'
  | 'add-method'
  | `${'quick' | 'count' | 'percent'}-${number}`;

/** Where a key leads from a control. The first of these that is on the screen takes the focus. */
export function focusTargets(from: Control, key: string): Control[] {
  return moves[from]?.[key] ?? [];
}

/** An arrow in a grid of methods: sideways it wraps around, up and down it stops at the ends. */
export function gridMove(index: number, key: string, count: number, columns: number): number | null {
  const targets: Record<string, number> = {
    ArrowRight: (index + 1) % count,
    ArrowLeft: (index + count - 1) % count,
    ArrowDown: Math.min(index + columns, count - 1),
    ArrowUp: Math.max(index - columns, 0),
  };
  return targets[key] ?? null;
}

type Moves = Record<string, Control[]>;

const QUICK_COLUMNS = 4;

const customer: Control[] = ['change-customer', 'pick-customer'];
const onward: Control[] = ['discount', 'finish'];
const lastCount: Control = `count-${INSTALLMENT_COUNTS.length - 1}`;
const lastPercent: Control = `percent-${QUICK_PERCENTAGES.length - 1}`;

const moves: Partial<Record<Control, Moves>> = {
  received: { Enter: ['quick-0'], ArrowDown: ['quick-0'] },
  ...row('quick', QUICK_VALUES, (index) => ({
    ArrowRight: [`quick-${index + 1}`, 'exact'],
    ArrowLeft: [`quick-${index - 1}`, 'received'],
    ArrowDown: [`quick-${index + QUICK_COLUMNS}`, 'exact'],
    ArrowUp: [`quick-${index - QUICK_COLUMNS}`, 'received'],
  })),
  exact: { ArrowUp: ['quick-3'], ArrowLeft: ['quick-6'], ...forward(['discount']) },

  'change-customer': forward(['due-date', ...onward]),
  'pick-customer': { ...back(['discount', 'line-amount']), ...forward(['finish']) },
  'line-amount': { ArrowDown: ['pick-customer', 'no'] },

  no: { ...sideways(['yes']), ArrowUp: ['line-amount', ...customer], ArrowDown: ['due-date', ...onward] },
  yes: { ...sideways(['no']), ArrowUp: ['line-amount', ...customer], ArrowDown: ['count-0', 'due-date', ...onward] },
  ...row('count', INSTALLMENT_COUNTS, (index) => ({
    ArrowRight: [`count-${index + 1}`],
    ArrowLeft: [`count-${index - 1}`, 'yes'],
    ArrowUp: ['yes'],
    ArrowDown: ['due-date', ...onward],
  })),
  'due-date': { ArrowUp: [lastCount, 'no'], ArrowDown: onward, Enter: onward },

  discount: { ArrowUp: ['due-date', ...customer, 'exact', lastCount, 'no'], ...forward(['pick-customer', 'finish']) },
  'type-value': { ArrowRight: ['type-percent'], ArrowDown: ['percent-0', 'discount-field'] },
  'type-percent': { ArrowLeft: ['type-value'], ArrowDown: ['percent-0'] },
  ...row('percent', QUICK_PERCENTAGES, (index) => ({
    ArrowRight: [`percent-${index + 1}`, 'percent-0'],
    ArrowLeft: [`percent-${index - 1}`, lastPercent],
    ArrowUp: ['type-percent'],
    ArrowDown: ['discount-field'],
  })),
  'discount-field': { ArrowUp: [lastPercent, 'type-value'], ArrowRight: ['discount-close'] },
  'discount-close': { ArrowUp: [lastPercent, 'type-value'], ArrowLeft: ['discount-field'] },

  finish: back([...customer, 'discount']),
};

function row(name: string, options: number[], movesAt: (index: number) => Moves) {
  return Object.fromEntries(options.map((_, index) => [`${name}-${index}`, movesAt(index)]));
}

function forward(targets: Control[]): Moves {
  return { ArrowDown: targets, ArrowRight: targets };
}

function back(targets: Control[]): Moves {
  return { ArrowUp: targets, ArrowLeft: targets };
}

function sideways(targets: Control[]): Moves {
  return { ArrowLeft: targets, ArrowRight: targets };
}
