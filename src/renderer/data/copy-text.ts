/** Answers whether the text is on the clipboard: a browser may refuse it. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return copyByCommand(text);
  }
}

/** The old way, for pages without HTTPS and for the browsers inside of chat apps, which refuse the new one. */
function copyByCommand(text: string): boolean {
  let isTaken = false;
  function giveText(event: ClipboardEvent) {
    event.clipboardData?.setData('text/plain', text);
    event.preventDefault();
    event.stopImmediatePropagation();
    isTaken = event.clipboardData !== null;
  }
  window.addEventListener('copy', giveText, { capture: true });
  try {
    return document.execCommand('copy') && isTaken;
  } finally {
    window.removeEventListener('copy', giveText, { capture: true });
  }
}
