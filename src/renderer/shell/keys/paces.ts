/** A barcode scanner types like a keyboard, mostly with less than this between two keys. In milliseconds. */
export const SCANNER_PACE = 100;

/** Nobody reads a dialog and answers it in less. */
export const REACTION_MS = 500;
