import { useEffect, useMemo, useRef, useState } from 'react';

export interface ListRow {
  id: string | number;
}

export interface RowSelection<Row extends ListRow> {
  /** In the order of their selection, each as it was last listed. */
  rows: Row[];
  /** Those of them that are on another page or outside the filters. */
  unlisted: Row[];
  /** Whether all listed rows are selected, nothing is, or something in between. */
  coverage: boolean | 'mixed';
  canToggleAll: boolean;
  /** The rows on the screen aren't those that are asked for: none can be selected or taken out. */
  isWaiting: boolean;
  has: (row: Row) => boolean;
  toggle: (row: Row) => void;
  /** Adds the listed rows; when none is missing, clears everything. */
  toggleAll: () => void;
  drop: (rows: readonly Row[]) => void;
  clear: () => void;
  /** After an edit: the list's answer doesn't renew a selected row that it leaves out. One that can't be read is dropped. */
  readAgain: (row: Row, read: () => Promise<Row>) => Promise<void>;
}

interface SelectionOptions {
  /** Rows that the list leaves are no longer selected. Otherwise they stay so across pages and filters. */
  onlyListed?: boolean;
  /** The rows are still those of another search, filter or page: the answer, or the end of the typing, is awaited. */
  isWaiting?: boolean;
}

/** The ticked rows of a list. */
export function useSelection<Row extends ListRow>(
  listed: readonly Row[] | undefined,
  { onlyListed = false, isWaiting = false }: SelectionOptions = {},
): RowSelection<Row> {
  const [ids, setIds] = useState<ReadonlySet<Row['id']>>(new Set());
  const listedById = useMemo(() => byId(listed ?? []), [listed]);
  const lastSeen = useRef<readonly Row[]>([]);

  const { rows, unlisted } = useMemo(() => findRows(ids, listedById, lastSeen.current), [ids, listedById]);
  useEffect(() => {
    lastSeen.current = rows;
  }, [rows]);

  function change(how: 'add' | 'delete', changed: readonly Row[]) {
    setIds((before) => {
      const next = new Set(before);
      for (const { id } of changed) next[how](id);
      return next;
    });
  }
  const add = (added: readonly Row[]) => change('add', added);
  const drop = (dropped: readonly Row[]) => change('delete', dropped);
  const clear = () => setIds(new Set());

  async function readAgain(row: Row, read: () => Promise<Row>) {
    if (!ids.has(row.id)) return;
    const fresh = await read().catch(() => null);
    if (!fresh) return drop([row]);
    lastSeen.current = lastSeen.current.map((seen) => (seen.id === row.id ? fresh : seen));
    setIds((before) => new Set(before));
  }

  if (onlyListed && listed && unlisted.length > 0) drop(unlisted);
  const coversListed = rows.length - unlisted.length === listedById.size;

  return {
    rows,
    unlisted,
    coverage: rows.length > 0 && (coversListed || 'mixed'),
    canToggleAll: !isWaiting && listedById.size + rows.length > 0,
    isWaiting,
    has: ({ id }) => ids.has(id),
    toggle: (row) => (ids.has(row.id) ? drop([row]) : add([row])),
    toggleAll: () => (coversListed ? clear() : add(listed ?? [])),
    drop,
    clear,
    readAgain,
  };
}

/** In one pass, for a selection may hold tens of thousands. */
function findRows<Row extends ListRow>(
  ids: ReadonlySet<Row['id']>,
  listedById: ReadonlyMap<Row['id'], Row>,
  lastSeen: readonly Row[],
) {
  const rows: Row[] = [];
  const unlisted: Row[] = [];
  let seenById: Map<Row['id'], Row> | undefined;
  for (const id of ids) {
    let row = listedById.get(id);
    if (!row) {
      seenById ??= byId(lastSeen);
      row = seenById.get(id);
      if (row) unlisted.push(row);
    }
    if (row) rows.push(row);
  }
  return { rows, unlisted };
}

function byId<Row extends ListRow>(rows: readonly Row[]): Map<Row['id'], Row> {
  const found = new Map<Row['id'], Row>();
  for (const row of rows) found.set(row.id, row);
  return found;
}
