import { Plus, WandSparkles } from 'lucide-react';
import { useState } from 'react';
import { ActionButton } from '../../shell/page/action.tsx';
import { DataTable } from '../../shell/page/data-table.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader, type PageMetric } from '../../shell/page/page-header.tsx';
import { usePagedRows } from '../../shell/page/paging.ts';
import { PagingFooter } from '../../shell/page/paging-footer.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { SelectionBar } from '../../shell/page/selection-bar.tsx';
import { useViewMode } from '../../shell/page/use-view-mode.ts';
import { ViewModeToggle } from '../../shell/page/view-mode-toggle.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import type { Servico } from '../servico-record.ts';
import { ServiceCard } from './service-card.tsx';
import { serviceColumns } from './service-columns.tsx';
import { ServiceFormDialog } from './service-form-dialog.tsx';
import { useServiceActions } from './use-service-actions.ts';
import { useServiceList } from './use-service-list.ts';

export function ServicesPage() {
  const { query, shown, selection, ...filters } = useServiceList();
  const [viewMode, setViewMode] = useViewMode('servicos-view-mode');
  const showsTable = !useMobileViewport() && viewMode === 'list';
  const table = usePagedRows(shown);
  const [editing, setEditing] = useState<{ servico?: Servico } | null>(null);
  const actions = useServiceActions(selection, (servico) => setEditing({ servico }));
  const create = () => setEditing({});

  return (
    <PageFrame
      header={
        <PageHeader
          icon={WandSparkles}
          title="Serviços"
          subtitle="Gerencie os serviços prestados pela sua empresa"
          isFetching={query.isFetching}
          metrics={metricsOf(shown ?? [])}
          actions={
            <ActionButton
              variant="primary"
              action={{ label: 'Novo Serviço', icon: Plus, run: create, disabled: query.isPending }}
            />
          }
        />
      }
      filters={
        <>
          <SearchFilterBar
            searchPlaceholder="Buscar serviços..."
            searchValue={filters.typed}
            onSearchChange={filters.setTyped}
            selects={[filters.categoryFilter]}
          />
          <FailedReadNotice query={filters.categories}>Não foi possível carregar as categorias.</FailedReadNotice>
          <SelectionBar selection={selection} actions={actions.ofSelection}>
            <ViewModeToggle viewMode={viewMode} onViewModeChange={setViewMode} />
          </SelectionBar>
        </>
      }
      footer={showsTable && <PagingFooter paging={table.paging} noun="serviço(s)" />}
    >
      <DataTable
        rows={showsTable ? table.rows : shown}
        query={query}
        columns={serviceColumns}
        selection={selection}
        actions={actions.ofRow}
        viewMode={viewMode}
        card={(servico) => <ServiceCard servico={servico} selection={selection} actions={actions.ofRow(servico)} />}
        empty={<NoServices isFiltered={filters.isFiltered} onCreate={create} />}
      />
      <ServiceFormDialog isOpen={editing !== null} servico={editing?.servico} onClose={() => setEditing(null)} />
    </PageFrame>
  );
}

function metricsOf(shown: readonly Servico[]): PageMetric[] {
  const count = (counts: (servico: Servico) => unknown) => shown.filter(counts).length;
  const metrics: PageMetric[] = [
    { label: 'serviços', value: shown.length, icon: WandSparkles, color: 'slate' },
    { label: 'ativos', value: count(({ ativo }) => ativo), color: 'green' },
    { label: 'com tempo', value: count(({ tempo_estimado_minutos }) => tempo_estimado_minutos > 0), color: 'amber' },
    {
      label: 'sem categoria',
      value: count(({ categoria, categoria_id }) => !categoria && !categoria_id),
      color: 'purple',
    },
  ];
  return metrics.filter(({ value }) => value !== 0);
}

function NoServices({ isFiltered, onCreate }: { isFiltered: boolean; onCreate: () => void }) {
  return (
    <EmptyState
      icon={<WandSparkles />}
      title="Nenhum serviço encontrado"
      description={
        isFiltered
          ? 'Tente ajustar os filtros para localizar os serviços desejados.'
          : 'Comece cadastrando seu primeiro serviço para organizar o catálogo da empresa.'
      }
    >
      {!isFiltered && (
        <Button icon={<Plus />} onClick={onCreate}>
          Cadastrar primeiro serviço
        </Button>
      )}
    </EmptyState>
  );
}
