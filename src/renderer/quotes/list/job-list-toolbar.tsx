/*
 * Draws the search field, then the selection bar with the status filter inside it. It holds no
 * state of its own: values and setters come from the list, so typing or choosing a status goes
 * straight to the list's hook, which also decides when the selection is emptied.
 */
import type { Action } from '../../shell/page/action.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { SelectionBar } from '../../shell/page/selection-bar.tsx';
import type { ListRow } from '../../shell/page/use-selection.ts';
import type { Option } from '../../shell/ui/fields/option-keys.ts';
import { Select } from '../../shell/ui/fields/select.tsx';
import type { JobList } from './use-job-list.ts';

interface JobListToolbarProps<Row extends ListRow> {
  /**
   * Only what the toolbar uses; the rows, the query and the paging stay with the page.
   */
  list: Pick<JobList<Row>, 'selection' | 'typed' | 'setTyped' | 'status' | 'setStatus'>;
  searchPlaceholder: string;
  /**
   * Each value reaches setStatus unchanged, so the option that lifts the filter has to carry
   * ALL_STATUSES.
   */
  statuses: readonly Option[];
  /** What can be done to the selected rows. */
  actions: readonly Action[];
}

/** The filters above quotes or service orders, and what can be done to the selected ones. */
export function JobListToolbar<Row extends ListRow>({ list, ...texts }: JobListToolbarProps<Row>) {
  const { selection, typed, setTyped, status, setStatus } = list;
  return (
    <>
      <SearchFilterBar searchPlaceholder={texts.searchPlaceholder} searchValue={typed} onSearchChange={setTyped} />
      <SelectionBar
        selection={selection}
        actions={texts.actions}
        toggleText={selection.coverage === true ? `Desmarcar (${selection.rows.length})` : 'Selecionar todos'}
      >
        <Select
          aria-label="Status"
          value={status}
          onValueChange={setStatus}
          options={texts.statuses}
          className="w-44 border-line-strong hover:border-edge sm:w-60"
        />
      </SelectionBar>
    </>
  );
}
