const VALID_FOR_MS = 6 * 60 * 60 * 1000;

type TabStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;

/** A table's accepted PIN, kept in the browser tab for an evening. Where the browser keeps nothing, it is typed again. */
export function storedPin(mesaId: string, storage: () => TabStorage = () => sessionStorage, now = Date.now) {
  const name = `mesa-pin-${mesaId}`;

  /** Forgets an entry that is too old or unreadable. */
  function read(): string | null {
    const { pin, ts } = attempt(() => JSON.parse(storage().getItem(name) ?? '')) ?? {};
    if (pin && typeof pin === 'string' && now() - ts < VALID_FOR_MS) return pin;
    forget();
    return null;
  }

  function keep(pin: string): void {
    attempt(() => storage().setItem(name, JSON.stringify({ pin, ts: now() })));
  }

  function forget(): void {
    attempt(() => storage().removeItem(name));
  }

  return { read, keep, forget };
}

function attempt<Result>(work: () => Result): Result | undefined {
  try {
    return work();
  } catch {
    return undefined;
  }
}
