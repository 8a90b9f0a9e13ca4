import { Percent } from 'lucide-react';
import { type KeyboardEvent, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { formatCentavos, roundCentavos, toCentavos } from '../../data/money.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { percentageOf, typedPercentage } from '../payment/percent-discount.ts';
import { baseCentavos, withDiscount } from './line-changes.ts';
import { LineDialog, type LineEditProps } from './line-dialog.tsx';

export function ItemDiscountDialog({ item, onChange, onClose }: LineEditProps) {
  const [mode, setMode] = useState<Mode>('value');
  const [centavos, setCentavos] = useState(toCentavos(item.discount) || null);
  /** As typed: "7,5". */
  const [percentage, setPercentage] = useState('');
  const field = useRef<HTMLInputElement>(null);
  const quickButtons = useRef<HTMLDivElement>(null);

  const base = baseCentavos(item);
  const shareOfBase = (percent: number) => roundCentavos((base * percent) / 100);
  const discount = mode === 'percent' ? shareOfBase(percentageOf(percentage) || 0) : (centavos ?? 0);
  const give = (centavos: number) => onChange((line) => withDiscount(line, centavos));

  function switchMode(next: Mode) {
    flushSync(() => {
      setMode(next);
      setCentavos(null);
      setPercentage('');
    });
    field.current?.focus();
  }

  function leaveField(event: KeyboardEvent) {
    if (event.key === 'ArrowUp') moveFocus(event, quickButtons.current?.firstElementChild);
  }

  function leaveQuickButton(event: KeyboardEvent) {
    if (event.key === 'ArrowRight') moveFocus(event, event.currentTarget.nextElementSibling);
    if (event.key === 'ArrowLeft') moveFocus(event, event.currentTarget.previousElementSibling);
    if (event.key === 'ArrowDown') moveFocus(event, field.current);
  }

  const fieldProps = { ref: field, size: 'lg', onKeyDown: leaveField } as const;
  return (
    <LineDialog
      item={item}
      onClose={onClose}
      icon={<Percent />}
      title="Desconto no Item"
      field={field}
      apply={{ label: 'Aplicar', run: () => give(discount), disabled: discount <= 0 }}
      undo={item.discount > 0 && { label: 'Remover', run: () => give(0) }}
    >
      <div className="flex items-center justify-between">
        <p className="text-base text-ink-muted">
          Base: <span className="money font-semibold text-ink">{formatCentavos(base)}</span>
        </p>
        <ViewSwitch label="Tipo de desconto" choices={modes} value={mode} onValueChange={switchMode} />
      </div>
      <fieldset>
        <legend className="mb-1.5 font-medium">Atalho rápido</legend>
        <div ref={quickButtons} className="grid grid-cols-4 gap-2">
          {QUICK_PERCENTS.map((percent) => (
            <Button
              key={percent}
              onKeyDown={leaveQuickButton}
              onClick={() => (mode === 'percent' ? setPercentage(String(percent)) : setCentavos(shareOfBase(percent)))}
            >
              {percent}%
            </Button>
          ))}
        </div>
      </fieldset>
      {mode === 'value' ? (
        <Field label="Valor em reais (R$)">
          <MoneyField {...fieldProps} value={centavos} onValueChange={setCentavos} />
        </Field>
      ) : (
        <Field label="Percentual (%)">
          <TextField
            {...fieldProps}
            inputMode="decimal"
            placeholder="0"
            className="text-right"
            value={percentage}
            onChange={(event) => setPercentage(upToWhole(typedPercentage(event.target.value)))}
          />
        </Field>
      )}
      <output className="money block h-6 text-right text-base text-ink-muted">
        {discount > 0 && (
          <>
            {mode === 'percent' && `≈ ${formatCentavos(discount)} · `}
            Total: <span className="font-semibold text-ink">{formatCentavos(Math.max(0, base - discount))}</span>
          </>
        )}
      </output>
    </LineDialog>
  );
}

const modes = [
  { value: 'value', label: 'R$' },
  { value: 'percent', label: '%' },
] as const;

type Mode = (typeof modes)[number]['value'];

const QUICK_PERCENTS = [5, 10, 15, 20];

function moveFocus(event: KeyboardEvent, to: Element | null | undefined) {
  event.preventDefault();
  if (to instanceof HTMLElement) to.focus();
}

function upToWhole(percentage: string): string {
  return percentageOf(percentage) > 100 ? '100' : percentage;
}
