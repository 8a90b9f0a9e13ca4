import { Plus } from 'lucide-react';
import type { FormEvent } from 'react';
import { ServiceTaxCodePicker } from '../../products/services/service-tax-code-picker.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { type ManualLineText, MISSING_CODE } from './manual-line.ts';
import type { ManualLine } from './use-manual-line.ts';

interface ManualLinePanelProps {
  manual: ManualLine;
  typed: ManualLineText;
  onAdded: () => void;
}

export function ManualLinePanel({ manual, typed, onAdded }: ManualLinePanelProps) {
  const { change, errors, needsCode, isComplete } = manual;
  const lacksCode = needsCode && !/^\d{6}$/.test(typed.codigo);

  function add(event: FormEvent) {
    event.preventDefault();
    if (isComplete && manual.settle()) onAdded();
  }

  return (
    <form ref={manual.panel} onSubmit={add} className="space-y-4 rounded-card bg-canvas p-4">
      <h3 className="font-medium">Serviço não cadastrado no sistema</h3>
      <div className="grid grid-cols-2 gap-4 lg:grid-cols-[1fr_7rem_9rem]">
        <Field label="Descrição" error={errors.descricao} className="max-lg:col-span-2">
          <TextField
            ref={focusAtOnce}
            placeholder="Ex: Mão de obra..."
            value={typed.descricao}
            onChange={(event) => change({ descricao: event.target.value })}
          />
        </Field>
        <Field label="Quantidade">
          <TextField
            inputMode="decimal"
            value={typed.quantidade}
            onChange={(event) => change({ quantidade: event.target.value })}
          />
        </Field>
        <Field label="Valor unitário" error={errors.preco}>
          <MoneyField value={typed.preco} onValueChange={(preco) => change({ preco })} />
        </Field>
      </div>
      <div className="flex flex-wrap items-end gap-4">
        <Field
          className="flex-1 basis-72"
          label={
            <>
              Código de Tributação Nacional (NFS-e){' '}
              {needsCode ? (
                <span className="text-danger">*</span>
              ) : (
                <span className="text-xs font-normal text-ink-muted">(opcional)</span>
              )}
            </>
          }
          error={errors.codigo}
          hint={lacksCode && <span className="font-medium text-warning-ink">{MISSING_CODE}</span>}
        >
          <ServiceTaxCodePicker
            value={typed.codigo}
            onChange={(codigo) => change({ codigo })}
            triggerClassName={lacksCode ? 'border-warning bg-warning-soft' : undefined}
          />
        </Field>
        <Button type="submit" icon={<Plus />} disabled={!isComplete} className="max-md:h-12 max-md:w-full">
          Adicionar
        </Button>
      </div>
    </form>
  );
}

function focusAtOnce(field: HTMLInputElement | null) {
  field?.focus();
}
