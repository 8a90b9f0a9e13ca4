import { CircleAlert, Plus, Users } from 'lucide-react';
import { useEffect, useState } from 'react';
import { loadAhead } from '../../shell/lazy-component.ts';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import { type Action, ActionButton } from '../../shell/page/action.tsx';
import { DataTable } from '../../shell/page/data-table.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { PagingFooter } from '../../shell/page/paging-footer.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { useListedCopy } from '../../shell/page/use-listed-copy.ts';
import { useViewMode } from '../../shell/page/use-view-mode.ts';
import { ViewModeToggle } from '../../shell/page/view-mode-toggle.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { CustomerCard } from './customer-card.tsx';
import { customerColumns } from './customer-columns.tsx';
import { CustomersToolbar } from './customers-toolbar.tsx';
import { type PageDialog, useCustomerActions } from './use-customer-actions.ts';
import { useCustomerDeletion } from './use-customer-deletion.tsx';
import { type ListedCustomers, useListedCustomers } from './use-listed-customers.ts';

const PageDialogs = lazyDialog(() => import('./page-dialogs.tsx'), 'PageDialogs');

/** The shop's book of who owes what. */
export function CustomersPage() {
  const list = useListedCustomers();
  const { rows, query, paging, debtorCount, selection } = list;
  const [viewMode, setViewMode] = useViewMode('clientes-view-mode');
  /** Undefined until the first one opens. */
  const [dialog, setDialog] = useState<PageDialog | null>();
  const customer = useListedCopy(dialog?.customer, rows);
  const deletion = useCustomerDeletion(selection);
  const actions = useCustomerActions(setDialog, deletion.askForOne);
  useEffect(() => {
    if (query.isSuccess) void loadAhead(PageDialogs);
  }, [query.isSuccess]);

  return (
    <PageFrame
      header={
        <PageHeader
          icon={Users}
          title="Clientes"
          subtitle="Gerencie seus clientes e créditos"
          isFetching={query.isFetching}
          metrics={[
            { label: 'clientes', value: paging.total, icon: Users, hidden: paging.total === 0 },
            { label: 'com débito', value: debtorCount, icon: CircleAlert, color: 'orange', hidden: debtorCount === 0 },
          ]}
          actions={<ActionButton variant="primary" action={actions.create} />}
        />
      }
      filters={
        <>
          <SearchFilterBar
            searchPlaceholder="Buscar clientes..."
            searchValue={list.typed}
            onSearchChange={list.setTyped}
          />
          <CustomersToolbar list={list} onDeleteSelection={deletion.askForSelection}>
            <ViewModeToggle viewMode={viewMode} onViewModeChange={setViewMode} />
          </CustomersToolbar>
        </>
      }
      footer={<PagingFooter paging={paging} noun="cliente(s)" />}
    >
      <DataTable
        rows={rows}
        query={query}
        columns={customerColumns}
        selection={selection}
        actions={(customer) => Object.values(actions.ofCustomer(customer))}
        card={(customer) => (
          <CustomerCard customer={customer} actions={actions.ofCustomer(customer)} selection={selection} />
        )}
        viewMode={viewMode}
        empty={<NoCustomers list={list} create={actions.create} />}
      />
      {dialog !== undefined && (
        <PageDialogs
          dialog={dialog?.customer && customer ? { ...dialog, customer } : dialog}
          onClose={() => setDialog(null)}
          onUnavailable={() => setDialog(undefined)}
        />
      )}
      {deletion.dialogs}
    </PageFrame>
  );
}

function NoCustomers({ list: { quickFilter, typed }, create }: { list: ListedCustomers; create: Action }) {
  const hint = typed ? 'Tente ajustar a busca' : 'Comece adicionando seu primeiro cliente';
  return (
    <EmptyState icon={<Users />} title="Nenhum cliente encontrado" description={quickFilter?.emptyHint ?? hint}>
      {!typed && (
        <Button icon={<Plus />} disabled={Boolean(create.disabled)} onClick={create.run}>
          Adicionar Cliente
        </Button>
      )}
    </EmptyState>
  );
}
