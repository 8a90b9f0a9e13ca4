import { useQuery } from '@tanstack/react-query';
import { CalendarSync, Pencil, Trash } from 'lucide-react';
import { useState } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { formatCurrency } from '../../data/money.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { Loading } from '../../shell/ui/loading.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { ContaPagarRecorrente } from '../conta-recorrente-record.ts';
import { contasRecorrentesQuery, excluirContaPagarRecorrente, refreshRules } from '../contas-recorrentes.ts';
import { useBillDeletion } from '../use-bill-deletion.tsx';
import { ContaPagarRecorrenteForm } from './conta-pagar-recorrente-form.tsx';
import { MADE_BILLS_HINT } from './rule-form.ts';

interface ContasPagarRecorrentesModalProps {
  isOpen: boolean;
  onClose: () => void;
}

/** The rules, each with what it makes and since when. */
export function ContasPagarRecorrentesModal({ isOpen, onClose }: ContasPagarRecorrentesModalProps) {
  return isOpen && <RuleList onClose={onClose} />;
}

function RuleList({ onClose }: { onClose: () => void }) {
  const { data: regras, isError, isFetching, refetch } = useQuery(contasRecorrentesQuery());
  const [editing, setEditing] = useState<ContaPagarRecorrente | null>(null);
  const leaveForm = () => setEditing(null);
  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<CalendarSync />}
      title="Contas Recorrentes"
      subtitle="Lista de contas recorrentes cadastradas"
      hideActions
      onClose={onClose}
    >
      {!regras ? (
        isError ? (
          <ErrorState title="Erro ao carregar recorrentes." retrying={isFetching} onRetry={() => refetch()} />
        ) : (
          <Loading>Carregando...</Loading>
        )
      ) : regras.length === 0 ? (
        <EmptyState icon={<CalendarSync />} title="Nenhuma conta recorrente encontrada." />
      ) : (
        <ul className="divide-y divide-line">
          {regras.map((regra) => (
            <RuleRow key={regra.id} regra={regra} onEdit={() => setEditing(regra)} />
          ))}
        </ul>
      )}
      <ContaPagarRecorrenteForm
        isOpen={editing !== null}
        initialData={editing ?? undefined}
        onClose={leaveForm}
        onVoltar={leaveForm}
      />
    </FormModal>
  );
}

function RuleRow({ regra, onEdit }: { regra: ContaPagarRecorrente; onEdit: () => void }) {
  const { id, descricao, categoria_nome, fornecedor_nome, tipo_conta, primeira_data, fim_data } = regra;
  const deletion = useBillDeletion({
    title: 'Confirmar exclusão',
    description: `Deseja realmente excluir a recorrência "${descricao}"? Esta ação pode ser desfeita pelo administrador. ${MADE_BILLS_HINT}`,
    save: {
      write: () => excluirContaPagarRecorrente(id),
      success: ['Recorrência excluída', 'Recorrência marcada como excluída.'],
      failure: () => toast.error('Erro', 'Erro ao excluir recorrência.'),
      refresh: refreshRules,
    },
  });
  return (
    <li className="flex flex-wrap items-center gap-x-3 gap-y-1 py-2">
      <div className="min-w-40 flex-1">
        <p className="wrap-anywhere">
          <span className="font-medium">{descricao}</span>
          <span className="text-ink-muted"> · {categoria_nome || fornecedor_nome || tipo_conta}</span>
        </p>
        <p className="text-xs text-ink-muted">
          {primeira_data ? formatDateBR(primeira_data) : '-'}
          {fim_data && ` — até ${formatDateBR(fim_data)}`}
        </p>
      </div>
      <span className="money font-semibold">{formatCurrency(regra.valor)}</span>
      <Badge>{regra.frequencia}</Badge>
      <span className="ml-auto flex">
        <IconButton label="Editar recorrente" onClick={onEdit}>
          <Pencil />
        </IconButton>
        <IconButton label="Excluir recorrente" disabled={deletion.isDeleting} onClick={deletion.ask}>
          <Trash />
        </IconButton>
      </span>
      {deletion.question}
    </li>
  );
}
