import type { KeyboardEvent } from 'react';

/**
 * For the fields of a login: what the browser has filled in gives way to what is typed next, and so does a password that is marked as
 * sent. It may be somebody else's, or refused, and behind dots nobody sees it grow.
 */
export function typeOver({ target }: KeyboardEvent): void {
  // To fill in a field, Chrome sends it a key, too. Selected, it would take the focus.
  if (target instanceof HTMLInputElement && target.matches(replaced)) target.select();
}

const replaced = ':focus:is(:-webkit-autofill, [type="password"][data-sent="true"])';
