export type TypedField = HTMLInputElement | HTMLTextAreaElement;

export function isTypedField(target: EventTarget | null): target is TypedField {
  return target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
}

/** Answers the way back to what the field holds now. */
export function rememberText(field: TypedField): () => void {
  const { value, selectionStart, selectionEnd } = field;
  return () => {
    // As if typed: React overlooks a value that is assigned the usual way.
    Reflect.set(Object.getPrototypeOf(field), 'value', value, field);
    field.dispatchEvent(new Event('input', { bubbles: true }));
    // The browser doesn't tell what is selected of a number. What is typed next replaces all of it, as after a click.
    if (selectionStart === null) field.select();
    else field.setSelectionRange(selectionStart, selectionEnd);
  };
}
