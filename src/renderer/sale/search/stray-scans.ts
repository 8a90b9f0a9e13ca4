import { useEffect } from 'react';
import { isValidCnpj } from '../../data/cnpj.ts';
import { awaitsLogin } from '../../data/session/session.ts';
import { listenToDialogs } from '../../shell/ui/dialogs/dialog-keys.ts';
import { isDialogOpen } from '../../shell/ui/dialogs/open-dialogs.ts';
import { passOver } from '../../shell/ui/dialogs/type-ahead.ts';
import { typedDate } from '../../shell/ui/fields/typed-date.ts';
import { isScannerPace } from '../../shell/ui/scanner-pace.ts';
import { toast } from '../../shell/ui/toast.ts';
import { holdQueue, queueCode } from './code-queue.ts';
import { createScanReader } from './scan-reader.ts';

/** Call it before any dialog listens: `useModalKeyboard` would press a button by a scan's Enter. */
export function watchScans(): void {
  window.addEventListener('keydown', dropSecondEnter, { capture: true });
  listenToDialogs({ press: refuseScan });
  // After what a page takes itself, as the counter does, and before its rows, cards and menus open.
  document.body.addEventListener('keydown', refuseOnPage, { capture: true });
}

function refuseOnPage(event: KeyboardEvent): void {
  // A `Select` closes its list as well.
  const isSelect = event.target instanceof Element && event.target.matches('[role="combobox"]');
  if (isSelect || isDialogOpen() || !refuseScan(event)) return;
  event.preventDefault();
  event.stopPropagation();
}

/**
 * For the keys of a dialog that asks about one article while the cashier scans the next: true for the Enter of a scan, which must
 * confirm nothing. The fields get back what they held before the digits, and the code waits for its turn.
 */
export function divertScan(event: KeyboardEvent): boolean {
  const code = scannedCode(event);
  if (!code) return false;
  // Neither is lost with the other: the keys that wait for a list go on waiting.
  passOver(event, code.length);
  takeBackDigits();
  if (!queueCode(code)) tellRefusedScan();
  return true;
}

/**
 * For every dialog that doesn't take scans itself: an article that is scanned over a button, a number or a date presses and changes
 * nothing. The counter rings it up all the same; elsewhere, and during a payment, a toast tells that it wasn't. Other fields keep
 * what they get, as a code may belong there.
 */
export function refuseScan(event: KeyboardEvent): boolean {
  // A code that was typed into a field may have led on to a button.
  const isTyped = takesCodes(event.target) || (takesCodes(begunOver) && beganInDialog === isDialogOpen());
  return !isTyped && !isDate(scannedCode(event) ?? '') && divertScan(event);
}

/** Quick hands type one at a scanner's pace, maybe with its time, and also over the button of a calendar. */
function isDate(code: string): boolean {
  return code.length !== EAN_LENGTH && typedDate(code.slice(0, 'ddmmyyyy'.length)) !== '';
}

/** Whether a code may belong into what has the focus. */
export function takesCodes(focused: EventTarget | null): boolean {
  return (
    isTypedField(focused) &&
    !focused.matches('[data-number], [type^="date"], [type="time"], [type="radio"], [type="color"]')
  );
}

export function tellRefusedScan(): void {
  toast.error('Código não lançado', isDialogOpen() ? 'Conclua esta etapa e leia o código de novo.' : undefined);
}

/** For the dialogs that follow a sale: the next customer's goods are rung up once the last of them has closed. */
export function useScansForNextSale(areShowing: boolean): void {
  useEffect(() => (areShowing ? holdQueue() : undefined), [areShowing]);
  useEffect(() => (areShowing ? listenToDialogs({ press: keepForNextSale, isFirst: true }) : undefined), [areShowing]);
}

/** The cashier scans on while the login ends: those codes wait for the next one, unless a payment is open, and are no password. */
export function useScansOverLogin(): void {
  useEffect(() => {
    const press = (event: KeyboardEvent) =>
      awaitsLogin() && scannedCode(event)?.length === EAN_LENGTH && divertScan(event);
    return listenToDialogs({ press, isFirst: true });
  }, []);
}

/** Spread on a text field of a dialog over which articles are scanned, if nobody types a long number into it. */
export const wordsField = { 'data-words': true };

/** The same for a person's name, in whose place a CPF or CNPJ may be typed. */
export const nameField = { 'data-words': 'document' };

export const EAN_LENGTH = 13;

