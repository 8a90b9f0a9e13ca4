import { toast } from '../ui/toast.ts';
import { listenToDialogs } from './dialog-keys.ts';
import { isTypedField, type TypedField } from './field-text.ts';
import { dialogsOverPage, isDialogOpen } from './open-dialogs.ts';
import { beganOverDialog, followsScan, isArticle, scannedCode, takeBackDigits } from './scanned-codes.ts';
import { isStrayPress } from './stray-presses.ts';
import { passOver } from './type-ahead.ts';

/**
 * From this call on no dialog, row or button is pressed by what was meant for something else. `ringUp` is the counter's, for what is
 * scanned beside its search; it answers false where nobody takes codes.
 */
export function refuseStrayKeys(ringUp: (code: string) => boolean): void {
  ringUpCode = ringUp;
  window.addEventListener('keydown', dropSecondEnter, { capture: true });
  listenToDialogs('guard', isRefused);
  // After what a page takes itself, as the counter does, and before its rows, cards and menus open.
  document.body.addEventListener('keydown', refuseOnPage, { capture: true });
}

const isRefused = (event: KeyboardEvent) => divertStrayScan(event) || isStrayPress(event);

function refuseOnPage(event: KeyboardEvent): void {
  // A `Select` refuses scans itself, as it also has to close its list.
  const isSelect = event.target instanceof Element && event.target.matches('[role="combobox"]');
  if (isSelect || isDialogOpen() || !isRefused(event)) return;
  event.preventDefault();
  event.stopPropagation();
}

/** Some scanners send two. It is meant for nothing. */
function dropSecondEnter(event: KeyboardEvent): void {
  if (!followsScan(event)) return;
  passOver(event);
  event.preventDefault();
  event.stopImmediatePropagation();
}

/**
 * True for the Enter of a scan, which must confirm nothing: the fields get back what they held before its digits, and the counter rings
 * the code up in its turn, or the user is told that nobody does.
 */
export function divertScan(event: KeyboardEvent): boolean {
  const code = scannedCode(event);
  if (!code) return false;
  // Neither is lost with the other: the keys that wait for a list go on waiting.
  passOver(event, code.length);
  takeBackDigits(event);
  if (refusesAll() || !ringUpCode(code)) tellRefusedScan();
  return true;
}

/** What is scanned over a button or a number presses and changes nothing. Text fields keep it, unless they or their dialog are marked. */
export function divertStrayScan(event: KeyboardEvent): boolean {
  const code = scannedCode(event);
  return code !== null && !isForText(code, event.target) && divertScan(event);
}

function isForText(code: string, focused: EventTarget | null): boolean {
  if (!takesCodes(focused)) return false;
  if (refusesAll()) return !isArticle(code) && 'password' in focused.dataset;
  return !isArticle(code) || !focused.matches('[data-typed-by-hand]');
}

/** For what does something with an article itself: the code that ends with this key, unless a text field gets it. */
export function takeScan(event: KeyboardEvent): string | null {
  const code = scannedCode(event);
  if (!code || (takesCodes(event.target) && !isArticle(code))) return null;
  takeBackDigits(event);
  return code;
}

/** Whether a code may belong into what has the focus. */
export function takesCodes(focused: EventTarget | null): focused is TypedField {
  return (
    isTypedField(focused) &&
    !focused.matches('[data-number], [type^="date"], [type="time"], [type="radio"], [type="color"]')
  );
}

export function tellRefusedScan(): void {
  toast.error(
    'Código não lançado',
    isDialogOpen() ? 'Leia o código de novo depois de concluir ou fechar esta janela.' : undefined,
  );
}

const refusesAll = () => Boolean(dialogsOverPage().at(-1)?.querySelector('[data-refuses-articles]'));

/** For the counter's keys: a dialog that closed in the middle of a scan has had its first digits, and the rest is no code. */
export function divertCutScan(event: KeyboardEvent): boolean {
  return beganOverDialog(event) && divertScan(event);
}

let ringUpCode = (_code: string) => false;
