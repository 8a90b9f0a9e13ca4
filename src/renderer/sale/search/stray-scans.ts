import { useEffect, useLayoutEffect } from 'react';
import { listenToDialogs } from '../../shell/ui/dialogs/dialog-keys.ts';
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
  for (const [field, text] of [...earlierTexts]) writeInto(field, text);
  queueCode(code);
  return true;
}

/** For the dialogs that follow a sale: the next customer's goods are rung up once the last of them has closed. */
export function useScansForNextSale(areShowing: boolean): void {
  useEffect(() => (areShowing ? holdQueue() : undefined), [areShowing]);
  useEffect(() => (areShowing ? listenToDialogs({ press: keepForNextSale, isFirst: true }) : undefined), [areShowing]);
}

function keepForNextSale(event: KeyboardEvent, dialog: Element): boolean {
  // A CPF may come from a keypad, at a scanner's pace.
  const isInField = event.target instanceof HTMLInputElement && dialog.contains(event.target);
  if (isInField || !divertScan(event)) return false;
  toast.info('Código lido', 'O produto entra na próxima venda quando esta janela for fechada.');
  return true;
}

/** A dialog may open in the middle of a scan, so whoever opens one watches the keys from before. It takes none of them. */
export function useScanWatch(): void {
  useLayoutEffect(() => {
    const watch = (event: KeyboardEvent) => void scannedCode(event);
    window.addEventListener('keydown', watch, { capture: true });
    return () => window.removeEventListener('keydown', watch, { capture: true });
  }, []);
}

/** Before a key is written into a field. */
export function noteEarlierText(field: HTMLInputElement): void {
  if (!earlierTexts.has(field)) earlierTexts.set(field, fieldText(field));
}

const readKey = createScanReader();
const earlierTexts = new Map<HTMLInputElement, FieldText>();
let lastKey: { event: KeyboardEvent; code: string | null } | undefined;

/** Several listeners see each key; it counts once. */
function scannedCode(event: KeyboardEvent): string | null {
  if (lastKey?.event === event) return lastKey.code;
  const { startsBurst, code } = readKey(event);
  lastKey = { event, code };
  if (startsBurst) earlierTexts.clear();
  if (event.key !== 'Enter' && event.target instanceof HTMLInputElement) noteEarlierText(event.target);
  return code;
}

interface FieldText {
  text: string;
  start: number | null;
  end: number | null;
}

function fieldText({ value, selectionStart, selectionEnd }: HTMLInputElement): FieldText {
  return { text: value, start: selectionStart, end: selectionEnd };
}

/** As if typed: React overlooks a value that is assigned the usual way. */
function writeInto(field: HTMLInputElement, { text, start, end }: FieldText): void {
  Reflect.set(HTMLInputElement.prototype, 'value', text, field);
  field.dispatchEvent(new Event('input', { bubbles: true }));
  if (start !== null) field.setSelectionRange(start, end);
}
