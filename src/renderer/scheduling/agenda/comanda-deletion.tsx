import { toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { MoneyBack } from '../../sales/cancellation/money-back.tsx';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { useDeletion } from '../../shell/page/use-deletion.ts';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { agendamentoItensKey } from '../agendamento-itens.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { agendamentosKey, excluirComandaAgendamento } from '../agendamentos.ts';
import { forgetRemovals } from '../comanda/use-comanda-lines.ts';

interface ComandaDeletionProps {
  agendamento: Agendamento;
  onClose: () => void;
  /** Before `onClose`. */
  onDeleted: () => void;
  /** Heads the toast with the server's reason. */
  failureTitle?: string;
}

/** Asks before an appointment's comanda is deleted, with the sale that it became. It stays open when that fails. */
export function ComandaDeletion({ agendamento, onClose, onDeleted, failureTitle }: ComandaDeletionProps) {
  const cancelarVenda = agendamento.venda_id !== null;
  const texts = cancelarVenda ? ofBilled : ofOpen;
  const deletion = useDeletion<Agendamento>({
    remove: ({ id }) => excluirComandaAgendamento(id, { cancelarVenda }),
    refresh() {
      if (cancelarVenda) refreshAfterSale();
      void queryClient.invalidateQueries({ queryKey: agendamentoItensKey });
      return queryClient.invalidateQueries({ queryKey: agendamentosKey });
    },
  });

  async function remove() {
    const isDeleted = await deletion([agendamento], {
      success: ['Comanda removida', texts.success],
      failure: ({ error }) => toastApiError(toast.error, error, failureTitle, 'Não foi possível excluir a comanda.'),
    });
    if (!isDeleted) return;
    forgetRemovals(agendamento.id);
    onDeleted();
    onClose();
  }

  return (
    <Confirmation
      open
      onOpenChange={(open) => !open && onClose()}
      title={texts.title}
      description={
        <>
          {texts.question}
          <MoneyBack vendaIds={[agendamento.venda_id]} className="mt-2" />
        </>
      }
    >
      <ConfirmationCancel />
      <ConfirmationAction
        variant="danger"
        onClick={(event) => {
          event.preventDefault();
          void remove();
        }}
      >
        {texts.action}
      </ConfirmationAction>
    </Confirmation>
  );
}

const ofOpen = {
  title: 'Excluir comanda',
  question: 'Deseja excluir esta comanda do agendamento?',
  action: 'Excluir comanda',
  success: 'A comanda foi removida com sucesso.',
};

const ofBilled = {
  title: 'Excluir e cancelar venda',
  question: 'Esta comanda ja gerou uma venda. Deseja excluir a comanda e cancelar a venda vinculada?',
  action: 'Excluir e cancelar',
  success: 'A comanda foi removida e a venda vinculada foi cancelada.',
};
