import { useEffect, useEffectEvent } from 'react';
import { isWorkTyped, works } from '../typed-work.ts';
import { afterPicture } from './after-picture.ts';
import { isDialogOpen, subscribeDialogs } from './dialogs/open-dialogs.ts';
import { isTouchScreen } from './touch-screen.ts';

/**
 * A phone's back gesture closes the topmost dialog, as Escape does, or leaves the view of `useWayBack`; by itself it would
 * leave the page, with the order that was being typed. While there is something to go back from, the history holds one more
 * entry, of the page's own address, for the gesture to use up. With a mouse the browser's button for it leaves the page, and
 * only typed work holds it up. Answers the function that ends it.
 */
export function guideBackGesture(): () => void {
  let stepAddress = addressOfStep();
  const note = () => {
    stepAddress = addressOfStep();
  };

  function goBack() {
    const left = stepAddress;
    note();
    if (left !== location.href || stepAddress) return;
    // A second way back may come before anything is drawn anew.
    if (isWorkTyped()) offerStep();
    if (isDialogOpen()) pressEscape();
    else if (views.size > 0) [...views].at(-1)?.();
    else leavePage(leaveByHistory);
    // What lies beneath needs a step of its own, and so does what refused to close.
    setTimeout(offerStep);
  }

  const subscriptions = [subscribeDialogs(() => void afterPicture(offerStep)), works.subscribe(offerStep)];
  const guide = new AbortController();
  window.addEventListener('popstate', goBack, { signal: guide.signal });
  // The router tells of these.
  for (const change of ['pushState', 'replaceState']) window.addEventListener(change, note, { signal: guide.signal });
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

function offerStep(): void {
  const isHeld = isWorkTyped() || (isTouchScreen() && (isDialogOpen() || views.size > 0));
  if (!isHeld || addressOfStep()) return;
  history.pushState({ ...history.state, [STEP]: true }, '');
}

/** The question has got a step of its own meanwhile. */
const leaveByHistory = () => history.go(addressOfStep() ? -2 : -1);

function addressOfStep(): string | null {
  return history.state?.[STEP] ? location.href : null;
}

let isPressing = false;

/** Whether a dialog is being closed by the way back, not by a key of the user's. */
export const isGoingBack = () => isPressing;

function pressEscape(): void {
  const focused = document.activeElement ?? document.body;
  isPressing = true;
  focused.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }));
  isPressing = false;
}
