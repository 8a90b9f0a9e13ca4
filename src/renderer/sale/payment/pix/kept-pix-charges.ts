import { useMemo, useSyncExternalStore } from 'react';
import { getCompanyId } from '../../../data/session/session.ts';
import { createStore } from '../../../shell/store.ts';
import type { KeptPixCharge } from './cobranca-pix-record.ts';

/**
 * PIX Online charges with what they are paid for. Each stays on this device, in its company, until its payment is booked or
 * given up, past reloads and logins.
 */
export function keptPixCharges<Kept extends { charge: KeptPixCharge }>(name: string) {
  const changes = createStore(0);
  const storageKey = () => `${name}:${getCompanyId()}`;
  const readAll = () => parse<Kept>(localStorage.getItem(storageKey()));
  const others = (kept: Kept) => readAll().filter((other) => idOf(other) !== idOf(kept));

  function store(all: readonly Kept[]): void {
    try {
      if (all.length > 0) localStorage.setItem(storageKey(), JSON.stringify(all));
      else localStorage.removeItem(storageKey());
    } catch {
      // A full storage must not stop the payment.
    }
    changes.set(changes.get() + 1);
  }

  /** Other tabs tell of their changes by an event. */
  function subscribe(listener: () => void): () => void {
    const end = changes.subscribe(listener);
    window.addEventListener('storage', listener);
    return () => {
      end();
      window.removeEventListener('storage', listener);
    };
  }

  return {
    keep: (kept: Kept) => store([...others(kept), kept]),
    forget: (kept: Kept) => store(others(kept)),
    /** As it is kept by now. */
    latest: (kept: Kept) => readAll().find((other) => idOf(other) === idOf(kept)) ?? kept,
    /** The one that waits longest comes first. */
    useAll(): readonly Kept[] {
      const stored = useSyncExternalStore(subscribe, () => localStorage.getItem(storageKey()));
      return useMemo(() => parse(stored), [stored]);
    },
  };
}

function parse<Kept>(stored: string | null): readonly Kept[] {
  try {
    const all = JSON.parse(stored ?? '[]');
    return Array.isArray(all) ? all : [];
  } catch {
    return [];
  }
}

function idOf({ charge }: { charge: KeptPixCharge }): string {
  return charge.created.gateway_payment_id;
}
