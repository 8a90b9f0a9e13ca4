import { Check, X } from 'lucide-react';
import { type KeyboardEvent, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { LineProps } from './line-props.ts';

interface DescriptionFieldProps extends Pick<LineProps, 'item' | 'updateItem'> {
  onClose: () => void;
}

/** Renames the line as it is typed: whoever goes on or saves without confirming loses no text. */
export function DescriptionField({ item: { id, descricao }, updateItem, onClose }: DescriptionFieldProps) {
  const [before] = useState(descricao);
  const [text, setText] = useState(descricao);
  const box = useRef<HTMLDivElement>(null);

  /** The keyboard goes on from the button that opened the field. */
  function close() {
    const line = box.current?.closest('tr, li');
    flushSync(onClose);
    line?.querySelector<HTMLElement>('[data-rename]')?.focus();
  }

  function type(typed: string) {
    setText(typed);
    updateItem(id, { descricao: typed.trim() ? typed : before });
  }

  function confirm() {
    if (text.trim()) close();
  }

  function cancel() {
    updateItem(id, { descricao: before });
    close();
  }

  function press(event: KeyboardEvent) {
    if (event.key !== 'Enter' && event.key !== 'Escape') return;
    event.preventDefault();
    if (event.key === 'Escape') cancel();
    else if (!event.repeat) confirm();
  }

  return (
    <div ref={box} className="flex items-center gap-1">
      <TextField
        ref={focusAtOnce}
        aria-label="Descrição"
        value={text}
        onChange={(event) => type(event.target.value)}
        onKeyDown={press}
      />
      <IconButton size="sm" label="Confirmar descrição" onClick={confirm}>
        <Check />
      </IconButton>
      <IconButton size="sm" label="Cancelar" onClick={cancel}>
        <X />
      </IconButton>
    </div>
  );
}

function focusAtOnce(field: HTMLInputElement | null) {
  field?.focus();
}
