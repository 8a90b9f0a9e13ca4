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

  /** Whether an unanswered try had other values than the latest: it may have been taken as well. */
  function isEarlierOpen(row: string): boolean {
    const { unanswered = [], latest = [] } = rows.get(row) ?? {};
    return [...unanswered].some((key) => !latest.includes(key));
  }

  return {
    forTry,
    isEarlierOpen,
    /** The latest try got no answer. */
    leaveOpen(row: string): void {
      const tries = rows.get(row);
      for (const key of tries?.latest ?? []) tries?.unanswered.add(key);
    },
    /** The server judged the latest try and refused it, so it hasn't taken these values earlier either. */
    refuse(row: string): void {
      const { latest = [], unanswered } = rows.get(row) ?? {};
      const [only, another] = latest;
      // Of several changes it isn't told which one was refused.
      if (only && !another) unanswered?.delete(only);
    },
    /** The latest try succeeded. */
    settle(row: string): void {
      rows.delete(row);
    },
  };
}

/** What was sent for one record, by its values and its place among equal ones. */
interface Tries {
  ids: Map<string, string>;
  latest: string[];
  unanswered: Set<string>;
}
