import { Plus } from 'lucide-react';
import { type FormEvent, useState } from 'react';
import { parseCommaDecimalText } from '../../data/numbers.ts';
import { ServiceTaxCodePicker } from '../../products/services/service-tax-code-picker.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import type { QuoteLines } from '../pricing/use-quote-lines.ts';

interface ManualLinePanelProps {
  needsCode: boolean;
  onAdd: QuoteLines['addServico'];
  /** After the line was added. */
  onClose: () => void;
}

export function ManualLinePanel({ needsCode, onAdd, onClose }: ManualLinePanelProps) {
  const [descricao, setDescricao] = useState('');
  const [quantidade, setQuantidade] = useState('1');
  const [preco, setPreco] = useState<number | null>(null);
  const [codigo, setCodigo] = useState('');
  const lacksCode = needsCode && !/^\d{6}$/.test(codigo);
  const isComplete = descricao.trim() !== '' && Boolean(preco) && !lacksCode;

  function add(event: FormEvent) {
    event.preventDefault();
    if (!isComplete || preco === null) return;
    onAdd(descricao, Math.max(1, parseCommaDecimalText(quantidade)), preco / 100, null, codigo || null);
    onClose();
  }

  return (
    <form onSubmit={add} className="space-y-4 rounded-card bg-canvas p-4">
      <h3 className="font-medium">Serviço não cadastrado no sistema</h3>
      <div className="grid grid-cols-2 gap-4 md:grid-cols-[1fr_7rem_9rem]">
        <Field label="Descrição" className="max-md:col-span-2">
          <TextField
            ref={focusAtOnce}
            placeholder="Ex: Mão de obra..."
            value={descricao}
            onChange={(event) => setDescricao(event.target.value)}
          />
        </Field>
        <Field label="Quantidade">
          <TextField inputMode="decimal" value={quantidade} onChange={(event) => setQuantidade(event.target.value)} />
        </Field>
        <Field label="Valor unitário">
          <MoneyField value={preco} onValueChange={setPreco} />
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
          hint={
            lacksCode && (
              <span className="font-medium text-warning-ink">
                Obrigatório (6 dígitos) para emitir NFS-e em serviços manuais.
              </span>
            )
          }
        >
          <ServiceTaxCodePicker
            value={codigo}
            onChange={setCodigo}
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
