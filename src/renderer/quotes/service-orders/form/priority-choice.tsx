/*
 * Shows the priorities as a row of radio buttons, with one checked at a time. The parent holds the
 * value; the choices and their order come from SERVICE_ORDER_PRIORITIES, and the colours from the
 * table at the end.
 */
import { RadioGroup } from 'radix-ui';
import { classes } from '../../../shell/ui/classes.ts';
import type { OrdemServicoPrioridade } from '../../ordem-servico-record.ts';
import { SERVICE_ORDER_PRIORITIES } from '../service-order-status.ts';

interface PriorityChoiceProps {
  value: OrdemServicoPrioridade;
  onValueChange: (prioridade: OrdemServicoPrioridade) => void;
}

/**
 * Radix reports a plain string. The cast back to a priority holds because the items take their
 * values from SERVICE_ORDER_PRIORITIES, so a value from elsewhere must not be added as an item.
 */
export function PriorityChoice({ value, onValueChange }: PriorityChoiceProps) {
  return (
    <section>
      <h2 className="mb-1.5 font-medium">Prioridade</h2>
      <RadioGroup.Root
        aria-label="Prioridade"
        value={value}
        onValueChange={(prioridade) => onValueChange(prioridade as OrdemServicoPrioridade)}
        className="grid grid-cols-4 gap-2"
      >
        {SERVICE_ORDER_PRIORITIES.map(({ value: prioridade, label }) => (
          <RadioGroup.Item
            key={prioridade}
            value={prioridade}
            className={classes(
              'h-10 rounded-control border border-line-strong text-sm font-medium hover:bg-sunken aria-checked:border-current max-md:h-12',
              SERVICE_ORDER_PRIORITY_COLORS[prioridade],
            )}
          >
            {label}
          </RadioGroup.Item>
        ))}
      </RadioGroup.Root>
    </section>
  );
}

/**
 * The text colour of a checked choice also colours its border, through
 * aria-checked:border-current. As a Record over the priorities, it won't compile while one of them
 * has no colours.
 */
const SERVICE_ORDER_PRIORITY_COLORS: Record<OrdemServicoPrioridade, string> = {
  baixa: 'text-ink-muted aria-checked:bg-sunken aria-checked:text-ink',
  media: 'text-accent-ink aria-checked:bg-accent-soft',
  alta: 'text-warning-ink aria-checked:bg-warning-soft',
  urgente: 'text-danger-ink aria-checked:bg-danger-soft aria-checked:font-semibold',
};
