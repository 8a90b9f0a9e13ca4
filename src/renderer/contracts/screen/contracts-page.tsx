/*
 * Lays out the contracts screen with its two tabs, contracts and models, which share one search
 * box, one selection bar and one frame. The hooks own the lists, the dialogs, the delivery steps
 * and the deletions; the page wires them together and picks what the current tab shows. Typed text
 * flows through a deferred search into the list of the visible tab, and row actions flow back into
 * `dialogs.open` or a deletion. Both lists stay mounted across a change of tab, so their state has
 * to be cleared by hand.
 */
import { BellRing, FileSignature, FileText, Plus } from 'lucide-react';
import { useDeferredValue, useState } from 'react';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import { ActionButton } from '../../shell/page/action.tsx';
import { DataTable } from '../../shell/page/data-table.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader, type PageMetric } from '../../shell/page/page-header.tsx';
import { PagingFooter } from '../../shell/page/paging-footer.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { SelectionBar } from '../../shell/page/selection-bar.tsx';
import { useRoomyView } from '../../shell/page/use-roomy-view.ts';
import type { ListRow, RowSelection } from '../../shell/page/use-selection.ts';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import type { ContratoResumo } from '../contrato-record.ts';
import { useContractDelivery } from '../delivery/use-contract-delivery.tsx';
import { contractColumns } from './contract-columns.tsx';
import { useContractActions } from './use-contract-actions.tsx';
import { useContractDialogs } from './use-contract-dialogs.ts';
import { useContractList } from './use-contract-list.ts';
import { modelColumns, useModelList } from './use-model-list.tsx';

// They bring half of the system along, for which the list doesn't wait.
const ContractDialogs = lazyDialog(() => import('./contract-dialogs.tsx'), 'ContractDialogs');

/**
 * Also the values of the view switch and the word put into the search placeholder, as in 'Buscar
 * modelos...'.
 */
type Tab = 'contratos' | 'modelos';

/** The contracts of the business and the models that they are written from, under one search box. */
export function ContractsPage() {
  const [tab, setTab] = useState<Tab>('contratos');
  // Kept as typed, spaces included, so that the input doesn't lose them; only the search is
  // trimmed.
  const [typed, setTyped] = useState('');
  // The list is searched at once, but never before the next key.
  const search = useDeferredValue(typed.trim());
  const showsContracts = tab === 'contratos';
  const viewMode = useRoomyView();

  const dialogs = useContractDialogs();
  // Hooks must run on every render, so both lists are always called. The hidden one gets an empty
  // search, and typing on one tab never searches the other.
  const contracts = useContractList(showsContracts ? search : '');
  const models = useModelList(showsContracts ? '' : search, (modelo) => dialogs.open({ name: 'modelForm', modelo }));
  const delivery = useContractDelivery();
  // Needs the three hooks above: the selection for deletions, the dialogs to open, and the
  // delivery steps that come first among a row's actions.
  const actions = useContractActions(contracts.selection, dialogs, delivery.statusActions);

  // Used by the header button and by the empty state, so both start the same flow at the customer
  // step.
  const createContract = { label: 'Novo Contrato', icon: Plus, run: () => dialogs.open({ name: 'customer' }) };
  const createModel = { label: 'Novo Modelo', icon: Plus, run: () => dialogs.open({ name: 'modelForm' }) };

  // The search and the selections would otherwise survive the change, since the page stays
  // mounted. Text typed for contracts would then search the models, and rows ticked earlier would
  // still be ticked on the way back.
  function changeTab(next: Tab) {
    setTab(next);
    setTyped('');
    contracts.resetFilters();
    contracts.selection.clear();
    models.selection.clear();
  }

  // While the password question shows, `ContractDialogs` is taken off the screen, yet
  // `dialogs.dialog` keeps its value. Refusing the password therefore brings the removal dialog
  // back, mounted anew.
  return (
    <PageFrame
      header={
        <PageHeader
          icon={FileSignature}
          title="Contratos"
          subtitle="Contratos emitidos e modelos reutilizáveis"
          isFetching={contracts.query.isFetching || dialogs.isReading}
          metrics={metricsOf(contracts.loaded ?? [])}
          actions={
            showsContracts ? (
              <>
                <IconButton
                  label="Notificação de vencimento"
                  variant="secondary"
                  onClick={() => dialogs.open({ name: 'notices' })}
                >
                  <BellRing />
                </IconButton>
                <ActionButton variant="primary" action={createContract} />
              </>
            ) : (
              <ActionButton variant="primary" action={createModel} />
            )
          }
        />
      }
      filters={
        <>
          <SearchFilterBar
            searchPlaceholder={`Buscar ${tab}...`}
            searchValue={typed}
            onSearchChange={setTyped}
            selects={showsContracts ? contracts.selects : []}
          />
          <SelectionBar
            {...(showsContracts
              ? ofListed(contracts.selection, contracts.rows)
              : ofListed(models.selection, models.rows))}
            actions={(showsContracts ? actions : models).ofSelection}
          >
            <ViewSwitch label="Lista" choices={tabs} value={tab} onValueChange={changeTab} className="max-sm:*:px-2" />
          </SelectionBar>
        </>
      }
      footer={showsContracts && <PagingFooter paging={contracts.paging} noun="contrato(s)" />}
    >
      {showsContracts ? (
        <DataTable
          rows={contracts.rows}
          query={contracts.query}
          failed="Erro ao carregar contratos"
          columns={contractColumns}
          viewMode={viewMode}
          selection={contracts.selection}
          actions={actions.ofRow}
          empty={
            <EmptyState
              icon={<FileSignature />}
              title="Nenhum contrato encontrado"
              description={
                contracts.loaded?.length ? 'Tente ajustar os filtros.' : 'Crie o primeiro contrato para começar.'
              }
            >
              {!search && contracts.loaded?.length === 0 && (
                <Button icon={<Plus />} onClick={createContract.run}>
                  {createContract.label}
                </Button>
              )}
            </EmptyState>
          }
        />
      ) : (
        <DataTable
          rows={models.rows}
          query={models.query}
          failed="Erro ao carregar modelos"
          columns={modelColumns}
          viewMode={viewMode}
          selection={models.selection}
          actions={models.ofRow}
          empty={
            <EmptyState
              icon={<FileText />}
              title="Nenhum modelo encontrado"
              description="Crie um modelo para reutilizar em vários contratos."
            >
              {!search && (
                <Button icon={<Plus />} onClick={createModel.run}>
                  {createModel.label}
                </Button>
              )}
            </EmptyState>
          }
        />
      )}
      {/* The question of a deletion would lie over the owner's password and the opening of the register. */}
      {actions.questions}
      {dialogs.dialog && !actions.questions && (
        <ContractDialogs
          dialogs={dialogs}
          deleteRental={actions.deleteRental}
          onUnavailable={() => dialogs.open(null)}
        />
      )}
      {delivery.dialogs}
    </PageFrame>
  );
}

