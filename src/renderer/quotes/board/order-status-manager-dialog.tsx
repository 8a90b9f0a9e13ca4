/*
 * Lists the statuses that the company made itself and lets the user search, create, edit and
 * delete them. The list comes from the same query as the board's columns, and is narrowed first to
 * the company's own statuses and then by the search text. Two pieces of state decide which dialog
 * lies on top: the form for a new or edited status, or the question before a deletion. Nothing is
 * deleted until that question is confirmed.
 */
import { useQuery } from '@tanstack/react-query';
import { Tags } from 'lucide-react';
import { useState } from 'react';
import { parseDateValue } from '../../data/dates.ts';
import { matchesSearch } from '../../data/search-text.ts';
import {
  ManagerCard,
  ManagerCards,
  ManagerCardsSkeleton,
  ManagerDialog,
  type ManagerDialogProps,
} from '../../products/registries/manager-dialog.tsx';
import { RecordButtons } from '../../products/registries/record-buttons.tsx';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { ListStates } from '../../shell/page/list-states.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { OrderStatusFormDialog } from './order-status-form-dialog.tsx';
import { isCustomStatus, type StatusPedido } from './pedido-record.ts';
import { deleteOrderStatus, statusPedidosKey, statusPedidosQuery } from './pedidos.ts';
import { statusRefusal } from './status-refusal.ts';

/** The company's own statuses. The built-in ones stay as they are. */
export function OrderStatusManagerDialog({ isOpen, onClose }: ManagerDialogProps) {
  const [search, setSearch] = useState('');
  // Three cases in one state: null shows no form, an empty object opens it for a new status, and
  // an object with a status opens it to edit that one. The object is spread into the form's props,
  // so its key has to stay `status`.
  const [editing, setEditing] = useState<{ status?: StatusPedido } | null>(null);
  const [doomed, setDoomed] = useState<StatusPedido | null>(null);
  // Asks the server for nothing while the dialog is closed. The key is that of the board's own
  // query, so statuses the board has already read show at once.
  const query = useQuery({ ...statusPedidosQuery(), enabled: isOpen });
  // The server's list also has built-in and deleted statuses, which must not get edit and delete
  // buttons. Stays undefined until there is data, so that a list not yet read differs from an
  // empty one.
  const own = query.data?.filter((status) => isCustomStatus(status) && !status.excluido);
  // One save serves all the cards, so while a deletion runs each card's buttons are told that
  // something is being deleted.
  const deletion = useSave();

  // Runs after the confirmation. It refreshes the statuses alone, not the lists of pedidos.
  function remove({ id }: StatusPedido) {
    void deletion.run({
      write: () => deleteOrderStatus(id),
      failure: (error) =>
        toast.error('Não foi possível excluir o status', statusRefusal(error, 'Erro ao excluir status.')),
      refresh: [statusPedidosKey],
    });
  }

  return (
    <ManagerDialog
      isOpen={isOpen}
      onClose={onClose}
      heading={{ icon: <Tags />, title: 'Gerenciar Status Personalizados' }}
      search={{ placeholder: 'Buscar status...', value: search, onChange: setSearch }}
      create={{ label: 'Novo Status', run: () => setEditing({}) }}
    >
      <ListStates
        rows={own?.filter(({ descricao }) => matchesSearch(search, descricao))}
        query={query}
        skeleton={<ManagerCardsSkeleton />}
        empty={
          <EmptyState
            icon={<Tags />}
            title={search ? 'Nenhum status encontrado' : 'Nenhum status cadastrado'}
            description={
              search ? 'Tente ajustar os termos de busca' : 'Comece criando seu primeiro status personalizado'
            }
          />
        }
      >
        {(statuses) => (
          <ManagerCards>
            {statuses.map((status) => (
              <ManagerCard
                key={status.id}
                name={status.descricao}
                buttons={
                  <RecordButtons
                    editLabel="Editar status"
                    deleteLabel="Excluir status"
                    isDeleting={deletion.isSaving}
                    onEdit={() => setEditing({ status })}
                    onDelete={() => setDoomed(status)}
                  />
                }
              >
                <span className="size-3 rounded-full" style={{ backgroundColor: status.cor_hexa ?? undefined }} />
                Criado em {writtenDay(status.criado_em)}
              </ManagerCard>
            ))}
          </ManagerCards>
        )}
      </ListStates>
      {editing && (
        <OrderStatusFormDialog
          {...editing}
          failure={editing.status ? 'Não foi possível editar o status' : 'Não foi possível criar o status'}
          onClose={() => setEditing(null)}
        />
      )}
      {doomed && (
        <ConfirmDialog
          variant="destructive"
          title="Confirmar exclusão"
          description={`Deseja realmente excluir o status "${doomed.descricao}"?`}
          confirmText="Excluir"
          onConfirm={() => remove(doomed)}
          onClose={() => setDoomed(null)}
        />
      )}
    </ManagerDialog>
  );
}

/** As in 07 dez 2026. */
function writtenDay(date: StatusPedido['criado_em']): string {
  // In pt-BR this gives "07 de dez. de 2026". Taking out both " de " leaves "07 dez. 2026", and
  // taking out the dot leaves "07 dez 2026". A date that can't be parsed skips all of it and reads
  // "Não informado".
  const day = parseDateValue(date)?.toLocaleDateString('pt-BR', { day: '2-digit', month: 'short', year: 'numeric' });
  return day?.replaceAll(' de ', ' ').replace('.', '') ?? 'Não informado';
}
