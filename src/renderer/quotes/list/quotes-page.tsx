/*
 * Puts the page of quotes together. One hook holds search, status, paging and selection, and feeds
 * the toolbar, the table and the footer; two others supply the actions on rows and the status
 * changes offered in the details. The details open from a row, from its action or from the
 * address, all through the same shown state. The dialog for deleting a converted quote opens from
 * the state of the actions hook instead. Permissions and menus decide which buttons and callbacks
 * are passed on.
 */
import { useQuery } from '@tanstack/react-query';
import { FileText, Plus } from 'lucide-react';
import { useEffect, useState } from 'react';
import { useLocation, useSearch } from 'wouter';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { loadAhead } from '../../shell/lazy-component.ts';
import { lazyDialog } from '../../shell/lazy-dialog.tsx';
import { ActionButton } from '../../shell/page/action.tsx';
import { DataTable } from '../../shell/page/data-table.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { PagingFooter } from '../../shell/page/paging-footer.tsx';
import { useRoomyView } from '../../shell/page/use-roomy-view.ts';
import { useMenuAccess } from '../../shell/routing/menu-access.ts';
import { useMayOpen } from '../../shell/routing/use-may-open.ts';
import { afterPicture } from '../../shell/ui/after-picture.ts';
import type { Orcamento, OrcamentoListaPaginada } from '../orcamento-record.ts';
import { orcamentosQuery } from '../orcamentos.ts';
import { DeleteOrcamentoWithOsDialog } from './delete-converted-quote-dialog.tsx';
import { JobListToolbar } from './job-list-toolbar.tsx';
import { quoteColumns } from './quote-columns.tsx';
import { ALL_STATUSES, JOBS_PER_PAGE, useJobList } from './use-job-list.ts';
import { useQuoteActions } from './use-quote-actions.ts';
import { useQuoteChanges } from './use-quote-changes.ts';

/**
 * Kept out of the page's own code and loaded on demand; the effect below fetches it ahead of the
 * first click.
 */
const OrcamentoDetailModal = lazyDialog(() => import('../details/quote-detail-modal.tsx'), 'OrcamentoDetailModal');

export function OrcamentosScreen() {
  const [, navigate] = useLocation();
  // The query answers with the server's page, and select reshapes it to the rows and total that
  // the list hook expects. Its function is a module constant: a new one on each render would make
  // React Query run it again for unchanged data.
  const list = useJobList(({ search, status }, page) => ({
    ...orcamentosQuery(search, status, page, JOBS_PER_PAGE),
    select: pageOfQuotes,
  }));
  const [shown, setShown] = useShownQuote();
  const actions = useQuoteActions(list.selection, (quote) => setShown({ id: quote.id, listed: quote }));
  // Converting is taken out of the rest because the details get it only where service orders are
  // on the menu.
  const { onConverterParaOS, ...changes } = useQuoteChanges();
  const hasServiceOrders = useMenuAccess().menus.has('ordens de servico');
  const { data: company } = useQuery(empresaAtualQuery());
  const viewMode = useRoomyView();
  const { total } = list.paging;
  // Stands for creating and for editing, since both open the same route.
  const mayWrite = useMayOpen()('/orcamentos/novo');
  const create = {
    label: 'Novo Orçamento',
    icon: Plus,
    run: () => navigate('/orcamentos/novo'),
    hidden: !mayWrite,
  };
  const isListed = list.query.isSuccess;
  // Waits for the list, so that the dialog's code doesn't compete with the first rows. The effect
  // depends on the flag alone, so a refetch that leaves it true doesn't start this again. What
  // afterPicture returns serves as the effect's cleanup.
  useEffect(() => {
    if (!isListed) return;
    return afterPicture(() => loadAhead(OrcamentoDetailModal));
  }, [isListed]);

  return (
    <PageFrame
      header={
        <PageHeader
          icon={FileText}
          title="Orçamentos"
          subtitle="Gerencie Orçamentos e propostas comerciais"
          isFetching={list.query.isFetching}
          metrics={[{ label: 'Orçamentos', value: total, icon: FileText, hidden: total === 0 }]}
          actions={<ActionButton variant="primary" action={create} />}
        />
      }
      filters={
        <JobListToolbar
          list={list}
          searchPlaceholder="Buscar por número do orçamento, nome do cliente..."
          statuses={statuses.filter(({ value }) => hasServiceOrders || value !== 'convertido_os')}
          actions={actions.ofSelection}
        />
      }
      footer={<PagingFooter paging={list.paging} noun="orcamento(s)" />}
    >
      <DataTable
        rows={list.rows}
        query={list.query}
        failed="Erro ao carregar Orçamentos"
        viewMode={viewMode}
        columns={quoteColumns(list.rows ?? [], company?.segmento)}
        selection={list.selection}
        actions={actions.ofRow}
        onRowClick={(quote) => setShown({ id: quote.id, listed: quote })}
      />
      {shown && (
        <OrcamentoDetailModal
          key={shown.id}
          {...shown}
          {...changes}
          onConverterParaOS={hasServiceOrders ? onConverterParaOS : undefined}
          onEditar={mayWrite ? ({ id }) => navigate(`/orcamentos/novo?editar=${encodeURIComponent(id)}`) : undefined}
          onFaturarNoCaixa={({ id }) => navigate(`/pos?orcamento=${encodeURIComponent(id)}`)}
          onClose={() => setShown(null)}
        />
      )}
      {actions.deleting && (
        <DeleteOrcamentoWithOsDialog
          quote={actions.deleting}
          onConfirm={actions.deleteConverted}
          onClose={actions.endDeletion}
        />
      )}
    </PageFrame>
  );
}

interface ShownQuote {
  id: string;
  /**
   * The row that was clicked. Absent when an address opened the quote, as that gives only the id.
   */
  listed?: Orcamento;
}

/** The quote whose details are open. An address such as /orcamentos?ver=12 opens one too, and once. */
function useShownQuote() {
  const [path, navigate] = useLocation();
  // Null without the parameter, which leaves the effect below with nothing to do.
  const asked = new URLSearchParams(useSearch()).get('ver');
  const [shown, setShown] = useState<ShownQuote | null>(null);
  useEffect(() => {
    if (!asked) return;
    setShown({ id: asked });
    // The path comes without its query, so this drops `ver` from the address; otherwise a reload
    // would open the quote again. Replacing the entry keeps the Back button from returning to it.
    // The effect then runs once more with null and stops.
    navigate(path, { replace: true });
  }, [asked]);
  return [shown, setShown] as const;
}

/**
 * The list hook wants the total beside the rows, not inside the pagination.
 */
const pageOfQuotes = ({ data, pagination: { total } }: OrcamentoListaPaginada) => ({ data, total });

/**
 * Only some of the statuses a quote can have are offered. The page drops 'convertido_os' where
 * service orders aren't on the menu.
 */
const statuses = [
  { value: ALL_STATUSES, label: 'Todos os status' },
  { value: 'emitido', label: 'Emitido' },
  { value: 'entregue', label: 'Entregue' },
  { value: 'finalizado', label: 'Finalizado' },
  { value: 'convertido_os', label: 'Convertido para OS' },
  { value: 'cancelado', label: 'Cancelado' },
];
