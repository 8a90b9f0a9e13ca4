import { type RefObject, useEffect } from 'react';
import type { RouterOptions } from 'wouter';
import { getCompanyId, getSessionIdentity } from '../data/session/session.ts';
import { createStore } from './store.ts';

/** What a user has typed into a page or a dialog, and nobody has saved yet. */
interface Work {
  /** The element around the fields. Absent where the whole page is the form. */
  fields: RefObject<Element | null> | undefined;
  /** For whose data it was typed. */
  owner: string;
}

interface Leaving {
  lost: readonly Work[];
  /** Goes where the user wanted to go. */
  leave: () => void;
}

const works = createStore<readonly Work[]>([]);

/** What `TypedWorkQuestion` asks. */
export const leavingQuestion = createStore<Leaving | null>(null);

/** Guests' pages have nobody who asks. */
let isGuarded = false;

/** Whether a page or dialog holds typed work that would go with it. */
export function isWorkTyped(): boolean {
  return worksWhere(() => true).length > 0;
}

export const isPageWorkTyped = () => worksWhere(isOnPage).length > 0;

export const subscribeTypedWork = works.subscribe;

/**
 * While something has been typed, no way out of the page or dialog takes it unasked. `useForm` calls this for its own values; a
 * form that keeps more than these calls it for the rest.
 */
export function useTypedWork(isTyped: boolean, fields?: RefObject<Element | null>): void {
  useEffect(() => {
    if (!isTyped) return;
    const work: Work = { fields, owner: currentOwner() };
    works.set([...works.get(), work]);
    return () => giveUp([work]);
  }, [isTyped, fields]);
}

/** The page's work is saved: the next way out is free. */
export function releasePageWork(): void {
  giveUp(worksWhere(isOnPage));
}

/** For the router: no way leads to another page before the one that holds typed work has asked. */
export const askForTypedWork: NonNullable<RouterOptions['aroundNav']> = (navigate, to, options) =>
  leavePage(() => navigate(to, options));

/** The page stays on the screen until the next one has been loaded, and doesn't ask again meanwhile. */
export function leavePage(leave: () => void): void {
  askFirst(worksWhere(isOnPage), () => {
    releasePageWork();
    leave();
  });
}

/** A form whose save is running has nothing to ask: its answer comes as a toast. */
export function leaveDialog(dialog: Element | null, close: () => void): void {
  const isLost = ({ fields }: Work) =>
    Boolean(dialog?.contains(fields?.current ?? null)) && !fields?.current?.closest('fieldset:disabled');
  askFirst(worksWhere(isLost), close);
}

/** For what begins the whole interface anew, such as a change of the company. */
export function leaveEverything(leave: () => void): void {
  askFirst(
    worksWhere(() => true),
    leave,
  );
}

/** From this call on typed work is asked for, by a reload too. Answers the function that ends it. */
export function guardTypedWork(): () => void {
  isGuarded = true;
  const ask = (event: BeforeUnloadEvent) => {
    // After a change of company or user the page must go: it would save into the other one's data.
    if (worksWhere(({ owner }) => owner === currentOwner()).length > 0) event.preventDefault();
  };
  window.addEventListener('beforeunload', ask);
  return () => {
    isGuarded = false;
    window.removeEventListener('beforeunload', ask);
  };
}

function askFirst(lost: readonly Work[], leave: () => void): void {
  if (lost.length > 0) leavingQuestion.set({ lost, leave });
  else leave();
}

/** A question about work that has been saved or closed meanwhile goes with it. */
function giveUp(lost: readonly Work[]): void {
  if (lost.length === 0) return;
  works.set(works.get().filter((work) => !lost.includes(work)));
  if (!leavingQuestion.get()?.lost.some((work) => works.get().includes(work))) leavingQuestion.set(null);
}

/** A form that isn't on the screen, though its dialog keeps it, loses nothing. */
function worksWhere(isConcerned: (work: Work) => boolean): readonly Work[] {
  if (!isGuarded) return [];
  return works.get().filter((work) => (!work.fields || work.fields.current) && isConcerned(work));
}

function isOnPage({ fields }: Work): boolean {
  return !fields?.current?.closest('[role="dialog"]');
}

const currentOwner = () => JSON.stringify([getCompanyId(), getSessionIdentity().usuarioId]);
