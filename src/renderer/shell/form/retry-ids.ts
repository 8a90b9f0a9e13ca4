import { newId } from '../../data/new-id.ts';

/** Names a body with an `offline_id`: the same one in every try, until the values change or a try succeeds. */
export type Once = <Body extends object>(body: Body) => Body & { offline_id: string };

/** The server may have taken a write whose answer was lost. By its `offline_id` it knows the write when it comes again. */
export function createRetryIds() {
  const idsByRow = new Map<string, Map<string, string>>();

  function forTry(row: string): Once {
    const ids = idsByRow.get(row) ?? new Map<string, string>();
    idsByRow.set(row, ids);
    const named: string[] = [];
    return (body) => {
      const values = JSON.stringify(body);
      // Two equal lines of one order are two changes.
      const key = `${named.filter((earlier) => earlier === values).length} ${values}`;
      named.push(values);
      const offline_id = ids.get(key) ?? newId();
      ids.set(key, offline_id);
      return { ...body, offline_id };
    };
  }

  return { forTry, forget: (row: string) => void idsByRow.delete(row) };
}
