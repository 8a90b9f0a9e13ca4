import { type RefObject, useEffect } from 'react';
import { createStore } from './store.ts';

/** What a user has typed into a page or a dialog, and nobody has saved yet. */
export interface Work {
  /** The element around the fields. Absent where the whole page is the form. */
  fields?: RefObject<Element | null> | undefined;
}

/** `leaving.ts` asks before any of it is lost. */
export const works = createStore<readonly Work[]>([]);

/** Whether a page or dialog holds typed work that would go with it. A form that its dialog keeps while it is closed loses nothing. */
export const isWorkTyped = () => works.get().some(({ fields }) => !fields || fields.current);

/**
 * While something has been typed, no way to another page takes it unasked. `useForm` calls this for its own values; a form that
 * keeps more than these calls it for the rest.
 */
export function useTypedWork(isTyped: boolean, fields?: RefObject<Element | null>): void {
  useEffect(() => {
    if (!isTyped) return;
    const typed = { fields };
    works.set([...works.get(), typed]);
    return () => works.set(works.get().filter((work) => work !== typed));
  }, [isTyped, fields]);
}

/** The page's work is saved or given up: the next way out is free. */
export function releasePageWork(): void {
  works.set(works.get().filter((work) => !isOnPage(work)));
}

/** A form without an element is in a dialog that is closed. */
export const isOnPage = ({ fields }: Work) => !fields || fields.current?.closest('[role="dialog"]') === null;
