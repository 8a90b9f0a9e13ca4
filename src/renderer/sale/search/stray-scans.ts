import { useEffect, useLayoutEffect } from 'react';
import { isValidCnpj } from '../../data/cnpj.ts';
import { awaitsLogin } from '../../data/session/session.ts';
import { listenToDialogs } from '../../shell/ui/dialogs/dialog-keys.ts';
import { isDialogOpen } from '../../shell/ui/dialogs/open-dialogs.ts';
import { passOver } from '../../shell/ui/dialogs/type-ahead.ts';
import { isScannerPace } from '../../shell/ui/scanner-pace.ts';
import { toast } from '../../shell/ui/toast.ts';
import { holdQueue, queueCode } from './code-queue.ts';
import { createScanReader } from './scan-reader.ts';

/**
 * For the keys of a dialog that asks about one article while the cashier scans the next: true for the Enter of a scan, which must
 * confirm nothing. The fields get back what they held before the digits, and the code waits for its turn.
 */
export function divertScan(event: KeyboardEvent): boolean {
  const code = scannedCode(event);
  if (!code) return false;
  takeBackDigits();
  if (!queueCode(code)) toast.error('Código não lançado', 'Conclua este produto e leia o código de novo.');
  return true;
}

/** For the dialogs that follow a sale: the next customer's goods are rung up once the last of them has closed. */
export function useScansForNextSale(areShowing: boolean): void {
  useEffect(() => (areShowing ? holdQueue() : undefined), [areShowing]);
  useEffect(() => (areShowing ? listenToDialogs({ press: keepForNextSale, isFirst: true }) : undefined), [areShowing]);
}

/** The cashier scans on while the login ends: those codes wait for the next one, and are no password. */
export function useScansOverLogin(): void {
  useEffect(() => {
    const press = (event: KeyboardEvent) =>
      awaitsLogin() && scannedCode(event)?.length === EAN_LENGTH && divertScan(event);
    return listenToDialogs({ press, isFirst: true });
  }, []);
}

/** Spread on a field of a dialog over which articles are scanned, if nobody types a long number into it. */
export const wordsField = { 'data-words': true };

/** The same for a person's name, in whose place a CPF or CNPJ may be typed. */
export const nameField = { 'data-words': 'document' };

export const EAN_LENGTH = 13;

function keepForNextSale(event: KeyboardEvent, dialog: Element): boolean {
  const code = scannedCode(event);
  if ((code && isForField(code, event.target, dialog)) || !divertScan(event)) return false;
  toast.info('Código lido', 'O produto entra na próxima venda quando esta janela for fechada.');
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
  if (!(field instanceof HTMLInputElement) || !dialog.contains(field)) return false;
  if (field.dataset.words === 'document') return code.length === 11 || isValidCnpj(code);
  return !field.dataset.words && code.length !== EAN_LENGTH;
}

/** For the counter's keys: a dialog that closed in the middle of a scan has had its first digits, and the rest is no code. */
export function divertCutScan(event: KeyboardEvent): boolean {
  return beganInDialog && divertScan(event);
}

/**
 * A dialog may open or close in the middle of a scan, so whoever opens one watches the keys from before. It takes none of them but
 * the second Enter that some scanners send.
 */
export function useScanWatch(): void {
  useLayoutEffect(() => {
    function watch(event: KeyboardEvent): boolean {
      const isSecondEnter = event.key === 'Enter' && followsScan(event);
      scannedCode(event);
      return isSecondEnter;
    }
    function watchPage(event: KeyboardEvent) {
      if (!watch(event)) return;
      passOver(event);
      event.preventDefault();
      event.stopImmediatePropagation();
    }
    window.addEventListener('keydown', watchPage, { capture: true });
    const leaveDialogs = listenToDialogs({ press: watch, isFirst: true });
    return () => {
      window.removeEventListener('keydown', watchPage, { capture: true });
      leaveDialogs();
    };
  }, []);
}

function followsScan(event: KeyboardEvent): boolean {
  // An Enter that has waited for a list is pressed by a script: it is the scan's own.
  if (!event.isTrusted || !lastKey?.code || lastKey.event === event) return false;
  return isScannerPace(lastKey.event.timeStamp, event.timeStamp);
}

/** Before a key is written into a field. */
export function noteEarlierText(field: TypedField): void {
  if (!earlierTexts.has(field)) earlierTexts.set(field, fieldText(field));
}

function takeBackDigits(): void {
  for (const [field, text] of [...earlierTexts]) writeInto(field, text);
}

const readKey = createScanReader();
const earlierTexts = new Map<TypedField, FieldText>();
let beganInDialog = false;
let lastKey: { event: KeyboardEvent; code: string | null } | undefined;

/** The code that ends with this key, if a scanner typed it. Several listeners see each key; it counts once. */
export function scannedCode(event: KeyboardEvent): string | null {
  if (lastKey?.event !== event && !isPressedAmidScan(event)) {
    const { startsBurst, code } = readKey(event);
    lastKey = { event, code };
    if (startsBurst) {
      earlierTexts.clear();
      beganInDialog = isDialogOpen();
    }
  }
  if (event.key !== 'Enter' && isTypedField(event.target)) noteEarlierText(event.target);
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
  if (start !== null) field.setSelectionRange(start, end);
}
