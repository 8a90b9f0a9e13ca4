import { formatCentavos } from '../../../data/money.ts';
import { classes } from '../../../shell/ui/classes.ts';

interface OrderSumProps {
  label: string;
  /** What is taken off is negative. */
  centavos: number;
  className?: string;
}

export function OrderSum({ label, centavos, className }: OrderSumProps) {
  return (
    <p className={classes('flex items-baseline justify-between gap-3', className)}>
      {label} <span className="money font-medium">{formatCentavos(centavos)}</span>
    </p>
  );
}
