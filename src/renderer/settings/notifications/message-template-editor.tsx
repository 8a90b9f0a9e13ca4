import { Pencil, Undo2 } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { OWN_MESSAGE_MAX_LENGTH } from './notificacoes-config-record.ts';

interface MessageTemplateEditorProps {
  valor: string | null;
  /** An empty text stands for the default one. Answers whether it was saved. */
  onSalvar: (text: string) => Promise<boolean>;
  exemplo: string;
  variaveis: readonly string[];
}

/** The company's own text for a message. It is saved when the field is left. */
export function MessageTemplateEditor({ valor, onSalvar, exemplo, variaveis }: MessageTemplateEditorProps) {
  const [isWriting, setWriting] = useState(false);
  const [isResetting, setResetting] = useState(false);
  /** What is typed and not stored yet: no answer replaces it, and a failed save leaves it for the next try. */
  const [draft, setDraft] = useState<string | null>(null);

  async function saveDraft() {
    if (draft === null) return;
    const isStored = draft.trim() === (valor ?? '').trim() || (await onSalvar(draft.trim()));
    if (isStored) setDraft((latest) => (latest === draft ? null : latest));
  }

  async function reset() {
    setDraft(null);
    setWriting(false);
    setResetting(true);
    await onSalvar('');
    setResetting(false);
  }

  const stored = isResetting ? '' : (valor ?? '');
  if (!isWriting && !stored) {
    return (
      <div className="flex flex-col items-start gap-1.5">
        <p className="font-medium">Mensagem</p>
        <p className="w-full rounded-card bg-canvas px-4 py-3 text-ink-muted">{exemplo}</p>
        <Button variant="quiet" icon={<Pencil />} className="px-2" onClick={() => setWriting(true)}>
          Escrever minha própria mensagem
        </Button>
      </div>
    );
  }

  return (
    <div className="flex flex-col items-start gap-1.5">
      <Field label="Mensagem" hint={`Pode usar: ${variaveis.map((name) => `{${name}}`).join(' ')}`} className="w-full">
        <TextArea
          autoFocus={isWriting}
          maxLength={OWN_MESSAGE_MAX_LENGTH}
          placeholder={exemplo}
          value={draft ?? stored}
          onChange={(event) => {
            setDraft(event.target.value);
            setWriting(true);
          }}
          onBlur={saveDraft}
        />
      </Field>
      <Button variant="quiet" icon={<Undo2 />} className="px-2" onClick={reset}>
        Voltar pra mensagem padrão
      </Button>
    </div>
  );
}
