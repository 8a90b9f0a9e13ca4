import { type FormEvent, useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { MoneyTextField } from '../../shell/ui/fields/money-text-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { type Choice, ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { type ChangeMode, changeForAll } from './price-change.ts';

interface ChangeAllEntryProps {
  onApply: (change: (currentCentavos: number) => number) => void;
  disabled: boolean;
}

/** Rewrites the new price of every listed product; nothing is saved by it. */
export function ChangeAllEntry({ onApply, disabled }: ChangeAllEntryProps) {
  const [mode, setMode] = useState<ChangeMode>('valor');
  const [entry, setEntry] = useState('');
  const change = disabled ? null : changeForAll(mode, entry);

  function changeMode(next: ChangeMode) {
    setMode(next);
    setEntry('');
  }

  function apply(event: FormEvent) {
    event.preventDefault();
    if (change) onApply(change);
  }

  return (
    <form onSubmit={apply} className="shrink-0 border-b border-line px-5 py-4">
      <p className="mb-1.5 font-medium">Mudar todos de uma vez</p>
      <div className="flex gap-2 max-sm:flex-wrap">
        {mode === 'valor' ? (
          <MoneyTextField
            aria-label="Preço para todos"
            placeholder="Mesmo preço, ex.: 5,00"
            value={entry}
            onValueChange={setEntry}
          />
        ) : (
          // A phone's decimal keyboard has no minus sign.
          <TextField
            data-number=""
            aria-label="Percentual para todos"
            placeholder="Ex.: 25 (ou -10 pra baixar)"
            value={entry}
            onChange={({ target }) => setEntry(target.value.replace(/[^\d.,-]/g, ''))}
          />
        )}
        <ViewSwitch label="Tipo de alteração" choices={modes} value={mode} onValueChange={changeMode} />
        <Button type="submit" className="max-sm:flex-1" disabled={!change}>
          Aplicar
        </Button>
      </div>
    </form>
  );
}

const modes: Choice<ChangeMode>[] = [
  { value: 'valor', label: 'R$' },
  { value: 'percentual', label: '%' },
];
