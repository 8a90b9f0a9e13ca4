/** For later visits, or for this tab alone. */
export type Place = 'localStorage' | 'sessionStorage';

/** What the browser didn't take: some that open links in a chat refuse, and so does one without cookies. */
const onThisPage = new Map<string, string>();

/** Keeps a text on this device; an empty one is forgotten. */
export function keepText(place: Place, key: string, text: string): void {
  try {
    if (text) globalThis[place].setItem(key, text);
    else globalThis[place].removeItem(key);
    onThisPage.delete(key);
  } catch {
    onThisPage.set(key, text);
  }
}

export function readKeptText(place: Place, key: string): string {
  try {
    return onThisPage.get(key) ?? globalThis[place].getItem(key) ?? '';
  } catch {
    return '';
  }
}

/** Undefined for nothing; what can't be read is forgotten. */
export function readKeptRecord(place: Place, key: string): unknown {
  const text = readKeptText(place, key);
  try {
    return text ? JSON.parse(text) : undefined;
  } catch {
    keepText(place, key, '');
    return undefined;
  }
}
