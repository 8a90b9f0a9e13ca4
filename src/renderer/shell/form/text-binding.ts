import type { SyntheticEvent } from 'react';

type TextControl = HTMLInputElement | HTMLTextAreaElement;

/** Ties a text field to one value of a form. `rewrite` changes what is typed, as to capitals. */
export function textBinding<Field extends string>(
  values: Record<Field, string | null>,
  onChange: (changes: Partial<Record<Field, string>>) => void,
) {
  return (field: Field, rewrite?: (typed: string) => string) => {
    function take({ currentTarget: input, nativeEvent }: SyntheticEvent<TextControl>) {
      // A phone's keyboard sends the whole word again with each letter, and would add it to one that was rewritten meanwhile.
      if (rewrite && !(nativeEvent as InputEvent).isComposing) rewriteTyped(input, rewrite);
      onChange({ [field]: input.value } as Partial<Record<Field, string>>);
    }
    return { value: values[field] ?? '', onChange: take, ...(rewrite && { onCompositionEnd: take }) };
  };
}

/** Left to React, the new text would send the cursor to the end. */
function rewriteTyped(input: TextControl, rewrite: (typed: string) => string) {
  const text = rewrite(input.value);
  if (text === input.value) return;
  const cursor = rewrite(input.value.slice(0, input.selectionEnd ?? undefined)).length;
  input.value = text;
  input.setSelectionRange(cursor, cursor);
}
