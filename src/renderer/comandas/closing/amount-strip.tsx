import { formatCentavos } from '../../data/money.ts';
import { classes } from '../../shell/ui/classes.ts';
import { softTone, type Tone } from '../../shell/ui/tone.ts';

interface AmountStripProps {
  tone: Tone;
  label: string;
  centavos?: number;
  /** For the change, which is read from across the counter. */
  isLarge?: boolean;
}

/** How a payment stands: the change, what is missing, what is covered. */
export function AmountStrip({ tone, label, centavos, isLarge }: AmountStripProps) {
  return (
    <p
      role="status"
      className={classes(
        'flex items-center justify-between gap-3 self-end rounded-card px-4 font-medium',
        isLarge ? 'h-15 text-base' : 'min-h-10',
        softTone[tone],
      )}
    >
      {label}{' '}
      {centavos !== undefined && (
        <span className={classes('money font-semibold', isLarge ? 'text-3xl' : 'text-base')}>
          {formatCentavos(centavos)}
        </span>
      )}
    </p>
  );
}
