/*
 * Edits a message template in which markers such as {nome} stand for values filled in later. Each
 * button writes its marker at the caret or over the selection, then puts the caret right behind it
 * so that typing can go on. The text itself belongs to the parent; this component reads the
 * selection straight from the text area.
 */
import { useEffect, useRef } from 'react';
import { flushSync } from 'react-dom';
import { OWN_MESSAGE_MAX_LENGTH } from '../../settings/notifications/notificacoes-config-record.ts';
import { Button } from '../../shell/ui/button.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';

interface TokenMessageFieldProps {
  label: string;
  tokens: readonly { token: string; label: string; hint?: string }[];
  placeholder: string;
  value: string;
  onValueChange: (value: string) => void;
}

/** The text of an automatic message, with a button for each value that the server fills in. */
export function TokenMessageField({ label, tokens, placeholder, value, onValueChange }: TokenMessageFieldProps) {
  const box = useRef<HTMLTextAreaElement>(null);

  // Left alone, a text that is there already has its caret before the first letter.
  useEffect(() => {
    // Runs once, after the first render, and doesn't take the focus. A marker clicked before the
    // box was ever touched then lands at the end of the text.
    const end = box.current?.value.length ?? 0;
    box.current?.setSelectionRange(end, end);
  }, []);

  /** Takes the place of what is selected. */
  function insert(token: string) {
    const { selectionStart: start, selectionEnd: end } = box.current ?? {
      selectionStart: value.length,
      selectionEnd: value.length,
    };
    // With "Olá !" and the caret at 4, the token `nome` gives "Olá {nome}!".
    const text = `${value.slice(0, start)}{${token}}${value.slice(end)}`;
    // The box's `maxLength` limits typing but not a value set from code, so a marker that doesn't
    // fit is left out whole.
    if (text.length > OWN_MESSAGE_MAX_LENGTH) return;
    // React has to write the new text into the box before the caret is set; otherwise the position
    // would apply to the old text and be lost with the update.
    flushSync(() => onValueChange(text));
    // The 2 stands for the braces: from 4, `nome` puts the caret at 4 + 4 + 2 = 10, just after
    // "}".
    const caret = start + token.length + 2;
    box.current?.focus();
    box.current?.setSelectionRange(caret, caret);
  }

  return (
    <div className="space-y-2">
      <div className="flex flex-wrap gap-1.5">
        {tokens.map((entry) => (
          <Button
            key={entry.token}
            size="sm"
            title={entry.hint ? `${entry.label} — ${entry.hint}` : entry.label}
            onClick={() => insert(entry.token)}
          >
            {`{${entry.token}}`} <span className="font-normal text-ink-muted">· {entry.label}</span>
          </Button>
        ))}
      </div>
      <TextArea
        ref={box}
        rows={5}
        aria-label={label}
        maxLength={OWN_MESSAGE_MAX_LENGTH}
        placeholder={placeholder}
        value={value}
        onChange={(event) => onValueChange(event.target.value)}
      />
    </div>
  );
}
