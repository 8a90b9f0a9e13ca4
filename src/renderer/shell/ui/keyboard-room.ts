import { isTouchScreen } from './touch-screen.ts';

/**
 * A phone's keyboard takes half of the screen. While something is typed the page is marked `data-typing`, and what can wait makes
 * room. An iPhone lays the keyboard over the page: there `--visible-height` tells how much of it is left, and screens of the whole
 * height end above it. Answers the function that ends it.
 */
export function makeRoomForKeyboard(): () => void {
  const page = document.documentElement;
  let before = visibleSize();
  const guide = new AbortController();
  const { signal } = guide;

  const mark = (isTyping: boolean) => void page.toggleAttribute('data-typing', isTyping && isTouchScreen());

  function fit() {
    const now = visibleSize();
    const lost = now.width === before.width ? before.height - now.height : 0;
    before = now;
    // A keyboard that is put away leaves the focus in the field.
    if (Math.abs(lost) > LEAST_HEIGHT) mark(lost > 0 && isTyped(document.activeElement));
    const isCovered = isTouchScreen() && page.clientHeight - now.height > LEAST_HEIGHT;
    if (!isCovered) return void page.style.removeProperty('--visible-height');
    page.style.setProperty('--visible-height', `${now.height}px`);
    // The phone has moved a page that has nothing to scroll, to show the field.
    if (page.scrollHeight <= page.clientHeight) window.scrollTo(0, 0);
    document.activeElement?.scrollIntoView({ block: 'nearest' });
  }

  function followFocus() {
    if (isTyped(document.activeElement)) mark(true);
    // A button that has taken the focus stays where it is until the finger has pressed it.
    else setTimeout(() => isTyped(document.activeElement) || mark(false), TAP_MS);
  }

  for (const change of ['focusin', 'focusout']) window.addEventListener(change, followFocus, { signal });
  window.visualViewport?.addEventListener('resize', fit, { signal });
  return () => guide.abort();
}

/** Less is a browser's address bar. */
const LEAST_HEIGHT = 120;
const TAP_MS = 300;

/** Without the keyboard, and whatever the zoom. */
function visibleSize() {
  const { width = 0, height = 0, scale = 1 } = window.visualViewport ?? {};
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}

function isTyped(target: EventTarget | null): boolean {
  return target instanceof Element && target.matches(textFields);
}

const textFields = 'input:not([type="checkbox"], [type="radio"], [type="file"]), textarea';
