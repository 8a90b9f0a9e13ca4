import { LONGEST_PAUSE_MS, PACE_OF_NO_HAND, SCANNER_PACE } from '../../shell/keys/paces.ts';
import { isCharacter, type TypedKey, typedBefore } from '../../shell/keys/presses.ts';

interface CardReading<Typed> {
  /** The key may turn out to be the first of a code. */
  startsCode: boolean;
  /** It follows the ones before at a scanner's pace. Some scanners end with a second Enter. */
  isScanned: boolean;
  /** The keys of the code that ends with this Enter. */
  code: Typed[] | null;
}

/** What the last of these keys is to a guest's card. Unlike a product's, its code may be short and have letters. */
export function readCard<Typed extends TypedKey>(keys: readonly Typed[], isInSearch = false): CardReading<Typed> {
  const event = keys.at(-1)?.event;
  const typed = typedBefore(keys, isCharacter, LONGEST_PAUSE_MS);
  if (!event || event.key === 'Shift') return { startsCode: false, isScanned: false, code: null };

  // One key may be late, and the rest of the code alone could be another guest's: the pace of all of it counts.
  const pace = isInSearch ? PACE_OF_NO_HAND : SCANNER_PACE;
  const isQuick = typed[0] !== undefined && event.timeStamp - typed[0].event.timeStamp < typed.length * pace;
  if (event.key !== 'Enter') {
    const isPart = isCharacter(event);
    return { startsCode: isPart && typed.length === 0, isScanned: isPart && isQuick, code: null };
  }
  const code = isQuick && typed.length >= SHORTEST_CODE ? typed : null;
  return { startsCode: false, isScanned: code !== null || isSecondEnter(keys), code };
}

function isSecondEnter(keys: readonly TypedKey[]): boolean {
  const [before, last] = keys.slice(-2).map(({ event }) => event);
  const isAtOnce = last && before?.key === 'Enter' && last.timeStamp - before.timeStamp < SCANNER_PACE;
  return Boolean(isAtOnce) && readCard(keys.slice(0, -1)).isScanned;
}

const SHORTEST_CODE = 2;
