import { Minus, Plus } from 'lucide-react';
import { IconButton } from '../../shell/ui/icon-button.tsx';

interface QuantityStepperProps {
  /** Of what is counted. */
  name: string;
  count: number;
  onStep: (step: 1 | -1) => void;
}

/** At zero only the "+" stands, in the place where it stays for the next tap. */
export function QuantityStepper({ name, count, onStep }: QuantityStepperProps) {
  return (
    <span className="flex shrink-0 items-center">
      {count > 0 && (
        <IconButton label={`Remover ${name}`} variant="secondary" onClick={() => onStep(-1)}>
          <Minus />
        </IconButton>
      )}
      {/* Always there: a screen reader tells what changes in it, not what it comes with. */}
      <span aria-live="polite" className="text-center text-base font-semibold tabular-nums not-empty:min-w-7">
        {count > 0 && count}
      </span>
      <IconButton label={`Adicionar ${name}`} variant="row-filled" onClick={() => onStep(1)}>
        <Plus />
      </IconButton>
    </span>
  );
}