/**
 * `as const` keeps the values literal, so that the switch can hand them to `changeTab` as a `Tab`.
 */
const tabs = [
  { value: 'contratos', label: 'Contratos' },
  { value: 'modelos', label: 'Modelos' },
] as const;

/**
 * Counts what the server sent for the search and status, before the page's own filters and paging.
 * With two 'aberto', one 'entregue', one 'finalizado' and one 'cancelado' it gives 5 contratos, 3
 * ativos and 1 finalizados; the cancelled one counts only in the total.
 */
function metricsOf(loaded: readonly ContratoResumo[]): PageMetric[] {
  // The status is lowercased but the arguments are not, so they must be written in lower case.
  const count = (...statuses: string[]) =>
    loaded.filter(({ status }) => statuses.includes(status.toLowerCase())).length;
  const metrics: PageMetric[] = [
    { label: 'contratos', value: loaded.length, color: 'slate' },
    { label: 'ativos', value: count('aberto', 'ativo', 'assinado', 'entregue'), color: 'green' },
    { label: 'finalizados', value: count('finalizado'), color: 'blue' },
  ];
  // Zeros are dropped, so an empty or not yet loaded list shows no metrics at all.
  return metrics.filter(({ value }) => value !== 0);
}

/** The box ticks the rows of this page, and leaves those of others as they are. */
function ofListed<Row extends ListRow>(selection: RowSelection<Row>, listed: readonly Row[] = []) {
  // Compared with true itself, so a partly ticked page doesn't count as all selected. The length
  // check keeps an empty page from offering to untick nothing.
  const areAllSelected = selection.coverage === true && listed.length > 0;
  return {
    selection: {
      ...selection,
      canToggleAll: !selection.isWaiting && listed.length > 0,
      // With every row of the page ticked, only those rows are dropped, and ticks on other pages
      // remain. Otherwise the selection's own `toggleAll` runs.
      toggleAll: () => (areAllSelected ? selection.drop(listed) : selection.toggleAll()),
    },
    toggleText: areAllSelected ? `Desmarcar (${listed.length})` : 'Selecionar todos',
  };
}
