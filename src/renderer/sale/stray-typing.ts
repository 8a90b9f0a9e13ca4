import { divertCutScan } from '../shell/keys/stray-scans.ts';
import { useCounterKeys } from './counter-keys.ts';
import { typeIntoSearchBox } from './search/search-box.ts';

/** What is typed or scanned beside the search box reaches it all the same. */
export function useStrayTyping(): void {
  useCounterKeys('cutScan', divertCutScan);
  useCounterKeys('typing', (event) => {
    if (isTypingTarget() || !(isSearchedFor(event) || event.key === ' ')) return false;
    typeIntoSearchBox(event.key);
    return true;
  });
}

/** A letter or digit, or the star without which the multiplier "*3" would be the code 3. Shortcuts are none. */
export function isSearchedFor({ key, ctrlKey, altKey, metaKey }: KeyboardEvent): boolean {
  return /^[\p{L}\d*]$/u.test(key) && !ctrlKey && !altKey && !metaKey;
}

function isTypingTarget(element = document.activeElement): boolean {
  return Boolean(element?.closest(typingTargets));
}

const typingTargets = [
  'input, textarea, select',
  '[contenteditable=""], [contenteditable="true"]',
  '[role="textbox"], [role="searchbox"], [role="combobox"], [role="spinbutton"], [role="slider"]',
  '[data-no-global-focus="true"], .no-global-focus',
].join(', ');
