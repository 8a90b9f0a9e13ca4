import { RadioGroup } from 'radix-ui';
import type { ComponentProps } from 'react';
import { ReprintModelChooser } from '../../details/reprint-model-chooser.tsx';

export type DetailLevel = (typeof levels)[number]['value'];

export interface CashSummaryModelChooserProps
  extends Omit<ComponentProps<typeof ReprintModelChooser>, 'description' | 'children'> {
  level: DetailLevel;
  onLevelChange: (level: DetailLevel) => void;
}

/** Asks where a shift's summary goes, and whether with the products sold. */
export function CashSummaryModelChooser({ level, onLevelChange, ...chooser }: CashSummaryModelChooserProps) {
  return (
    <ReprintModelChooser {...chooser} description="Escolha como deseja gerar o fechamento.">
      <p className="font-medium">Nível de detalhe</p>
      <RadioGroup.Root
        aria-label="Nível de detalhe"
        orientation="horizontal"
        value={level}
        onValueChange={onLevelChange}
        className="mb-4 grid grid-cols-2 rounded-control bg-sunken p-0.5"
      >
        {levels.map(({ value, name, hint }) => (
          <RadioGroup.Item
            key={value}
            value={value}
            className="rounded-badge px-2 py-2 text-ink-muted hover:text-ink aria-checked:bg-surface aria-checked:text-accent aria-checked:shadow-card"
          >
            <span className="block font-medium">{name}</span>
            <span className="block text-xs text-ink-muted">{hint}</span>
          </RadioGroup.Item>
        ))}
      </RadioGroup.Root>
    </ReprintModelChooser>
  );
}

const levels = [
  { value: 'detalhada', name: 'Detalhada', hint: 'Com lista de produtos vendidos' },
  { value: 'simples', name: 'Simples', hint: 'Sem produtos — economiza papel' },
] as const;
