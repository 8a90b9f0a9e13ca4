// What the interface calls, and browsers lack that shops still use. The build's target only changes syntax.

/** Chrome has these since 110, and 109 is the last one for Windows 7 and 8.1. */
const copying: Pick<unknown[], 'toReversed' | 'toSorted' | 'toSpliced' | 'with'> & ThisType<unknown[]> = {
  toReversed() {
    return [...this].reverse();
  },
  toSorted(compare) {
    return [...this].sort(compare);
  },
  toSpliced(...change: [number, number, ...unknown[]]) {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
  with(index, value) {
    const copy = [...this];
    copy.splice(index, 1, value);
    return copy;
  },
};

for (const [name, value] of Object.entries(copying)) {
  if (name in Array.prototype) continue;
  // Not enumerable, as the browser's own: `for … in` over a list would meet it.
  Object.defineProperty(Array.prototype, name, { value, writable: true, configurable: true });
}

/** Chrome 120, Safari 17. */
URL.canParse ??= (address, base) => {
  try {
    return Boolean(new URL(address, base));
  } catch {
    return false;
  }
};

/** Safari 17.4. */
Element.prototype.checkVisibility ??= function () {
  return this.getClientRects().length > 0 && getComputedStyle(this).visibility === 'visible';
};
