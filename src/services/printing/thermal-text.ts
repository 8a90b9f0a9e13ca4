import type { HiddenPage } from '../../main/shell/desktop-shell.ts';
import { layOutThermalText } from './thermal-layout.ts';
import type { ThermalSegment } from './thermal-segment.ts';

/** The text of the receipts in a loaded page, for the paper width in millimetres. Empty when it can't be read. */
export async function extractThermalPrintText(
  page: Pick<HiddenPage, 'run'>,
  paperWidth: unknown,
): Promise<ThermalSegment[]> {
  try {
    return await page.run(layOutThermalText, getThermalColumns(paperWidth));
  } catch {
    return [];
  }
}

export function getThermalColumns(paperWidth: unknown): 32 | 48 | 64 {
  const width = String(paperWidth).trim();
  if (width === '48' || width === '58') return 32;
  return width === '110' ? 64 : 48;
}
