import type { QueryKey } from '@tanstack/react-query';
import { useState } from 'react';
import { queryClient } from '../../data/query-client.ts';

interface InstantChange<Answer> {
  /** The record that is changed. */
  id: string;
  /** Puts the change into the lists that have been read, before the server has answered. */
  show: () => void;
  /** Takes only this change back. */
  undo: () => void;
  write: () => Promise<Answer>;
  onSaved?: (answer: Answer) => void;
  onFailed: (error: unknown) => void;
}

/**
 * Changes that show at once, such as a card that is let go in another column. Those of one record are sent one after the
 * other, and only the last one's failure is undone. The lists under `queryKey` are read again once all are answered.
 */
export function useInstantChange(queryKey: QueryKey) {
  const [writes] = useState(() => new Map<string, Promise<unknown>>());

  return async function change<Answer>({ id, show, undo, write, onSaved, onFailed }: InstantChange<Answer>) {
    // A read under way would bring the old state back, and so does its cancelling.
    await queryClient.cancelQueries({ queryKey });
    show();

    const earlier = writes.get(id)?.catch(() => undefined) ?? Promise.resolve();
    const sent = earlier.then(write);
    writes.set(id, sent);
    const isLatest = () => writes.get(id) === sent;
    try {
      const answer = await sent;
      onSaved?.(answer);
    } catch (error) {
      if (isLatest()) undo();
      onFailed(error);
    }
    if (isLatest()) writes.delete(id);
    if (writes.size === 0) void queryClient.invalidateQueries({ queryKey });
  };
}
