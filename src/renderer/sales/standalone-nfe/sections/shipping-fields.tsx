/*
 * Edits who pays the freight, the volumes and weights, and optionally the carrier of a note. The
 * values live in the form that is passed in; the only local state is whether the carrier row is
 * open, either because the form began with a carrier or because the button was pressed.
 */
import { useState } from 'react';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { PillFilter } from '../../../shell/ui/pill-filter.tsx';
import type { NoteForm } from '../note-form.ts';

export function ShippingFields({ form }: { form: FormFields<NoteForm> }) {
  // Also decides the focus: the carrier's name takes it after the button is pressed, but not when
  // the row was open from the start.
  const [asksCarrier, setAsksCarrier] = useState(false);
  // Without a setter this keeps the answer of the first render. Read anew each time, it would
  // close the row as soon as the last letter of an existing carrier's name was deleted.
  const [hadCarrier] = useState(Boolean(form.values.carrierName));
  return (
    <div className="space-y-4">
      <div>
        <p className="mb-1.5 font-medium">Quem paga o frete?</p>
        <PillFilter label="Quem paga o frete?" choices={freightPayers} {...form.field('modFrete')} />
      </div>
      <div className="grid grid-cols-2 gap-x-3 gap-y-4 sm:grid-cols-4">
        <Field label="Volumes">
          <TextField inputMode="numeric" {...form.text('volumes')} />
        </Field>
        <Field label="Espécie">
          <TextField {...form.text('especie')} />
        </Field>
        <Field label="Peso bruto (kg)">
          <TextField inputMode="decimal" placeholder="0,000" {...form.text('pesoBruto')} />
        </Field>
        <Field label="Peso líquido (kg)">
          <TextField inputMode="decimal" placeholder="0,000" {...form.text('pesoLiquido')} />
        </Field>
      </div>
      {asksCarrier || hadCarrier ? (
        <div className="grid grid-cols-6 gap-x-3 gap-y-4">
          <Field label="Transportadora" className="col-span-6 sm:col-span-3">
            <TextField autoFocus={asksCarrier} {...form.text('carrierName')} />
          </Field>
          <Field label="CNPJ" className="col-span-4 sm:col-span-2">
            <TextField inputMode="numeric" isTypedAnew={false} {...form.text('carrierDocument')} />
          </Field>
          <Field label="UF" className="col-span-2 sm:col-span-1">
            <TextField maxLength={2} {...form.text('carrierUf', (typed) => typed.toUpperCase())} />
          </Field>
        </div>
      ) : (
        <button
          type="button"
          className="text-left font-medium text-accent hover:underline"
          onClick={() => setAsksCarrier(true)}
        >
          Informar transportadora (opcional — Correios fica em branco)
        </button>
      )}
    </div>
  );
}

/**
 * `as const` keeps each value a literal type, '1', '0' or '9', instead of a plain string.
 */
const freightPayers = [
  { value: '1', label: 'Quem recebe' },
  { value: '0', label: 'Eu (remetente)' },
  { value: '9', label: 'Sem frete' },
] as const;
