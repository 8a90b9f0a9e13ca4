import { SCANNER_PACE } from '../../shell/keys/paces.ts';
import { isCharacter, keysUntil, typedBefore } from '../../shell/keys/presses.ts';
import { scannedCode } from '../../shell/keys/scanned-codes.ts';

/** The code that ends with this key, if a scanner typed it, with the letters that a shop's own may have. A "*" before it is no part of it. */
export function scannedText(event: KeyboardEvent, longestPauseMs = SCANNER_PACE): string | null {
  const code = scannedCode(event);
  if (!code) return null;
  const typed = typedBefore(keysUntil(event), (key) => isCharacter(key) && key.key !== '*', longestPauseMs);
  // After a late digit that is only the end of the code.
  return typed.length < code.length ? code : typed.map((press) => press.event.key).join('');
}

/**
 * What is meant by a search in which a scan ends. Who typed "leite" to see its price may scan the next article right behind it: only that
 * is meant. Digits before a scan stay, as one of a code may have come late, and so does "2x": the article alone would be one piece.
 */
export function meantText(text: string, scanned: string | null | undefined): string {
  if (!scanned) return text;
  // Its first digits may have been held for a dialog that didn't open.
  const isCut = scanned.endsWith(text);
  const isBehindName = text.endsWith(scanned) && /\p{L}{2}/u.test(text.slice(0, -scanned.length));
  return isCut || isBehindName ? scanned : text;
}
