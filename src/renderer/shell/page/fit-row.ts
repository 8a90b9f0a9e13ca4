/**
 * A ref for a row of controls that must never be cut. What may give way in it carries `data-gives-way` with its turn,
 * and says in `data-tight:` classes how it shrinks. Within a turn the last one goes first, and only as many as needed.
 */
export function fitRow(row: HTMLElement | null) {
  if (!row) return;
  const fit = () => tightenUntilItFits(row);
  // Changing a size from within a resize observer is reported as an error.
  const resizes = new ResizeObserver(() => requestAnimationFrame(fit));
  const changes = new MutationObserver(fit);
  resizes.observe(row);
  changes.observe(row, { childList: true, characterData: true, subtree: true });
  document.fonts.addEventListener('loadingdone', fit);
  fit();
  return () => {
    resizes.disconnect();
    changes.disconnect();
    document.fonts.removeEventListener('loadingdone', fit);
  };
}

export const GIVES_WAY = { metric: 1, warning: 2, syncWords: 3, buttonWords: 4, singleLine: 5 };

function tightenUntilItFits(row: HTMLElement) {
  const turnOf = (element: HTMLElement) => Number(element.dataset.givesWay);
  const yielding = [row, ...row.querySelectorAll<HTMLElement>('[data-gives-way]')]
    .filter(turnOf)
    .reverse()
    .sort((one, other) => turnOf(one) - turnOf(other));

  for (const element of yielding) element.removeAttribute('data-tight');
  for (const element of yielding) {
    if (row.scrollWidth <= row.clientWidth) return;
    element.setAttribute('data-tight', '');
  }
}
