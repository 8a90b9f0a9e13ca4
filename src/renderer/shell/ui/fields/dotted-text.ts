/**
 * For a text field with a password that is no login of whoever uses this browser, such as the owner's or that of a customer's phone.
 * In a field of the type password the browser would save it under some name, show it, and fill it into the next login.
 */
export const dottedText = {
  className: '[-webkit-text-security:disc]',
  autoCapitalize: 'none',
  autoCorrect: 'off',
  spellCheck: false,
  /** Marks it for the dialogs' keys. */
  'data-password': '',
} as const;
