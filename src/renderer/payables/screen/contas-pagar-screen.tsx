/*
 * Fetches the bills that match the search, narrows them by month, year and category, and shows the
 * rest on a board with the dialogs to enter, edit and repeat them. The search goes into the query,
 * while the filters work on what it returned, so changing a filter needs no new fetch. The screen
 * holds all the state: the filter row is given the filters and reports changes, and the entry
 * dialogs get a function that tells whether a saved bill falls outside them.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { CalendarSync, Plus, WalletCards } from 'lucide-react';
import { useMemo, useState } from 'react';
import { BoardSkeleton } from '../../shell/board/board-skeleton.tsx';
import { ActionButton } from '../../shell/page/action.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { REMINDER_MONTH_NAMES } from '../../shell/reminders/month-names.ts';
import { Button } from '../../shell/ui/button.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { MetricBadge } from '../../shell/ui/metric-badge.tsx';
import { useDeviceDay } from '../../shell/use-business-day.ts';
import { ContasPagarKanban } from '../board/contas-pagar-kanban.tsx';
import type { ContaPagar, StatusContaPagar } from '../conta-pagar-record.ts';
import { contasPagarQuery } from '../contas-pagar.ts';
import { contasRecorrentesQuery } from '../contas-recorrentes.ts';
import { ContaPagarEditDialog } from '../entry/conta-pagar-edit-dialog.tsx';
import { ContaPagarManualForm } from '../entry/conta-pagar-manual-form.tsx';
import { NovaContaPagarChooser } from '../entry/nova-conta-pagar-chooser.tsx';
import { ContasPagarRecorrentesModal } from '../recurring/contas-pagar-recorrentes-modal.tsx';
import {
  ALL,
  type BillFilters,
  categoryOptions,
  type FilteredBill,
  filterBills,
  hiddenBillText,
  presentMonth,
  yearOptions,
} from './bill-filters.ts';

/** The bills to pay, on a board of four columns. */
export function ContasPagarScreen() {
  const [search, setSearch] = useState('');
  const today = useDeviceDay();
  // Null until a filter is picked, and again after "Limpar". While it is null, the filters follow
  // the day, so a screen left open moves on to the new month.
  const [chosen, setFilters] = useState<BillFilters | null>(null);
  // The time makes this a local date. A bare "2026-03-01" is read as UTC, which in São Paulo is
  // still the evening of 28 February, and the filter would open on the wrong month.
  const filters = useMemo(() => chosen ?? presentMonth(new Date(`${today}T00:00`)), [chosen, today]);
  const [dialog, setDialog] = useState<'chooser' | 'manual' | 'rules' | null>(null);
  // The bill as it stood when it was opened: a later fetch doesn't replace it here.
  const [editing, setEditing] = useState<ContaPagar | null>(null);
  const close = () => setDialog(null);

  // The previous result stays as `data` while a new search loads, so typing doesn't bring the
  // skeleton back.
  const query = useQuery({ ...contasPagarQuery(search), placeholderData: keepPreviousData });
  // Read only to decide whether the "Recorrentes" button is offered. The empty default keeps it
  // away while the rules load or when they can't be read.
  const { data: rules = [] } = useQuery(contasRecorrentesQuery());
  const contas = query.data;
  // Counts what the search returned, before the filters, so an overdue bill of an earlier month
  // still shows in the header.
  const count = (status: StatusContaPagar) => contas?.filter((conta) => conta.status === status).length ?? 0;
  const whereHidden = (bill: FilteredBill) => hiddenBillText(bill, filters);
  // Undefined until there is a first result. An empty list is truthy, so a search that finds
  // nothing shows an empty board and not the skeleton.
  const shown = useMemo(() => contas && filterBills(contas, filters), [contas, filters]);

  // As long as there is data the board stays up, even when a later read fails. The full error
  // state with its retry is for when there is none.
  return (
    <PageFrame
      header={
        <PageHeader
          icon={WalletCards}
          title="Contas a Pagar"
          subtitle="Gerencie suas contas a pagar de forma organizada"
          isFetching={query.isFetching}
          metrics={[
            { label: 'pendentes', value: count('pendente'), color: 'blue', hidden: !contas },
            { label: 'vencendo', value: count('vencendo'), color: 'orange', hidden: count('vencendo') === 0 },
            { label: 'vencidas', value: count('vencida'), color: 'red', hidden: count('vencida') === 0 },
          ]}
          actions={
            <>
              <ActionButton
                variant="primary"
                action={{ label: 'Nova Conta', icon: Plus, run: () => setDialog('chooser') }}
              />
              {rules.length > 0 && (
                <ActionButton action={{ label: 'Recorrentes', icon: CalendarSync, run: () => setDialog('rules') }} />
              )}
            </>
          }
        />
      }
      filters={
        <>
          <SearchFilterBar
            searchPlaceholder="Buscar por descrição, fornecedor ou categoria..."
            searchValue={search}
            onSearchChange={setSearch}
          />
          <BillFilterRow
            contas={contas ?? []}
            overdue={count('vencida')}
            shown={shown ?? []}
            filters={filters}
            onChange={setFilters}
          />
        </>
      }
    >
      {shown ? (
        <>
          <FailedReadNotice query={query}>Não foi possível carregar as contas a pagar.</FailedReadNotice>
          <ContasPagarKanban contas={shown} onOpen={setEditing} />
        </>
      ) : query.isError ? (
        <ErrorState
          title="Não foi possível carregar as contas a pagar."
          retrying={query.isFetching}
          onRetry={() => query.refetch()}
        />
      ) : (
        <BoardSkeleton />
      )}
      <NovaContaPagarChooser isOpen={dialog === 'chooser'} onClose={close} onSelectManual={() => setDialog('manual')} />
      <ContaPagarManualForm
        isOpen={dialog === 'manual'}
        onClose={close}
        onVoltar={() => setDialog('chooser')}
        whereHidden={whereHidden}
      />
      <ContasPagarRecorrentesModal isOpen={dialog === 'rules'} onClose={close} />
      <ContaPagarEditDialog conta={editing} onClose={() => setEditing(null)} whereHidden={whereHidden} />
    </PageFrame>
  );
}

