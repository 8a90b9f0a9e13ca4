import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { flushSync } from 'react-dom';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { listenToDialogs } from '../../shell/keys/dialog-keys.ts';
import { useDialogTurn } from '../../shell/keys/dialog-turn.ts';
import { isOverDialog } from '../../shell/keys/open-dialogs.ts';
import { REACTION_MS, SCANNER_PACE } from '../../shell/keys/paces.ts';
import { copyOf, isPartOfNext } from '../../shell/keys/presses.ts';
import { pressAll } from '../../shell/keys/type-ahead.ts';
import { useStore } from '../../shell/store.ts';
import { isForCounter } from '../counter-keys.ts';
import { currentSale } from '../current-sale.ts';
import { focusSearchBox, typeIntoSearchBox, useIsSearchBusy } from '../search/search-box.ts';
import { isSearchedFor } from '../stray-typing.ts';
import { dueFollowUps, type FollowUp, type FollowUpDialog, shownFollowUp } from './follow-up.ts';
import { standIn } from './stand-in-toast.ts';

/**
 * The follow-up whose dialog shows. It comes by itself, while the cashier may be at the next customer's goods: it waits until the
 * search box and the keyboard rest, gives way to whoever types on, and leaves a toast in its place once the next sale has begun.
 */
export function useFollowUpTurn(company: Empresa | null | undefined): FollowUp | null {
  const [first = null] = useStore(dueFollowUps);
  const shown = useStore(shownFollowUp);
  const next = shown ? null : first;
  const hasNextSale = useSyncExternalStore(currentSale.subscribe, hasNextSaleBegun);
  const isSearching = useIsSearchBusy();
  const isWanted = next !== null && !hasNextSale && !isSearching;
  const hasTurn = useDialogTurn(isWanted, { pauseAfterDialogMs: REACTION_MS });

  const [unasked, setUnasked] = useState<FollowUp | null>(null);

  useEffect(() => {
    if (!hasTurn) return;
    setUnasked(next);
    shownFollowUp.set(next);
  }, [hasTurn, next]);
  useEffect(() => {
    // Over the next sale's payment, where a toast can open it, the search box would take a digit of the cash.
    if (shown && !isOverDialog()) return giveWayToTyping(shown, shown !== unasked);
  }, [shown, unasked]);

  const leaveToast = useEffectEvent((followUp: FollowUp) => standIn(followUp, company));
  useEffect(() => {
    if (!next || !hasNextSale) return;
    leaveToast(next);
    return next.subscribe(() => leaveToast(next));
  }, [next, hasNextSale]);
  return shown;
}

/** Whoever has just chosen the next customer would take a question about the last one's receipt for theirs. */
function hasNextSaleBegun(): boolean {
  const { items, cliente } = currentSale.get();
  return items.length > 0 || cliente !== null;
}

/** Whether something can be typed into a dialog. Over the others, letters are meant for the search box. */
const HAS_FIELDS: Record<FollowUpDialog['name'], boolean> = {
  consumer: true,
  recipient: true,
  success: false,
  nfce: false,
  nfse: false,
  nfe: false,
};

/** Two letters of one word follow each other in less. */
const TYPING_PACE_MS = 500;

/**
 * A cashier who types without a look means the search box, unless the dialog has fields and was asked for, or answered in some
 * other way. F3 to F10 are meant for the counter in the same cases. An "N" issues a note, so it waits for whether a word follows.
 */
function giveWayToTyping(followUp: FollowUp, isAskedFor: boolean): () => void {
  let isAnswered = isAskedFor;
  let held: { key: string; at: number; timer: ReturnType<typeof setTimeout> } | null = null;

  function answer() {
    isAnswered = true;
    clearTimeout(held?.timer);
    held = null;
  }

  function press(event: KeyboardEvent): boolean {
    // Sent on by `release`.
    if (!event.isTrusted) return false;
    // The next article's code or quantity, and no word. At a scanner's pace the "N" is the code's own.
    if (held && /^[\d*]$/.test(event.key) && event.timeStamp - held.at >= SCANNER_PACE) release();
    const name = followUp.get().dialog?.name;
    const hasFields = name !== undefined && HAS_FIELDS[name];
    if (isForCounter(event) && !(hasFields && isAnswered)) {
      // No word follows the "N".
      if (held) release();
      leave();
      pressAll([copyOf(event)]);
      return true;
    }
    const isTyped = isSearchedFor(event);
    if (held && event.key !== 'Escape') {
      if (isTyped && event.key !== held.key) type(held.key + event.key);
      return true;
    }
    if (!isTyped && !isPartOfNext(event)) answer();
    if (!isTyped || (isAnswered && hasFields)) return false;

    if (!hasFields && event.key.toLowerCase() === 'n') {
      held = { key: event.key, at: event.timeStamp, timer: setTimeout(release, TYPING_PACE_MS) };
    } else type(event.key);
    return true;
  }

  function release() {
    const key = held?.key ?? '';
    answer();
    const isIgnored = document.body.dispatchEvent(
      new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }),
    );
    // Over a note it is one "N" too many.
    if (isIgnored && followUp.get().dialog?.name === 'success') type(key);
  }

  function type(text: string) {
    typeIntoSearchBox(text);
    leave();
  }

  function leave() {
    flushSync(() => shownFollowUp.set(null));
    focusSearchBox();
  }

  const leaveDialogs = listenToDialogs('screen', press);
  window.addEventListener('pointerdown', answer, { capture: true });
  return () => {
    clearTimeout(held?.timer);
    leaveDialogs();
    window.removeEventListener('pointerdown', answer, { capture: true });
  };
}
