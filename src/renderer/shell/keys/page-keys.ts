import { useEffect, useEffectEvent } from 'react';
import { isDialogOpen } from './open-dialogs.ts';

/**
 * The keys of a page, for as long as the component with this hook is shown. They rest under an open dialog or list, and a
 * control that has taken a key keeps it. A key held down acts once.
 */
export function usePageKeys(press: (event: KeyboardEvent) => void): void {
  const pressed = useEffectEvent(press);
  useEffect(() => {
    function hear(event: KeyboardEvent) {
      const hasModifier = event.ctrlKey || event.altKey || event.metaKey || event.shiftKey;
      if (hasModifier || event.repeat || event.defaultPrevented || isDialogOpen()) return;
      pressed(event);
    }
    window.addEventListener('keydown', hear);
    return () => window.removeEventListener('keydown', hear);
  }, []);
}

/**
 * A page's keys before its controls see them, also those held down. They rest under an open dialog. `press` answers whether it took
 * the key, which then reaches nothing else.
 */
export function useFirstPageKeys(press: (event: KeyboardEvent) => boolean): void {
  const pressed = useEffectEvent(press);
  useEffect(() => {
    function hear(event: KeyboardEvent) {
      if (isDialogOpen() || !pressed(event)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    }
    window.addEventListener('keydown', hear, { capture: true });
    return () => window.removeEventListener('keydown', hear, { capture: true });
  }, []);
}

/** The focus is where letters, arrows and Enter have a meaning of their own. */
export function isInField({ target }: KeyboardEvent): boolean {
  return target instanceof Element && target.matches('input, textarea, select, [role="combobox"]');
}
