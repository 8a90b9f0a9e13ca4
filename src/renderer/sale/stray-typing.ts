import { useRef } from 'react';
import { isScannerPace } from '../shell/ui/scanner-pace.ts';
import { useCounterKeys } from './counter-keys.ts';
import { queueCode } from './search/code-queue.ts';
import { typeIntoSearchBox } from './search/search-box.ts';
import { divertCutScan, EAN_LENGTH } from './search/stray-scans.ts';

/** What is typed or scanned beside the search box reaches it all the same. */
export function useStrayTyping(): void {
  const burst = useRef({ digits: '', at: 0 });

  /** A control that has keys of its own keeps the focus, so a scan is collected here. */
  function collectScan({ key, timeStamp }: KeyboardEvent) {
    const earlier = isScannerPace(burst.current.at, timeStamp) ? burst.current.digits : '';
    const digits = /\d/.test(key) ? earlier + key : earlier;
    const isWhole = digits.length === EAN_LENGTH;
    burst.current = { digits: isWhole ? '' : digits, at: timeStamp };
    if (isWhole) queueCode(digits);
  }

  useCounterKeys('cutScan', divertCutScan);
  useCounterKeys('typing', (event) => {
    if (!isSearchedFor(event) && event.key !== ' ') return false;
    if (!isTypingTarget()) {
      typeIntoSearchBox(event.key);
      return true;
    }
    if (!document.activeElement?.matches(fields)) collectScan(event);
    return false;
  });
}

/** A letter or digit, or the star without which the multiplier "*3" would be the code 3. Shortcuts are none. */
export function isSearchedFor({ key, ctrlKey, altKey, metaKey }: KeyboardEvent): boolean {
  return /^[\p{L}\d*]$/u.test(key) && !ctrlKey && !altKey && !metaKey;
}

function isTypingTarget(element = document.activeElement): boolean {
  return Boolean(element?.closest(typingTargets));
}

const fields = 'input, textarea, select';

const typingTargets = [
  fields,
  '[contenteditable=""], [contenteditable="true"]',
  '[role="textbox"], [role="searchbox"], [role="combobox"], [role="spinbutton"], [role="slider"]',
  '[data-no-global-focus="true"], .no-global-focus',
].join(', ');
