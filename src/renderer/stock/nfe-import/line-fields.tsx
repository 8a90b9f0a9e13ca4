/*
 * Lets the user override the price, margin and registry choice of a line. The fields show the
 * value they are given and report edits through a callback; the caller works out what applies
 * without an entry. They keep only passing state of their own: the text being typed and a count of
 * emptyings. An undefined figure or an empty id takes the line's own entry back, so the computed
 * or stored one shows again.
 */
import { Pencil, Plus, X } from 'lucide-react';
import { useLayoutEffect, useRef, useState } from 'react';
import { toCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal, parseCommaDecimalText } from '../../data/numbers.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { RegistryChoices } from './use-line-registry.ts';

interface FigureFieldProps {
  /** What was typed, or else what applies without it. */
  value: number | null;
  /** Undefined takes back what was typed. */
  onType: (typed: number | undefined) => void;
}

export function PriceField({ value, onType }: FigureFieldProps) {
  const input = useRef<HTMLInputElement>(null);
  // A count and not a flag, so that emptying the field twice in a row runs the effect both times.
  const [timesEmptied, setTimesEmptied] = useState(0);

  // An emptied field shows the computed price again. Unless that is selected, the next digits would be added to it.
  useLayoutEffect(() => {
    if (timesEmptied > 0) input.current?.select();
  }, [timesEmptied]);

  function type(centavos: number | null) {
    // The form counts in reais and MoneyField in centavos: 1250 goes out as 12.5. Zero is treated
    // like an emptied field, so a price of 0 can't be typed.
    onType(centavos ? centavos / 100 : undefined);
    if (!centavos) setTimesEmptied(timesEmptied + 1);
  }

  return (
    <Field label="Preço:">
      <MoneyField ref={input} value={value === null ? null : toCentavos(value)} onValueChange={type} />
    </Field>
  );
}

/**
 * Rounds for display only: 33.3333 shows as 33.33, but a typed margin goes out as it was parsed.
 */
export function MarginField({ label, value, onType }: FigureFieldProps & { label: string }) {
  return (
    <Field label={label}>
      <DecimalField unit="%" value={value === null ? null : Number(value.toFixed(2))} onType={onType} />
    </Field>
  );
}

/** A text field: it takes a decimal comma, and the mouse wheel that scrolls the cards can't turn it. */
export function DecimalField({ unit, value, onType }: FigureFieldProps & { unit: string }) {
  // The raw text while the user types, null otherwise. Without it "12," would be replaced by the
  // formatted number before its decimals came.
  const [typed, setTyped] = useState<string | null>(null);

  function type(text: string) {
    if (!/^\d*[.,]?\d*$/.test(text)) return;
    setTyped(text);
    // Empty text or a lone comma on the way to ",5" reports undefined. The field still shows that
    // text until blur, since only null falls back to `value`.
    onType(/\d/.test(text) ? parseCommaDecimalText(text) : undefined);
  }

  return (
    <TextField
      inputMode="decimal"
      className="pr-8 text-right"
      action={<span className="pr-2 text-ink-faint">{unit}</span>}
      value={typed ?? (value === null ? '' : formatTrimmedDecimal(value))}
      onChange={({ target }) => type(target.value)}
      onBlur={() => setTyped(null)}
    />
  );
}

interface RegistryFieldProps {
  choices: RegistryChoices;
  /** The line's own choice. */
  value: string;
  /** That of the registered product, which applies without one. */
  stored?: string | null;
  required?: boolean;
  onValueChange: (id: string) => void;
}

export function RegistryField({ choices, value, stored, required, onValueChange }: RegistryFieldProps) {
  const { texts, options, openForm } = choices;
  // An undefined `stored` switches the badge off, while null is compared: a line with a choice
  // differs from a product without one.
  const differs = Boolean(value) && stored !== undefined && value !== stored;
  const isListed = options.some((option) => option.value === value);
  return (
    <Field
      required={required}
      label={
        <>
          {texts.label}
          {differs && (
            <Badge tone="warning" className="-my-1 ml-2 h-5">
              Diferente
            </Badge>
          )}
        </>
      }
    >
      <div className="flex gap-2">
        <Select
          options={options}
          value={value || stored || null}
          placeholder={choices.isLoading ? 'Carregando...' : texts.placeholder}
          emptyText={texts.empty}
          onOpen={choices.reload}
          onValueChange={onValueChange}
          actions={
            value ? (
              <>
                <IconButton size="sm" label="Editar" disabled={!isListed} onClick={() => openForm(value)}>
                  <Pencil />
                </IconButton>
                <IconButton size="sm" label="Remover" onClick={() => onValueChange('')}>
                  <X />
                </IconButton>
              </>
            ) : null
          }
        />
        <IconButton variant="secondary" label={texts.create} onClick={() => openForm()}>
          <Plus />
        </IconButton>
      </div>
    </Field>
  );
}
