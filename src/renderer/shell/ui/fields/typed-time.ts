import type { KeyboardEvent, KeyboardEventHandler } from 'react';
import { REACTION_MS } from '../../keys/paces.ts';

/** The latest digits in a row. */
let typed = { text: '', at: 0, field: null as EventTarget | null };

/**
 * For a field with a time: four digits in a row are a whole one. The browser begins with the part to which the click or another Tab has
 * led, and of 1130 the minutes alone would be taken.
 */
export function typedAsWhole({ onKeyDown }: { onKeyDown?: KeyboardEventHandler<HTMLInputElement> }) {
  return {
    onKeyDown(event: KeyboardEvent<HTMLInputElement>) {
      onKeyDown?.(event);
      const { key, timeStamp, currentTarget: field } = event;
      const goesOn = field === typed.field && timeStamp - typed.at < REACTION_MS;
      typed = { text: /^\d$/.test(key) ? (goesOn ? typed.text : '') + key : '', at: timeStamp, field };
      const [, hours, minutes] = /^([01]\d|2[0-3])([0-5]\d)$/.exec(typed.text) ?? [];
      if (!hours || field.readOnly || hasHalfDays()) return;
      event.preventDefault();
      // React overlooks a value that is assigned the usual way.
      Reflect.set(Object.getPrototypeOf(field), 'value', `${hours}:${minutes}`, field);
      field.dispatchEvent(new Event('input', { bubbles: true }));
    },
  };
}

/** Where Tab leads on to "AM" and "PM", what is typed there is meant for the next field. */
const hasHalfDays = () => Intl.DateTimeFormat(undefined, { hour: 'numeric' }).resolvedOptions().hour12;
