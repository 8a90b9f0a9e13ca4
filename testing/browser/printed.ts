import { printedText, type RecordingPrinter } from '../recording-printer.ts';
import { expect } from './fixtures.ts';

/** Of the latest job. The first one waits for the host to start the browser that turns pages into text. */
export async function expectPrinted(printer: RecordingPrinter, text: RegExp): Promise<void> {
  await expect.poll(() => printedText(printer), { timeout: 30_000 }).toMatch(text);
}
