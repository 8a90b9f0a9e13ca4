import { Percent, X } from 'lucide-react';
import { type MouseEvent, useId } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { Button } from '../../shell/ui/button.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { viewPartClasses, viewSwitchClasses } from '../../shell/ui/view-switch-classes.ts';
import { control, focusFirst } from './payment-controls.ts';
import { OptionButton } from './payment-pieces.tsx';
import { percentageOf, QUICK_PERCENTAGES } from './percent-discount.ts';
import type { DiscountEditorState, DiscountType } from './use-discount-editor.ts';

interface DiscountProps {
  discount: DiscountEditorState;
}

/** Beside a single method. */
export function DiscountBlock({ discount }: DiscountProps) {
  const fieldId = useId();
  const { centavos, type, percentage } = discount;
  if (!discount.isOpen) {
    return (
      <div className="flex flex-col gap-2">
        {centavos > 0 && <p className="money font-medium">Desconto aplicado: {formatCentavos(centavos)}</p>}
        <Button {...control('discount')} icon={<Percent />} onClick={discount.open}>
          {centavos > 0 ? 'Editar desconto' : 'Aplicar desconto'}
        </Button>
      </div>
    );
  }
  return (
    <div className="flex flex-col gap-1.5">
      <TypeSwitch label="Tipo de desconto" discount={discount} />
      <QuickPercentages discount={discount} />
      <div className="-mr-2.5 flex items-center">
        <label htmlFor={fieldId} className="mr-2 font-medium">
          Desconto
        </label>
        <DiscountField id={fieldId} discount={discount} />
      </div>
      {centavos > 0 && (
        <p className="money text-xs text-ink-muted">
          ≈ {type === 'percent' ? `${(percentageOf(percentage) || 0).toFixed(2)}%` : formatCentavos(centavos)} de
          desconto
        </p>
      )}
    </div>
  );
}

/** Above the lines of a mixed payment. */
export function DiscountStrip({ discount, totalCentavos }: DiscountProps & { totalCentavos: number }) {
  const { centavos } = discount;
  if (!discount.isOffered) return null;
  return (
    <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2 rounded-card bg-canvas py-2 pr-2 pl-4">
      {discount.isOpen ? (
        <>
          <TypeSwitch label="Tipo" discount={discount} />
          <QuickPercentages discount={discount} />
          <div className="flex items-center gap-1 max-sm:w-full sm:w-52">
            <DiscountField discount={discount} />
          </div>
        </>
      ) : (
        <>
          <p className="min-w-0 flex-1">
            {centavos > 0 && `Desconto: ${formatCentavos(centavos)} · `}
            <span className="money text-base font-semibold">Total: {formatCentavos(totalCentavos)}</span>
          </p>
          <Button {...control('discount')} icon={<Percent />} onClick={discount.open}>
            {centavos > 0 ? 'Editar' : 'Desconto'}
          </Button>
        </>
      )}
    </div>
  );
}

function TypeSwitch({ label, discount }: DiscountProps & { label: string }) {
  const toggle = (type: DiscountType) => ({
    ...control(`type-${type}`),
    'aria-pressed': discount.type === type,
    className: viewPartClasses(discount.type === type, false),
    onClick(event: MouseEvent) {
      discount.chooseType(type);
      // Who clicked types next, and on this button a digit would choose another method.
      if (event.detail > 0) focusFirst('discount-field');
    },
  });
  return (
    <div className="flex items-center justify-between gap-2">
      <p className="font-medium">{label}</p>
      <div className={viewSwitchClasses}>
        <button type="button" {...toggle('value')}>
          R$
        </button>
        <button type="button" {...toggle('percent')}>
          %
        </button>
      </div>
    </div>
  );
}

function QuickPercentages({ discount }: DiscountProps) {
  if (discount.type !== 'percent') return null;
  return (
    <div className="flex grow gap-1.5">
      {QUICK_PERCENTAGES.map(String).map((percentage, index) => (
        <OptionButton
          key={percentage}
          {...control(`percent-${index}`)}
          className="min-w-11 flex-1"
          aria-pressed={discount.percentage === percentage}
          onClick={() => discount.typePercentage(percentage)}
        >
          {percentage}%
        </OptionButton>
      ))}
    </div>
  );
}

function DiscountField({ id, discount }: DiscountProps & { id?: string }) {
  const field = { ...control('discount-field'), id, 'aria-label': 'Desconto' };
  return (
    <>
      {discount.type === 'value' ? (
        <MoneyField {...field} value={discount.typedCentavos} onValueChange={discount.typeAmount} />
      ) : (
        <TextField
          {...field}
          inputMode="decimal"
          placeholder="0%"
          className="text-right"
          value={discount.percentage}
          onChange={(event) => discount.typePercentage(event.target.value)}
        />
      )}
      <IconButton {...control('discount-close')} label="Remover desconto" onClick={discount.discard}>
        <X />
      </IconButton>
    </>
  );
}
