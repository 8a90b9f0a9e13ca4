import { formatCurrency } from '../../../data/money.ts';

/** The sum of a dialog's list, in its footer. */
export function FooterTotal({ label, reais }: { label: string; reais: number }) {
  return (
    <p className="flex items-baseline justify-between gap-3 text-ink-muted">
      {label}
      <output aria-label={label} className="money text-xl font-semibold text-ink">
        {formatCurrency(reais)}
      </output>
    </p>
  );
}
