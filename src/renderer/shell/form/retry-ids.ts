import { newId } from '../../data/new-id.ts';

/** Names a body with an `offline_id`: the same one in every try, until the values change or a try succeeds. */
export type Once = <Body extends object>(body: Body) => Body & { offline_id: string };

/** The server may have taken a write whose answer was lost. By its `offline_id` it knows the write when it comes again. */
export function createRetryIds() {
  const rows = new Map<string, Tries>();

  function forTry(row: string): Once {
    const tries: Tries = rows.get(row) ?? { ids: new Map(), latest: [], unanswered: new Set() };
    rows.set(row, tries);
    tries.latest = [];
    return (body) => {
      const values = JSON.stringify(body);
      // Two equal lines of one order are two changes.
      const key = `${tries.latest.filter((earlier) => earlier.endsWith(` ${values}`)).length} ${values}`;
      tries.latest.push(key);
      const offline_id = tries.ids.get(key) ?? newId();
      tries.ids.set(key, offline_id);
      return { ...body, offline_id };
    };
  }

  return {
    forTry,
    /** The latest try got no answer. */
    leaveOpen(row: string): void {
      const tries = rows.get(row);
      for (const key of tries?.latest ?? []) tries?.unanswered.add(key);
    },
    /** The latest try succeeded. Answers whether an unanswered one had other values: it may have been taken as well. */
    settle(row: string): boolean {
      const tries = rows.get(row);
      rows.delete(row);
      return [...(tries?.unanswered ?? [])].some((key) => !tries?.latest.includes(key));
    },
  };
}

/** What was sent for one record, by its values and its place among equal ones. */
interface Tries {
  ids: Map<string, string>;
  latest: string[];
  unanswered: Set<string>;
}
