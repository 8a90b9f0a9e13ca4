import type { RouterOptions } from 'wouter';
import { getCompanyId, getSessionIdentity } from '../data/session/session.ts';
import { askToStay } from './ask-before-leaving.ts';
import { createStore } from './store.ts';
import { isOnPage, isWorkTyped, type Work, works } from './typed-work.ts';
import { askBeforeWayBack, isGoingBack } from './ui/back-gesture.ts';

interface Leaving {
  lost: readonly Work[];
  /** Goes where the user wanted to go. */
  leave: () => void;
}

/** What `TypedWorkQuestion` asks. */
export const leavingQuestion = createStore<Leaving | null>(null);

/** For the router: no way leads to another page before the one that holds typed work has asked. */
export const askForTypedWork: NonNullable<RouterOptions['aroundNav']> = (navigate, to, options) =>
  leavePage(() => navigate(to, options));

/** Also for a way out that loads the system anew. */
export const leavePage = (leave: () => void) => askFirst(isOnPage, leave);

/**
 * For a dialog, whose forms go with it at once. Only the way back asks, as it may have been meant for the page. A form stays open
 * until its save is answered: a failed one would take what was typed with it.
 */
export function leaveDialog(dialog: Element | null, close: () => void): void {
  if (dialog?.querySelector('fieldset:disabled')) return;
  if (isGoingBack()) askFirst(({ fields }) => Boolean(fields?.current && dialog?.contains(fields.current)), close);
  else close();
}

/** For what begins the whole interface anew, such as a change of the company. */
export function leaveEverything(leave: () => void): void {
  askFirst(() => true, leave);
}

let isGuarded = false;

/** From this call on typed work is asked for, by the browser too. Answers the function that ends it. */
export function guardTypedWork(): () => void {
  let owner = currentOwner();
  const ask = (event: BeforeUnloadEvent) => {
    // After a change of company or user the page must go: it would save into the other one's data.
    if (isWorkTyped() && currentOwner() === owner) askToStay(event);
  };
  const follow = () => {
    owner = currentOwner();
    // What was asked about has been saved or closed meanwhile.
    if (!leavingQuestion.get()?.lost.some((work) => works.get().includes(work))) leavingQuestion.set(null);
  };
  isGuarded = true;
  askBeforeWayBack(leavePage);
  window.addEventListener('beforeunload', ask);
  const unsubscribe = works.subscribe(follow);
  return () => {
    isGuarded = false;
    window.removeEventListener('beforeunload', ask);
    unsubscribe();
  };
}

/** The user gives the work up. The page stays on the screen until the next one has been loaded, and doesn't ask again meanwhile. */
export function confirmLeaving({ lost, leave }: Leaving): void {
  works.set(works.get().filter((work) => !lost.includes(work)));
  leave();
}

/** Guests' pages have nobody who asks. */
function askFirst(isLost: (work: Work) => boolean, leave: () => void): void {
  const lost = isGuarded && isWorkTyped() ? works.get().filter(isLost) : [];
  if (lost.length > 0) leavingQuestion.set({ lost, leave });
  else leave();
}

const currentOwner = () => JSON.stringify([getCompanyId(), getSessionIdentity().usuarioId]);
