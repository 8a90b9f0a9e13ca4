/*
 * Folds the vehicle's model, colour and plate into a card whose heading sums them up. The values
 * and their changes go through the form that is passed in; only open or closed is kept here.
 */
import { ChevronDown } from 'lucide-react';
import { useId, useState } from 'react';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Card } from '../../../shell/ui/card.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import type { ServiceOrderDraft } from './service-order-draft.ts';

/** Open at first where there is a vehicle. */
export function VehicleSection({ form: { values, text } }: { form: FormFields<ServiceOrderDraft> }) {
  // Ties the button to the panel it opens, for aria-controls.
  const id = useId();
  // Empty parts are left out along with their separator: 'Tucano', '' and 'ABC-1234' give 'Tucano
  // · ABC-1234'.
  const summary = [values.veiculo_nome, values.veiculo_cor, values.veiculo_placa].filter(Boolean).join(' · ');
  // The summary counts on the first render only. Typing or emptying a field later doesn't open or
  // close the section.
  const [isOpen, setOpen] = useState(summary !== '');
  // A closed panel is hidden but stays mounted, so its fields and values remain part of the form.
  // The plate is put in capitals as it is typed, 'abc-1234' becoming 'ABC-1234', which just fits
  // the limit of 8 characters.
  return (
    <Card className="p-0">
      <button
        type="button"
        aria-expanded={isOpen}
        aria-controls={id}
        className="flex min-h-12 w-full items-center gap-2 rounded-card px-5 text-left max-md:px-4"
        onClick={() => setOpen(!isOpen)}
      >
        <span className="font-medium">
          Dados do veículo <span className="font-normal text-ink-muted">(opcional)</span>
        </span>
        <span className="min-w-0 flex-1 truncate text-right text-ink-muted">{summary}</span>
        <ChevronDown className={classes('size-4 shrink-0 text-ink-muted', isOpen && 'rotate-180')} />
      </button>
      <div id={id} hidden={!isOpen} className="px-5 pb-5 max-md:px-4 max-md:pb-4">
        <div className="grid grid-cols-2 gap-4 md:grid-cols-[2fr_1fr_1fr]">
          <Field label="Modelo" className="max-md:col-span-2">
            <TextField placeholder="Ex: Honda Civic" {...text('veiculo_nome')} />
          </Field>
          <Field label="Cor">
            <TextField placeholder="Ex: Prata" {...text('veiculo_cor')} />
          </Field>
          <Field label="Placa">
            <TextField
              maxLength={8}
              placeholder="ABC-1234"
              {...text('veiculo_placa', (typed) => typed.toUpperCase())}
            />
          </Field>
        </div>
      </div>
    </Card>
  );
}
