/*
 * Puts together the staff page: a searchable list shown as a paged table or as cards, with dialogs
 * for creating a member and for payments. The list hook supplies the rows that match the search
 * and the selection over them; the selection then feeds the actions, which serve table rows, cards
 * and the selection bar alike. Opening a member, from an action or right after creation, means
 * navigating to the profile route. The header's figures come from the full query result, not from
 * the searched rows.
 */
import { Plus, UserRoundCog, Users, Wallet } from 'lucide-react';
import { useState } from 'react';
import { useLocation } from 'wouter';
import { pathSegment } from '../../../data/path-segment.ts';
import { lazyDialog } from '../../../shell/lazy-dialog.tsx';
import { ActionButton } from '../../../shell/page/action.tsx';
import { DataTable } from '../../../shell/page/data-table.tsx';
import { PageFrame } from '../../../shell/page/page-frame.tsx';
import { PageHeader, type PageMetric } from '../../../shell/page/page-header.tsx';
import { usePagedRows } from '../../../shell/page/paging.ts';
import { PagingFooter } from '../../../shell/page/paging-footer.tsx';
import { SearchFilterBar } from '../../../shell/page/search-filter-bar.tsx';
import { SelectionBar } from '../../../shell/page/selection-bar.tsx';
import { useViewMode } from '../../../shell/page/use-view-mode.ts';
import { ViewModeToggle } from '../../../shell/page/view-mode-toggle.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { useMobileViewport } from '../../../shell/use-mobile-viewport.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { CreateStaffDialog } from './create-staff-dialog.tsx';
import { StaffCard } from './staff-card.tsx';
import { staffColumns } from './staff-columns.tsx';
import { useStaffActions } from './use-staff-actions.tsx';
import { useStaffList } from './use-staff-list.ts';

/**
 * Loaded through a dynamic import, so the payments code isn't part of what this page needs to
 * start.
 */
const StaffPaymentsModal = lazyDialog(() => import('../../payments/staff-payments-modal.tsx'), 'StaffPaymentsModal');

export function StaffListPage() {
  const { query, shown, selection, search, setSearch } = useStaffList();
  const [viewMode, setViewMode] = useViewMode('colaboradores_view_mode');
  // The viewport hook has to stay on the left of the &&. On the right it would be skipped whenever
  // the mode isn't 'list', and React needs the same hooks to run on every render.
  const showsTable = !useMobileViewport() && viewMode === 'list';
  // Pages of ten rows, used only by the table; cards get all of the shown rows. The hook still
  // runs in card view, since it can't be called conditionally.
  const table = usePagedRows(shown, 10, { search });
  const [, navigate] = useLocation();
  // The id goes through pathSegment before it becomes part of the route.
  const open = (id: string) => navigate(`/colaboradores/${pathSegment(id)}`);
  // Must follow useStaffList, whose selection it acts on; the label of the bulk action changes
  // with the number of selected rows.
  const actions = useStaffActions(selection, open);
  const [isCreating, setCreating] = useState(false);
  // One action shared by the header button and the button in the empty state, so both open the
  // same dialog under the same label.
  const create = { label: 'Novo Colaborador', icon: Plus, run: () => setCreating(true) };
  // Left mounted, so that it keeps its filters.
  const [payments, setPayments] = useState<'open' | 'closed' | null>(null);

  // The payments modal isn't mounted until it is first opened. Closing it sets 'closed', which
  // hides it but keeps its state, while onUnavailable sets null and unmounts it, so that the next
  // press mounts it afresh. The empty state offers creation only when the whole staff list is
  // empty, not when a search merely finds nobody. A created member's profile opens only if the
  // response carries an id.
  return (
    <PageFrame
      header={
        <PageHeader
          icon={UserRoundCog}
          title="Colaboradores"
          subtitle="Gerencie os colaboradores e permissões do sistema"
          isFetching={query.isFetching}
          metrics={metricsOf(query.data)}
          actions={
            <>
              <ActionButton variant="primary" action={create} />
              <ActionButton action={{ label: 'Pagamentos', icon: Wallet, run: () => setPayments('open') }} />
            </>
          }
        />
      }
      filters={
        <>
          <SearchFilterBar
            searchPlaceholder="Buscar colaboradores..."
            searchValue={search}
            onSearchChange={setSearch}
          />
          <SelectionBar
            selection={selection}
            actions={actions.ofSelection}
            toggleText={selection.coverage === true ? `Desmarcar ${selection.rows.length}` : 'Selecionar todos'}
          >
            <ViewModeToggle viewMode={viewMode} onViewModeChange={setViewMode} />
          </SelectionBar>
        </>
      }
      footer={showsTable && <PagingFooter paging={table.paging} noun="colaborador(es)" />}
    >
      <DataTable
        rows={showsTable ? table.rows : shown}
        query={query}
        columns={staffColumns(actions.blocking)}
        selection={selection}
        actions={actions.ofRow}
        viewMode={viewMode}
        card={(colaborador) => (
          <StaffCard
            colaborador={colaborador}
            selection={selection}
            blocking={actions.blocking}
            actions={actions.ofRow(colaborador)}
          />
        )}
        empty={
          <EmptyState
            icon={<Users />}
            title="Nenhum colaborador encontrado"
            description="Tente ajustar a busca ou adicione um novo colaborador"
          >
            {query.data?.length === 0 && (
              <Button icon={<Plus />} onClick={create.run}>
                {create.label}
              </Button>
            )}
          </EmptyState>
        }
      />
      <CreateStaffDialog
        isOpen={isCreating}
        onClose={() => setCreating(false)}
        onCreated={({ id }) => id && open(id)}
      />
      {payments && (
        <StaffPaymentsModal
          isOpen={payments === 'open'}
          onClose={() => setPayments('closed')}
          onUnavailable={() => setPayments(null)}
        />
      )}
    </PageFrame>
  );
}

/** Of the whole staff, whatever is being searched. */
function metricsOf(staff: readonly Colaborador[] | undefined): PageMetric[] {
  // No figures until the list has loaded, rather than zeros that would look like a real count.
  if (!staff) return [];
  // A record without bloqueado counts as active, the same default that the switches use.
  const blocked = staff.filter(({ bloqueado }) => bloqueado).length;
  // Active members are the remainder, so the two groups add up to the total: 12 members with 2
  // blocked give 12, 10 and 2. With nobody blocked the third figure is hidden.
  return [
    { label: 'total', value: staff.length, icon: Users, color: 'slate' },
    { label: 'ativos', value: staff.length - blocked, color: 'green' },
    { label: 'bloqueados', value: blocked, color: 'red', hidden: blocked === 0 },
  ];
}
