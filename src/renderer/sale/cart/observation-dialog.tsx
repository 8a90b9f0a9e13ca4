import { MessageSquareText } from 'lucide-react';
import { useRef, useState } from 'react';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { LineDialog, type LineEditProps } from './line-dialog.tsx';

const LONGEST_NOTE = 120;

export function ObservationDialog({ item, onChange, onClose }: LineEditProps) {
  const [typed, setTyped] = useState(item.observacao ?? '');
  const field = useRef<HTMLInputElement>(null);
  const save = (observacao: string) => onChange((line) => ({ ...line, observacao }));
  return (
    <LineDialog
      item={item}
      onClose={onClose}
      icon={<MessageSquareText />}
      title="Observação do Item"
      field={field}
      apply={{ label: 'Salvar', run: () => save(typed.trim()) }}
      undo={Boolean(item.observacao) && { label: 'Remover', run: () => save('') }}
    >
      <Field label="Texto da observação" hint={typed && `${typed.length}/${LONGEST_NOTE}`} className="min-h-24">
        <TextField
          {...typedByHand}
          ref={field}
          size="lg"
          placeholder="Ex: Sem cebola, bem passado..."
          maxLength={LONGEST_NOTE}
          value={typed}
          onChange={(event) => setTyped(event.target.value)}
        />
      </Field>
    </LineDialog>
  );
}
