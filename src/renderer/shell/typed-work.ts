import { useEffect, useState } from 'react';
import type { RouterOptions } from 'wouter';
import { getCompanyId, getSessionIdentity } from '../data/session/session.ts';

type Leave = () => void;

/** Of the page that holds typed work. */
let askFirst: ((leave: Leave) => void) | null = null;

/** For the router: no way leads to another page before the one that holds typed work has asked. */
export const askForTypedWork: NonNullable<RouterOptions['aroundNav']> = (navigate, to, options) => {
  const leave = () => navigate(to, options);
  if (askFirst) askFirst(leave);
  else leave();
};

/**
 * For a page whose form is long work, and which `TypedWorkQuestion` asks for: while something has been typed, neither a way to
 * another page nor a reload takes it unasked.
 */
export function useTypedWork(isChanged: boolean) {
  const [leave, setLeave] = useState<Leave | null>(null);

  useEffect(() => {
    if (!isChanged) return;
    const owner = currentOwner();
    const ask = (event: BeforeUnloadEvent) => {
      // After a change of company or user the page must go: it would save into the other one's data.
      if (askFirst && currentOwner() === owner) event.preventDefault();
    };
    window.addEventListener('beforeunload', ask);
    askFirst = (next) => setLeave(() => next);
    return () => {
      window.removeEventListener('beforeunload', ask);
      askFirst = null;
    };
  }, [isChanged]);

  return {
    /** Goes where the user wanted to go, while the question is open. */
    leave,
    stay: () => setLeave(null),
    /** The work is saved: the next way out is free. */
    release() {
      askFirst = null;
    },
  };
}

const currentOwner = () => JSON.stringify([getCompanyId(), getSessionIdentity().usuarioId]);

export type TypedWork = ReturnType<typeof useTypedWork>;
