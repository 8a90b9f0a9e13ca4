import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';

interface SummaryRowProps {
  rotulo: ReactNode;
  valor: ReactNode;
  /** An amount in the customer's favour. */
  positivo?: boolean;
}

export function SummaryRow({ rotulo, valor, positivo = false }: SummaryRowProps) {
  return (
    <div className="flex items-baseline justify-between gap-4 py-1 text-sm">
      <span className="min-w-0 text-ink-muted">{rotulo}</span>
      <span className={classes('money text-right', positivo && 'font-medium text-success-ink')}>{valor}</span>
    </div>
  );
}
