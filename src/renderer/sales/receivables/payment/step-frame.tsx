import { ArrowLeft } from 'lucide-react';
import { Button } from '../../../shell/ui/button.tsx';

export type Step = 1 | 2 | 3;

export function StepStrip({ step }: { step: Step }) {
  return (
    <ol className="grid grid-cols-3 gap-2">
      {['Selecionar vendas', 'Forma de pagamento', 'Confirmar'].map((name, index) => (
        <li
          key={name}
          aria-current={index + 1 === step ? 'step' : undefined}
          className="rounded-control bg-canvas px-3 py-1.5 text-ink-muted transition-colors aria-[current]:bg-accent aria-[current]:text-white"
        >
          <p className="text-2xs">Passo {index + 1}</p>
          <p className="font-medium max-sm:text-xs">{name}</p>
        </li>
      ))}
    </ol>
  );
}

export function StepHeading({ onBack, children }: { onBack: () => void; children: string }) {
  return (
    <div className="-mt-2 -ml-2 mb-3 flex items-center gap-2">
      <Button variant="quiet" className="px-2" icon={<ArrowLeft />} onClick={onBack}>
        Voltar
      </Button>
      <h3 ref={takeFocus} tabIndex={-1} className="text-base font-semibold outline-none">
        {children}
      </h3>
    </div>
  );
}

/** The button that led here is disabled or gone; from the heading, Tab goes on into the step. */
function takeFocus(heading: HTMLElement | null) {
  heading?.focus();
}
