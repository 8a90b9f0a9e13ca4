import { useEffect, useEffectEvent } from 'react';
import { isDialogOpen, subscribeDialogs } from '../keys/open-dialogs.ts';
import { isWorkTyped, works } from '../typed-work.ts';
import { afterPicture } from './after-picture.ts';
import { isTouchScreen } from './touch-screen.ts';

/**
 * A phone's back gesture closes the topmost dialog, as Escape does, or leaves the view of `useWayBack`; by itself it would
 * leave the page, with the order that was being typed. While there is something to go back from, the history holds one more
 * entry, of the page's own address, for the gesture to use up. With a mouse the browser's button for it leaves the page, and
 * only typed work holds it up. Answers the function that ends it.
 */
export function guideBackGesture(): () => void {
  noteStep();

  function goBack() {
    const left = stepAddress;
    noteStep();
    if (left !== location.href || stepAddress) return;
    // The entry counts as taken again, so that nothing that closes now adds another.
    stepAddress = left;
    if (isDialogOpen()) pressEscape();
    else if (views.size > 0) [...views].at(-1)?.();
    else leavePage(leaveByHistory);
    // By then React has taken away what closed.
    queueMicrotask(returnToStep);
  }

  const subscriptions = [
    subscribeDialogs(() => void afterPicture(offerStep)),
    works.subscribe(offerStep),
    // On a slow line a dialog may be open before the guide has loaded.
    afterPicture(offerStep),
  ];
  const guide = new AbortController();
  window.addEventListener('popstate', goBack, { signal: guide.signal });
  // The router tells of these.
  for (const change of ['pushState', 'replaceState'])
    window.addEventListener(change, noteStep, { signal: guide.signal });
  return () => {
    for (const unsubscribe of subscriptions) unsubscribe();
    guide.abort();
  };
}

let leavePage = (leave: () => void) => leave();

/** Behind the login the page may hold typed work, and asks before it is left. */
export function askBeforeWayBack(ask: typeof leavePage): void {
  leavePage = ask;
}

const views = new Set<() => void>();

/** For a view that a page shows in its own place, without an address. Null while the gesture may leave the page. */
export function useWayBack(goBack: (() => void) | null): void {
  const leave = useEffectEvent(() => goBack?.());
  const isOffered = goBack !== null;
  useEffect(() => {
    if (!isOffered) return;
    const view = () => leave();
    views.add(view);
    offerStep();
    return () => void views.delete(view);
  }, [isOffered]);
}

const STEP = 'isBackStep';

/** The address of the added entry, while the history stands on it or returns to it. */
let stepAddress: string | null = null;

function noteStep(): void {
  stepAddress = isOnStep() ? location.href : null;
}

const isOnStep = () => Boolean(history.state?.[STEP]);

const isHeld = () => isWorkTyped() || (isTouchScreen() && (isDialogOpen() || views.size > 0));

function offerStep(): void {
  if (!isHeld() || isOnStep() || stepAddress) return;
  // Both entries are one page, which the browser would scroll back to where it was when the step was added.
  history.scrollRestoration = 'manual';
  history.pushState({ ...history.state, [STEP]: true }, '');
  // Entries inherit it, and on the pages to come the browser keeps the place.
  history.scrollRestoration = 'auto';
}

/** The used entry serves again for what is left: Chrome's own button passes over any that is added before the page is touched. */
function returnToStep(): void {
  if (stepAddress && isHeld()) {
    history.forward();
  } else {
    noteStep();
    offerStep();
  }
}

/** While the question stood, the history has returned to the step. */
const leaveByHistory = () => history.go(isOnStep() ? -2 : -1);

let isPressing = false;

/** Whether a dialog is being closed by the way back, not by a key of the user's. */
export const isGoingBack = () => isPressing;

function pressEscape(): void {
  const focused = document.activeElement ?? document.body;
  isPressing = true;
  focused.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }));
  isPressing = false;
}
