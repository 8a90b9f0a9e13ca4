import { Eye, Plus, Trash2, Wrench } from 'lucide-react';
import { useState } from 'react';
import { useLocation } from 'wouter';
import { type Action, ActionButton } from '../../shell/page/action.tsx';
import { DataTable } from '../../shell/page/data-table.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader } from '../../shell/page/page-header.tsx';
import { PagingFooter } from '../../shell/page/paging-footer.tsx';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { useRoomyView } from '../../shell/page/use-roomy-view.ts';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { useMayOpen } from '../../shell/routing/use-may-open.ts';
import { pedidosKey } from '../board/pedidos.ts';
import { JobListToolbar } from '../list/job-list-toolbar.tsx';
import { ALL_STATUSES, JOBS_PER_PAGE, useJobList } from '../list/use-job-list.ts';
import { orcamentosKey } from '../orcamentos.ts';
import type { OrdemServico, OrdemServicoListaPaginada } from '../ordem-servico-record.ts';
import { excluirOrdemServico, ordensServicoKey, ordensServicoQuery } from '../ordens-servico.ts';
import { serviceOrderColumns } from './service-order-columns.tsx';
import { OrdemServicoDetailModal } from './service-order-detail-modal.tsx';

export function OrdensServicoScreen() {
  const [, navigate] = useLocation();
  const list = useJobList(({ search, status }, page) => ({
    ...ordensServicoQuery(search, status, page, JOBS_PER_PAGE),
    select: pageOfOrders,
  }));
  const [shown, setShown] = useState<OrdemServico | null>(null);
  const actions = useServiceOrderActions(list.selection, setShown);
  const viewMode = useRoomyView();
  const { total } = list.paging;
  const create = {
    label: 'Nova Ordem',
    icon: Plus,
    run: () => navigate('/ordens-servico/criar'),
    hidden: !useMayOpen()('/ordens-servico/criar'),
  };

  return (
    <PageFrame
      header={
        <PageHeader
          icon={Wrench}
          title="Ordens de Serviço"
          subtitle="Gerencie as ordens de serviço da oficina"
          isFetching={list.query.isFetching}
          metrics={[{ label: 'ordens', value: total, icon: Wrench, hidden: total === 0 }]}
          actions={<ActionButton variant="primary" action={create} />}
        />
      }
      filters={
        <JobListToolbar
          list={list}
          searchPlaceholder="Buscar por número, cliente ou veículo..."
          statuses={statuses}
          actions={actions.ofSelection}
        />
      }
      footer={<PagingFooter paging={list.paging} noun="ordem(ns)" />}
    >
      <DataTable
        rows={list.rows}
        query={list.query}
        failed="Erro ao carregar ordens de serviço"
        viewMode={viewMode}
        columns={serviceOrderColumns}
        selection={list.selection}
        actions={actions.ofRow}
      />
      {shown && (
        <OrdemServicoDetailModal
          key={shown.id}
          id={shown.id}
          listed={shown}
          onFaturarNoCaixa={({ id }) => navigate(`/pos?os=${encodeURIComponent(id)}`)}
          onClose={() => setShown(null)}
        />
      )}
    </PageFrame>
  );
}

function useServiceOrderActions(selection: RowSelection<OrdemServico>, open: (order: OrdemServico) => void) {
  const deleteRows = useDeletion({
    remove: ({ id }: OrdemServico) => excluirOrdemServico(id),
    refresh: [ordensServicoKey, orcamentosKey, pedidosKey],
    selection,
  });

  const ofRow = (order: OrdemServico): Action[] => [
    { label: 'Ver', icon: Eye, run: () => open(order) },
    {
      label: 'Excluir',
      icon: Trash2,
      danger: true,
      confirm: { title: 'Confirmar exclusão', description: `Deseja realmente excluir a OS ${order.numero}?` },
      run: () =>
        deleteRows([order], {
          success: ['Sucesso', 'Ordem de serviço excluída com sucesso!'],
          fallback: 'Erro ao excluir ordem de serviço',
        }),
    },
  ];

  const ofSelection: Action[] = [
    {
      label: 'Excluir selecionados',
      icon: Trash2,
      danger: true,
      confirm: {
        title: 'Confirmar exclusão em lote',
        description: `Deseja remover ${selection.rows.length} ordem(ns) de serviço selecionada(s)? Esta ação não pode ser desfeita.`,
        confirmText: 'Excluir',
      },
      run: () =>
        deleteRows(selection.rows, {
          success: ['Sucesso', 'Ordens de serviço excluídas com sucesso!'],
          fallback: 'Erro ao excluir ordens de serviço',
        }),
    },
  ];

  return { ofRow, ofSelection };
}

const pageOfOrders = (answer: OrdemServicoListaPaginada) => ({
  data: answer.data ?? [],
  total: answer.pagination?.total ?? 0,
});

const statuses = [
  { value: ALL_STATUSES, label: 'Status: Todos' },
  { value: 'aberta', label: 'Aberta' },
  { value: 'andamento', label: 'Andamento' },
  { value: 'pausada', label: 'Pausada' },
  { value: 'concluida', label: 'Concluída' },
  { value: 'cancelada', label: 'Cancelada' },
];
