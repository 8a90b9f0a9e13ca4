import { toastApiError } from '../../data/api-error.ts';
import { type Save, useSave } from '../form/use-save.ts';
import { toast } from '../ui/toast.ts';
import type { ListRow, RowSelection } from './use-selection.ts';

interface Deletion<Row extends ListRow> {
  /** The request that deletes one row, by `deleteRecord`. */
  remove: (row: Row) => Promise<unknown>;
  /** Read again whatever the outcome. */
  refresh: NonNullable<Save<void>['refresh']>;
  selection?: RowSelection<Row>;
}

interface DeletionTexts {
  /** The toast when every row is gone. */
  success: Save<void>['success'];
  /** What the error toast says when the first failure gives no reason. */
  fallback?: string;
  /** In place of that toast. */
  failure?: (outcome: { deleted: number; failed: number; error: unknown }) => unknown;
}

/** Deletes one row or a selection. It waits for every answer, so that only the rows that are still there stay selected. */
export function useDeletion<Row extends ListRow>({ remove, refresh, selection }: Deletion<Row>) {
  const saving = useSave();

  return function deleteRows(rows: readonly Row[], { success, fallback, failure }: DeletionTexts): Promise<boolean> {
    let deleted: Row[] = [];
    return saving.run({
      row: rows.map(({ id }) => id).join(),
      async write() {
        const answers = await Promise.allSettled(rows.map((row) => remove(row)));
        deleted = rows.filter((_, place) => answers[place]?.status === 'fulfilled');
        selection?.drop(deleted);
        const refused = answers.find((answer) => answer.status === 'rejected');
        if (refused) throw refused.reason;
      },
      success,
      failure: (error) =>
        failure
          ? failure({ deleted: deleted.length, failed: rows.length - deleted.length, error })
          : toastApiError(toast.error, error, 'Erro', fallback),
      refresh,
    });
  };
}
