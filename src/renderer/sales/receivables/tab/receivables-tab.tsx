import { useQuery } from '@tanstack/react-query';
import { LoaderCircle, Search, Users } from 'lucide-react';
import { useDeferredValue, useMemo, useState } from 'react';
import { clientesQuery } from '../../../customers/clientes.ts';
import { DataTable } from '../../../shell/page/data-table.tsx';
import { FailedReadNotice } from '../../../shell/page/list-states.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { FilterSelect } from '../../../shell/ui/fields/filter-select.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { PillFilter } from '../../../shell/ui/pill-filter.tsx';
import { useBusinessDay } from '../../../shell/use-business-day.ts';
import { useShownPeriod } from '../../../shell/use-shown-period.ts';
import { contasReceberQuery } from '../../contas-receber.ts';
import { CustomerDebtPayment } from './customer-debt-payment.tsx';
import { groupColumns } from './group-columns.tsx';
import {
  customerGroups,
  type ReceivableCustomerGroup,
  type ReceivablesView,
  receivables,
} from './receivable-groups.ts';
import { ReceivablesSummary } from './receivables-summary.tsx';
import { SettledRangeFilter } from './settled-range-filter.tsx';
import { SettledSalesDialog } from './settled-sales-dialog.tsx';

/** What customers owe and have paid of their credit sales; a customer's line leads to the payment. */
export function ReceivablesTab() {
  const today = useBusinessDay();
  const [search, setSearch] = useState('');
  const [customer, setCustomer] = useState(ALL);
  const [view, setView] = useState<ReceivablesView>('pendentes');
  const [range, setRange] = useShownPeriod();
  const [opened, setOpened] = useState<ReceivableCustomerGroup | null>(null);

  // The filter's customers, which may be thousands, are asked for once the list is there.
  const list = useQuery({ ...contasReceberQuery({ ...range, clienteId: customer === ALL ? '' : customer }), retry: 1 });
  const customers = useQuery({
    ...clientesQuery(),
    enabled: ({ state }) => list.isFetched || state.data !== undefined,
  });
  const all = useMemo(() => list.data && receivables(list.data, today), [list.data, today]);
  const searched = useDeferredValue(search);
  const groups = useMemo(() => all && customerGroups(all.views[view], searched, today), [all, view, searched, today]);
  const table = useMemo(
    () => <DataTable rows={groups} columns={groupColumns} onRowClick={setOpened} empty={nobodyFound} />,
    [groups],
  );

  return (
    <div className="flex flex-col gap-4">
      <div className="flex flex-wrap items-center gap-x-4 gap-y-3">
        <div className="flex-1 basis-72">
          <h2 className="flex items-center gap-2 text-lg leading-6 font-semibold">
            Contas a Receber
            {list.isFetching && <LoaderCircle aria-hidden className="size-4 animate-spin text-ink-muted" />}
          </h2>
          <p className="text-xs text-ink-muted">Dívidas pendentes aparecem independente da data</p>
        </div>
        <div className="grid flex-2 basis-128 gap-2 sm:grid-cols-2">
          <TextField
            type="search"
            icon={<Search />}
            aria-label="Buscar por venda ou cliente"
            placeholder="Buscar por venda ou cliente"
            value={search}
            onChange={(event) => setSearch(event.target.value)}
          />
          <FilterSelect
            label="Cliente"
            value={customer}
            onValueChange={setCustomer}
            options={[
              { value: ALL, label: 'Todos os clientes' },
              ...(customers.data ?? []).map(({ id, nome }) => ({ value: id, label: nome })),
            ]}
          />
        </div>
      </div>
      <FailedReadNotice query={customers}>Não foi possível carregar os clientes.</FailedReadNotice>
      <ReceivablesSummary all={all} />

      <section className="flex flex-col gap-3">
        <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
          <h3 className="text-base font-semibold">Listagem de vendas</h3>
          <PillFilter
            label="Situação"
            value={view}
            onValueChange={setView}
            choices={views.map(({ value, label }) => ({
              value,
              label: all ? `${label} (${all.views[value].length})` : label,
            }))}
          />
        </div>
        {view === 'quitadas' && <SettledRangeFilter range={range} onRangeChange={setRange} />}
        {list.isError ? (
          <ErrorState title="Erro ao carregar dados" onRetry={() => list.refetch()} retrying={list.isFetching} />
        ) : (
          <>
            <p role="status" className="text-xs text-ink-muted">
              {groups ? countText(groups.length) : 'Carregando...'}
            </p>
            {table}
          </>
        )}
      </section>

      {opened &&
        (opened.totalPendente > 0 && view !== 'quitadas' ? (
          <CustomerDebtPayment group={opened} onClose={() => setOpened(null)} />
        ) : (
          <SettledSalesDialog
            nome={opened.clienteNome}
            sales={groups?.find(({ id }) => id === opened.id)?.vendas ?? []}
            onClose={() => setOpened(null)}
          />
        ))}
    </div>
  );
}

const ALL = 'all';

const views = [
  { value: 'pendentes', label: 'Pendentes' },
  { value: 'vencidas', label: 'Vencidas' },
  { value: 'quitadas', label: 'Quitadas' },
] as const;

const nobodyFound = <EmptyState icon={<Users />} title="Nenhum cliente encontrado" />;

const countText = (count: number) => `${count} ${count === 1 ? 'cliente encontrado' : 'clientes encontrados'}`;
