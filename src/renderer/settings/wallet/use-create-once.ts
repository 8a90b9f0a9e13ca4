import { useRef } from 'react';
import { mayHaveBeenTaken } from '../../data/api-error.ts';

interface Creation<Item> {
  /** The records there are before it; absent when they couldn't be read. */
  known: readonly Item[] | undefined;
  send: () => Promise<Item>;
  /** Whether a record is what `send` makes. */
  matches: (item: Item) => boolean;
}

/** The wallet's routes know no `offline_id`: after a lost answer, only the list tells whether the record was made. */
export function useCreateOnce<Item extends { id: string }>(readList: () => Promise<Item[]>) {
  const beforeLostAnswer = useRef<readonly Item[]>(undefined);

  async function findMade(matches: Creation<Item>['matches']): Promise<Item | undefined> {
    const before = beforeLostAnswer.current;
    return before && (await readList()).find((item) => matches(item) && !before.some(({ id }) => id === item.id));
  }

  async function create({ known, send, matches }: Creation<Item>): Promise<Item> {
    const madeEarlier = await findMade(matches);
    if (madeEarlier) return madeEarlier;
    try {
      return await send();
    } catch (error) {
      if (!mayHaveBeenTaken(error)) throw error;
      beforeLostAnswer.current ??= known;
      const made = await findMade(matches).catch(() => undefined);
      if (made) return made;
      throw error;
    }
  }

  /** From here on, an equal record is meant as another one. */
  function forget(): void {
    beforeLostAnswer.current = undefined;
  }

  return { create, forget };
}
