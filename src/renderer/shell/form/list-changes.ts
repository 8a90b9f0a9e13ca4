import { changedFields } from './changed-fields.ts';

interface ListEdit<Entry> {
  /** As it is stored by now. */
  stored: readonly Entry[];
  /** As the form was filled with it. */
  before: readonly Entry[];
  typed: readonly Entry[];
  /** What an entry is known by once it is stored. */
  idOf: (entry: Entry) => string | undefined;
  /** After a lost answer, the stored entry of an equal mark is the one that the form has added. */
  markOf: (entry: Entry) => string;
}

/** The stored list with what a form has changed, for a route that replaces the whole list: what others changed meanwhile stays. */
export function withListChanges<Entry extends { ordem: number }>(edit: ListEdit<Entry>): Entry[] {
  const { stored, before, typed, idOf, markOf } = edit;
  const sameIn = (entries: readonly Entry[], entry: Entry) => {
    const id = idOf(entry);
    return id ? entries.find((one) => idOf(one) === id) : undefined;
  };

  const kept = typed.flatMap((entry) => {
    const entryBefore = sameIn(before, entry);
    if (!entryBefore) return entry;
    const changes = changedFields({ ...entryBefore, ordem: entry.ordem }, entry);
    const entryNow = sameIn(stored, entry);
    if (!entryNow && Object.keys(changes).length === 0) return [];
    return { ...(entryNow ?? entry), ...changes };
  });
  const addedByOthers = stored.filter(
    (entry) => !sameIn(before, entry) && !typed.some((one) => markOf(one) === markOf(entry)),
  );
  return [...kept, ...addedByOthers].map((entry, ordem) => ({ ...entry, ordem }));
}
