import type { HiddenPage } from '../../main/shell/desktop-shell.ts';

/** In millimetres: the longest paper that Windows can ask of a driver. */
const LONGEST_PAPER = 3276;

/**
 * The strip of paper that a roll receipt needs, in millimetres; null for other documents. The page gives up its own size
 * for it: where a driver keeps to its paper, the receipt then runs on from the top instead of being shrunk and centred.
 */
export async function takeRollPaper(page: HiddenPage): Promise<{ width: number; height: number } | null> {
  const paper = await page.run(takeOutSize, null);
  return paper && { width: paper.width, height: Math.min(paper.height, LONGEST_PAPER) };
}

/** Runs inside the page. */
function takeOutSize() {
  const style = document.getElementById('roll-paper');
  style?.remove();
  return style && { width: Number(style.dataset.width), height: Number(style.dataset.height) };
}
