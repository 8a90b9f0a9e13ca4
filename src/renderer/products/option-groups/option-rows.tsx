import { Plus, Trash } from 'lucide-react';
import { memo, useCallback, useRef } from 'react';
import { flushSync } from 'react-dom';
import { Button } from '../../shell/ui/button.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { atLeastOneRow, emptyRow, type OptionRow } from './group-form.ts';

interface OptionRowsProps {
  value: OptionRow[];
  onValueChange: (rows: OptionRow[]) => void;
  /** Shown at the first row's name. */
  error?: string | null;
}

/** The options of a group, as its form edits them. */
export function OptionRows({ value: rows, onValueChange, error }: OptionRowsProps) {
  const list = useRef<HTMLUListElement>(null);
  const latest = useRef({ rows, onValueChange });
  latest.current = { rows, onValueChange };

  const change = useCallback((key: string, changes: Partial<OptionRow>) => {
    const { rows, onValueChange } = latest.current;
    onValueChange(rows.map((row) => (row.key === key ? { ...row, ...changes } : row)));
  }, []);

  const remove = useCallback((key: string) => {
    const { rows, onValueChange } = latest.current;
    onValueChange(atLeastOneRow(rows.filter((row) => row.key !== key)));
  }, []);

  function append() {
    flushSync(() => onValueChange([...rows, emptyRow()]));
    list.current?.lastElementChild?.querySelector('input')?.focus();
  }

  return (
    <section className="rounded-card bg-canvas p-4">
      <h3 className="font-semibold">Componentes do grupo</h3>
      <p className="text-xs text-ink-muted">Defina as opcoes que o cliente podera escolher.</p>
      <ul ref={list} className="divide-y divide-line">
        {rows.map((row, place) => (
          <OptionFields key={row.key} row={row} error={place === 0 ? error : null} change={change} remove={remove} />
        ))}
      </ul>
      <Button icon={<Plus />} onClick={append}>
        Novo componente
      </Button>
    </section>
  );
}

interface OptionFieldsProps {
  row: OptionRow;
  error?: string | null;
  change: (key: string, changes: Partial<OptionRow>) => void;
  remove: (key: string) => void;
}

/** Isn't drawn again while another of a hundred options is typed. */
const OptionFields = memo(function OptionFields({ row, error, change, remove }: OptionFieldsProps) {
  const { key, nome, descricao, centavos, ativo } = row;
  return (
    <li className="grid grid-cols-[1fr_auto] items-start gap-x-3 gap-y-2 py-3 md:grid-cols-[1fr_1fr_9rem_auto]">
      <Field label="Nome" error={error} className="max-md:col-span-2">
        <TextField
          placeholder="Ex: Nutella"
          value={nome}
          onChange={(event) => change(key, { nome: event.target.value })}
        />
      </Field>
      <Field label="Descrição" className="max-md:col-span-2">
        <TextField
          placeholder="Opcional"
          value={descricao}
          onChange={(event) => change(key, { descricao: event.target.value })}
        />
      </Field>
      <Field label="Preco adicional">
        <MoneyField value={centavos} onValueChange={(typed) => change(key, { centavos: typed })} />
      </Field>
      <div className="mt-6.5 flex gap-2">
        <Checkbox checked={ativo} onCheckedChange={(checked) => change(key, { ativo: checked })}>
          Ativo
        </Checkbox>
        <IconButton label="Remover componente" onClick={() => remove(key)}>
          <Trash />
        </IconButton>
      </div>
    </li>
  );
});
