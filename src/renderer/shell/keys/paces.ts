/** A barcode scanner types like a keyboard, mostly with less than this between two keys. In milliseconds. */
export const SCANNER_PACE = 100;

/** One key of a scan may come later than the others. What was typed before a longer pause is no part of it. */
export const LONGEST_PAUSE_MS = 500;

/** Quick hands need more than this for a key, on average. In milliseconds. */
export const PACE_OF_NO_HAND = 60;

/** Most hands need more than this between any two keys, but a keypad's "00" sends both digits at once. In milliseconds. */
export const SHORTEST_PAUSE_OF_HAND = 75;

/** Nobody reads a dialog and answers it in less. Whoever presses no key for so long has ended what they typed. */
export const REACTION_MS = 500;
