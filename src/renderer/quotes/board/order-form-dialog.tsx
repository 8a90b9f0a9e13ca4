import { queryOptions, useQuery } from '@tanstack/react-query';
import { ClipboardCheck } from 'lucide-react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { phoneText } from '../../customers/picker/picker-texts.ts';
import { toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { isClosedPedido } from './board-rules.ts';
import { checkOrder, newOrderForm, offeredStatuses, orderFormOf } from './order-form.ts';
import { ORDER_ORIGINS, type Pedido } from './pedido-record.ts';
import { createPedido, getPedido, pedidosKey, statusPedidosQuery, updatePedido } from './pedidos.ts';

interface OrderFormDialogProps {
  /** None for a new one. */
  pedido?: Pedido;
  /** Whose the new pedido is. */
  initialCustomer?: Cliente;
  onClose: () => void;
}

/** Open while it is mounted. */
export function OrderFormDialog({ pedido, initialCustomer, onClose }: OrderFormDialogProps) {
  const statusQuery = useQuery(statusPedidosQuery());
  const fresh = useQuery({ ...pedidoToEditQuery(pedido?.id ?? ''), enabled: Boolean(pedido) });
  const statuses = statusQuery.data ?? [];
  const current = fresh.data ?? pedido;
  const form = useForm({
    initial: current ? orderFormOf(current) : newOrderForm(initialCustomer, statuses),
    isReady: statusQuery.isSuccess && (!pedido || fresh.isSuccess),
    check: checkOrder,
  });
  const saving = useSave();
  const isClosed = Boolean(current && isClosedPedido(current, statuses));
  const { origem, status_id } = form.values;
  const failed = [statusQuery, fresh].filter(({ isError }) => isError);

  function save() {
    if (!form.validate((message) => toast.error('Cliente obrigatório', message))) return;
    void saving.run({
      write: (once) =>
        pedido ? form.sendChanges((changes) => updatePedido(pedido.id, changes)) : createPedido(once(form.body)),
      success: pedido
        ? ['Pedido atualizado', 'Pedido atualizado com sucesso.']
        : ['Pedido criado', 'Pedido criado com sucesso.'],
      failure: (error) => toastApiError(toast.error, error, 'Erro ao salvar', 'Não foi possível salvar o pedido.'),
      refresh: () => queryClient.invalidateQueries({ queryKey: pedidosKey }),
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<ClipboardCheck />}
      title={pedido ? 'Editar Pedido' : 'Novo Pedido'}
      subtitle={pedido ? 'Atualize as informações do pedido' : 'Registre o pedido do cliente'}
      saveText={pedido ? 'Atualizar Pedido' : 'Criar Pedido'}
      loading={saving.isSaving}
      disabled={!form.isReady}
      onSave={save}
      onClose={onClose}
    >
      {failed.length > 0 && !form.isReady ? (
        <ErrorState
          title="Não foi possível carregar o pedido."
          retrying={failed.some(({ isFetching }) => isFetching)}
          onRetry={() => failed.forEach(({ refetch }) => void refetch())}
        />
      ) : (
        <div ref={form.ref} inert={!form.isReady} className="space-y-4">
          <CustomerBox cliente={initialCustomer ?? pedido?.cliente} />
          <div className="grid gap-4 sm:grid-cols-2">
            <Field label="Origem">
              <Select
                placeholder="Selecione"
                options={[...new Set([...ORDER_ORIGINS, origem])].map((value) => ({ value, label: value }))}
                {...form.field('origem')}
              />
            </Field>
            <Field label="Status" hint={isClosed && 'Pedido finalizado ou cancelado nao permite alteracao de status.'}>
              <Select
                placeholder="Selecione"
                disabled={isClosed}
                options={offeredStatuses(statuses, status_id).map(({ id, descricao }) => ({
                  value: id,
                  label: descricao,
                }))}
                {...form.field('status_id')}
              />
            </Field>
          </div>
          <Field label="Data prevista" hint="Data estimada para a próxima etapa (visita/medição ou orçamento).">
            <DateField {...form.field('data_prevista')} />
          </Field>
          <Field label="Descrição do pedido">
            <TextArea rows={4} placeholder="Ex: Medição para armário de cozinha..." {...form.text('descricao')} />
          </Field>
        </div>
      )}
    </FormModal>
  );
}

/** Read anew at each opening, and only once. */
const pedidoToEditQuery = (id: string) =>
  queryOptions({
    queryKey: ['pedido-em-edicao', id],
    queryFn: () => getPedido(id),
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });

function CustomerBox({ cliente }: { cliente: Pick<Cliente, 'nome' | 'telefone' | 'email'> | undefined }) {
  const facts = [cliente?.telefone && phoneText(cliente.telefone), cliente?.email].filter(Boolean);
  if (!cliente?.nome && facts.length === 0) return null;
  return (
    <section className="rounded-card bg-canvas px-4 py-3 wrap-anywhere">
      <h3 className="text-xs text-ink-muted">Cliente selecionado</h3>
      <p className="text-base font-medium">{cliente?.nome}</p>
      <p className="text-ink-muted">{facts.join(' · ')}</p>
    </section>
  );
}
