import { Plus, X } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../shell/ui/button.tsx';
import { Field } from '../shell/ui/fields/field.tsx';
import { PasswordField } from '../shell/ui/fields/password-field.tsx';
import { TextField } from '../shell/ui/fields/text-field.tsx';
import { IconButton } from '../shell/ui/icon-button.tsx';
import { APARELHO_CHECKLIST_PADRAO, type Aparelho, type AparelhoChecklistItem } from './aparelho-record.ts';

interface AparelhoFormProps {
  value: Aparelho;
  onChange: (aparelho: Aparelho) => void;
}

/** The device handed in with a quote or service order, and how it arrived. */
export function AparelhoForm({ value: aparelho, onChange }: AparelhoFormProps) {
  const { modelo, senha, checklist } = aparelho;
  /** The rows that come from then on take the focus. */
  const [hasAdded, setHasAdded] = useState(false);
  const named = checklist.map(({ item }) => item.trim().toLowerCase());
  const missing = APARELHO_CHECKLIST_PADRAO.filter((item) => !named.includes(item.toLowerCase()));
  const setChecklist = (rows: AparelhoChecklistItem[]) => onChange({ ...aparelho, checklist: rows });
  const changeRow = (place: number, changes: Partial<AparelhoChecklistItem>) =>
    setChecklist(checklist.map((row, index) => (index === place ? { ...row, ...changes } : row)));

  function addRow(item: string) {
    setHasAdded(true);
    setChecklist([...checklist, { item, estado: '' }]);
  }

  return (
    <section className="space-y-4">
      <h2 className="font-medium">
        Aparelho <span className="font-normal text-ink-muted">(opcional)</span>
      </h2>
      <div className="grid gap-4 md:grid-cols-2">
        <Field label="Modelo do aparelho">
          <TextField
            maxLength={120}
            placeholder="Ex: iPhone 13 128GB azul"
            value={modelo}
            onChange={(event) => onChange({ ...aparelho, modelo: event.target.value })}
          />
        </Field>
        <Field label="Senha do aparelho" hint="Fica só no sistema — não sai no impresso nem no PDF.">
          <PasswordField
            maxLength={120}
            placeholder="PIN ou padrão (ex: L 1-4-7-8-9)"
            value={senha ?? ''}
            onChange={(event) => onChange({ ...aparelho, senha: event.target.value })}
          />
        </Field>
      </div>
      <fieldset className="space-y-2">
        <legend className="mb-2 font-medium">Checklist de entrada (como o aparelho chegou)</legend>
        {checklist.map(({ item, estado }, place) => (
          <div key={place} className="flex gap-2">
            <div className="w-2/5 shrink-0 md:w-56">
              <TextField
                autoFocus={hasAdded && !item}
                aria-label="Item"
                placeholder="Item"
                maxLength={60}
                value={item}
                onChange={(event) => changeRow(place, { item: event.target.value })}
              />
            </div>
            <TextField
              autoFocus={hasAdded && Boolean(item)}
              aria-label={`Estado: ${item}`}
              placeholder="Ex: OK, trincada, não liga..."
              maxLength={120}
              value={estado}
              onChange={(event) => changeRow(place, { estado: event.target.value })}
            />
            <IconButton
              label={`Remover ${item.trim() || 'item'}`}
              onClick={() => setChecklist(checklist.filter((_, index) => index !== place))}
            >
              <X />
            </IconButton>
          </div>
        ))}
        <div className="flex flex-wrap gap-2">
          <Button icon={<Plus />} onClick={() => addRow('')}>
            Adicionar item
          </Button>
          {missing.map((item) => (
            <Button key={item} variant="quiet" onClick={() => addRow(item)}>
              + {item}
            </Button>
          ))}
        </div>
        <p className="text-xs text-ink-muted">Item sem descrição do estado não é salvo.</p>
      </fieldset>
    </section>
  );
}
