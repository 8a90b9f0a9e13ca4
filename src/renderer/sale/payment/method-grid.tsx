import { useEffect, useRef } from 'react';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { PaymentMethodIcon } from '../../shell/payment-method-icon.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { control, focusFirst } from './payment-controls.ts';

interface MethodGridProps {
  methods: FormaPagamento[];
  chosen: FormaPagamento | undefined;
  onChoose: (code: string) => void;
}

/** One stop for Tab: the arrows move the choice, and the focus goes along. */
export function MethodGrid({ methods, chosen, onChoose }: MethodGridProps) {
  const grid = useRef<HTMLDivElement>(null);
  const chosenCode = chosen?.codigo;
  useEffect(() => {
    if (chosenCode && grid.current?.contains(document.activeElement)) focusFirst('chosen-method');
  }, [chosenCode]);

  return (
    <div ref={grid} className="grid grid-cols-2 content-start gap-2 md:grid-cols-3">
      {methods.map(({ id, codigo, nome, icon_classe }, index) => {
        const isChosen = codigo === chosenCode;
        return (
          <button
            key={id}
            type="button"
            {...(isChosen && control('chosen-method'))}
            aria-pressed={isChosen}
            tabIndex={isChosen || !chosen ? 0 : -1}
            onClick={() => onChoose(codigo)}
            className={classes(
              'flex min-h-16 items-center gap-2 rounded-card border px-3 py-2 text-left font-medium transition-colors md:gap-3 md:text-base [&>svg]:shrink-0',
              isChosen
                ? 'border-accent bg-accent-soft text-accent-ink ring-1 ring-accent'
                : 'border-line-strong hover:bg-sunken [&>svg]:text-ink-muted',
            )}
          >
            <span
              className={classes(
                // Phones have no keys to press, and need the room for the name.
                'money flex size-6 shrink-0 items-center justify-center rounded-badge text-xs font-semibold max-sm:hidden',
                isChosen ? 'bg-accent text-white' : 'bg-sunken text-ink-muted',
              )}
            >
              {index + 1}
            </span>
            <PaymentMethodIcon iconClass={icon_classe} />
            <span className="min-w-0 leading-5 hyphens-auto wrap-anywhere">{nome}</span>
          </button>
        );
      })}
    </div>
  );
}