interface BillFilterRowProps {
  contas: readonly ContaPagar[];
  /** Of all months. */
  overdue: number;
  /**
   * Only its length is used, for the "3 de 12" beside "Limpar".
   */
  shown: readonly ContaPagar[];
  filters: BillFilters;
  /** Null for the present month. */
  onChange: (filters: BillFilters | null) => void;
}

/**
 * Keeps no state of its own: each choice goes up through `onChange` and comes back in `filters`.
 */
function BillFilterRow({ contas, overdue, shown, filters, onChange }: BillFilterRowProps) {
  const usual = presentMonth();
  // Compares values, so picking the present month by hand counts as unchanged, and neither the
  // count nor "Limpar" appears.
  const isChanged = filters.month !== usual.month || filters.year !== usual.year || filters.category.value !== ALL;
  const years = useMemo(() => yearOptions(contas, filters.year), [contas, filters.year]);
  const categories = categoryOptions(contas, filters.category);
  // Gives the month and year selects their common props. A change sends the whole set, so picking
  // a year also fixes the month on show, which then stops following the day.
  const filter = (name: 'month' | 'year') => ({
    value: filters[name],
    onValueChange: (value: string) => onChange({ ...filters, [name]: value }),
    className: filterClasses,
  });

  // The select hands back only an id, but the filter keeps the name too, so the whole option is
  // looked up. An id that isn't on the list changes nothing.
  function chooseCategory(id: string) {
    const category = categories.find(({ value }) => value === id);
    if (category) onChange({ ...filters, category });
  }

  return (
    <div className="flex flex-wrap items-center gap-2">
      <div className="grid min-w-72 flex-1 grid-cols-3 sm:min-w-96 gap-2">
        <Select aria-label="Mês" placeholder="Mês" options={months} {...filter('month')} />
        <Select aria-label="Ano" placeholder="Ano" options={years} {...filter('year')} />
        <Select
          aria-label="Categoria"
          placeholder="Categoria"
          options={categories}
          value={filters.category.value}
          onValueChange={chooseCategory}
          className={filterClasses}
        />
      </div>
      {/* The page header has no room for its metrics below `lg`. */}
      {overdue > 0 && (
        <span className="lg:hidden">
          <MetricBadge color="red">{overdue} vencidas</MetricBadge>
        </span>
      )}
      {isChanged && (
        <div className="flex items-center gap-2">
          <span className="text-ink-muted">
            {shown.length} de {contas.length}
          </span>
          <Button variant="quiet" onClick={() => onChange(null)}>
            Limpar
          </Button>
        </div>
      )}
    </div>
  );
}

/**
 * Can stand below the component that uses it, because that reads it only when it renders, after
 * the module has loaded.
 */
const filterClasses = 'border-line-strong hover:border-edge';

/**
 * The index starts at 0, so the first name gets "1" and the last "12", as `BillFilters` expects.
 */
const months = [
  { value: ALL, label: 'Todos os meses' },
  ...REMINDER_MONTH_NAMES.map((label, month) => ({ value: String(month + 1), label })),
];
