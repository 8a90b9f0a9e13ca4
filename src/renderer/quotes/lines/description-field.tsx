import { Check, X } from 'lucide-react';
import { type KeyboardEvent, useState } from 'react';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { LineProps } from './line-row.tsx';

interface DescriptionFieldProps extends Pick<LineProps, 'item' | 'updateItem'> {
  onClose: () => void;
}

export function DescriptionField({ item: { id, descricao }, updateItem, onClose }: DescriptionFieldProps) {
  const [text, setText] = useState(descricao);

  function confirm() {
    if (!text.trim()) return;
    updateItem(id, { descricao: text });
    onClose();
  }

  function press(event: KeyboardEvent) {
    if (event.key !== 'Enter' && event.key !== 'Escape') return;
    event.preventDefault();
    if (event.key === 'Escape') onClose();
    else if (!event.repeat) confirm();
  }

  return (
    <div className="flex items-center gap-1">
      <TextField
        ref={focusAtOnce}
        aria-label="Descrição"
        value={text}
        onChange={(event) => setText(event.target.value)}
        onKeyDown={press}
      />
      <IconButton size="sm" label="Confirmar descrição" onClick={confirm}>
        <Check />
      </IconButton>
      <IconButton size="sm" label="Cancelar" onClick={onClose}>
        <X />
      </IconButton>
    </div>
  );
}

function focusAtOnce(field: HTMLInputElement | null) {
  field?.focus();
}
