import type { ChangeEvent } from 'react';

/** Ties a text field to one value of a form. `rewrite` changes the case of what is typed. */
export function textBinding<Field extends string>(
  values: Record<Field, string | null>,
  onChange: (changes: Partial<Record<Field, string>>) => void,
) {
  return (field: Field, rewrite?: (typed: string) => string) => ({
    value: values[field] ?? '',
    onChange({ currentTarget: input }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) {
      if (rewrite) keepingCursor(input, rewrite(input.value));
      onChange({ [field]: input.value } as Partial<Record<Field, string>>);
    },
  });
}

/** Left to React, the new text would send the cursor to the end. */
function keepingCursor(input: HTMLInputElement | HTMLTextAreaElement, text: string) {
  if (text === input.value) return;
  const { selectionStart, selectionEnd } = input;
  input.value = text;
  input.setSelectionRange(selectionStart, selectionEnd);
}
