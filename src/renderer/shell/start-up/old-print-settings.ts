import { keepText, readKeptText } from '../../data/browser-memory.ts';

const VERSION_KEY = 'tolvarin_print_config_version';
const VERSION = '2';
const OLD_KEYS = [
  'thermal-printer',
  'label-printer',
  'thermal-printer-list',
  'thermal-auto-recibo',
  'thermal-auto-fiscal',
];

/** Printers were once set in the browser; the server keeps them now. */
export function discardOldPrintSettings(): void {
  if (readKeptText('localStorage', VERSION_KEY) === VERSION) return;
  for (const key of OLD_KEYS) keepText('localStorage', key, '');
  keepText('localStorage', VERSION_KEY, VERSION);
}