function keepForNextSale(event: KeyboardEvent, dialog: Element): boolean {
  const code = scannedCode(event);
  if (!code || isForField(code, event.target, dialog)) return false;
  takeBackDigits();
  if (queueCode(code)) toast.info('Código lido', 'O produto entra na próxima venda quando esta janela for fechada.');
  else tellRefusedScan();
  return true;
}

/** For a dialog with fields of its own: the code that ends with this key, unless it is meant for one of them. */
export function scanOver(event: KeyboardEvent, dialog: Element): string | null {
  const code = scannedCode(event);
  if (!code || event.target instanceof HTMLTextAreaElement || isForField(code, event.target, dialog)) return null;
  takeBackDigits();
  return code;
}

/** A CPF, CNPJ or phone may come from a keypad, at a scanner's pace; none of them has a barcode's thirteen digits. */
function isForField(code: string, field: EventTarget | null, dialog: Element): boolean {
  if (!(field instanceof HTMLInputElement) || !dialog.contains(field) || 'number' in field.dataset) return false;
  if (field.dataset.words === 'document') return code.length === 11 || isValidCnpj(code);
  return !field.dataset.words && code.length !== EAN_LENGTH;
}

/** For the counter's keys: a dialog that closed in the middle of a scan has had its first digits, and the rest is no code. */
export function divertCutScan(event: KeyboardEvent): boolean {
  return beganInDialog && divertScan(event);
}

/** Some scanners send two. It is meant for nothing. */
function dropSecondEnter(event: KeyboardEvent): void {
  const isSecond = event.key === 'Enter' && followsScan(event);
  scannedCode(event);
  if (!isSecond) return;
  passOver(event);
  event.preventDefault();
  event.stopImmediatePropagation();
}

function followsScan({ isTrusted, timeStamp }: KeyboardEvent): boolean {
  // An Enter that has waited for a list is pressed by a script: it is the scan's own.
  return isTrusted && Boolean(lastKey?.code) && isScannerPace(scannedAt, timeStamp);
}

/** Before a key is written into a field. */
export function noteEarlierText(field: TypedField): void {
  if (!earlierTexts.has(field)) earlierTexts.set(field, fieldText(field));
}

function takeBackDigits(): void {
  for (const [field, text] of [...earlierTexts]) writeInto(field, text);
}

/** Answers the way back to what the field holds now. */
export function rememberText(field: TypedField): () => void {
  const text = fieldText(field);
  return () => writeInto(field, text);
}

const readKey = createScanReader();
const earlierTexts = new Map<TypedField, FieldText>();
let beganInDialog = false;
/** Where the first digit went. */
let begunOver: EventTarget | null = null;
let lastKey: { event: KeyboardEvent; code: string | null } | undefined;
/** When the scanner itself pressed its Enter: a script that presses it again is later, and the user's own may be next. */
let scannedAt = Number.NEGATIVE_INFINITY;

/** The code that ends with this key, if a scanner typed it. Several listeners see each key; it counts once. */
export function scannedCode(event: KeyboardEvent): string | null {
  if (lastKey?.event !== event && !isPressedAmidScan(event)) {
    const { startsBurst, code } = readKey(event);
    lastKey = { event, code };
    if (code && event.isTrusted) scannedAt = event.timeStamp;
    if (startsBurst) {
      earlierTexts.clear();
      beganInDialog = isDialogOpen();
      begunOver = event.target;
    }
  }
  if (/^\d$/.test(event.key) && isTypedField(event.target)) noteEarlierText(event.target);
  return lastKey?.event === event ? lastKey.code : null;
}

/** What was typed ahead may be pressed while a scan arrives. Its first digits are among that, and have been read. */
function isPressedAmidScan({ isTrusted }: KeyboardEvent): boolean {
  return !isTrusted && Boolean(lastKey?.event.isTrusted) && /^\d$/.test(lastKey?.event.key ?? '');
}

type TypedField = HTMLInputElement | HTMLTextAreaElement;

function isTypedField(target: EventTarget | null): target is TypedField {
  return target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
}

interface FieldText {
  text: string;
  start: number | null;
  end: number | null;
}

function fieldText({ value, selectionStart, selectionEnd }: TypedField): FieldText {
  return { text: value, start: selectionStart, end: selectionEnd };
}

/** As if typed: React overlooks a value that is assigned the usual way. */
function writeInto(field: TypedField, { text, start, end }: FieldText): void {
  Reflect.set(Object.getPrototypeOf(field), 'value', text, field);
  field.dispatchEvent(new Event('input', { bubbles: true }));
  // The browser doesn't tell what is selected of a number. What is typed next replaces all of it, as after a click.
  if (start === null) field.select();
  else field.setSelectionRange(start, end);
}
