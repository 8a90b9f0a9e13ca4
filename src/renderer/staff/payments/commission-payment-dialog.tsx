import { useQuery } from '@tanstack/react-query';
import { HandCoins } from 'lucide-react';
import { useState } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import { queryClient } from '../../data/query-client.ts';
import { askBeforeLeaving } from '../../shell/ask-before-leaving.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { ErrorState } from '../../shell/ui/error-state.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { walkRows } from '../../shell/ui/tables/row-keys.ts';
import { toast } from '../../shell/ui/toast.ts';
import { comissoesKey } from '../comissoes.ts';
import { commissionAccountQuery } from './commission-account.ts';
import { commissionPayment, type PaidMember } from './commission-payment.ts';
import { ItemPayment } from './item-payment.tsx';
import { IncompletePayment, payCommission } from './pay-commission.ts';
import { PaymentConfirmation } from './payment-confirmation.tsx';
import { RevenuePayment } from './revenue-payment.tsx';

interface CommissionPaymentDialogProps {
  isOpen: boolean;
  onClose: () => void;
  colaborador: PaidMember;
  /** In reais. */
  valoresDetalhados: { pacotes: number };
}

/** Works out what a member gets for their sales up to today, and registers it. */
export function CommissionPaymentDialog({ isOpen, ...props }: CommissionPaymentDialogProps) {
  return isOpen && <PaymentDialog key={props.colaborador.id} {...props} />;
}

function PaymentDialog({ onClose, colaborador, valoresDetalhados }: Omit<CommissionPaymentDialogProps, 'isOpen'>) {
  const account = useQuery(commissionAccountQuery(colaborador.id));
  const earnsOnRevenue = Boolean(account.data?.faturamento);
  const [unticked, setUnticked] = useState<ReadonlySet<string>>(new Set());
  const [isConfirming, setConfirming] = useState(false);
  const [note, setNote] = useState('');
  const saving = useSave();
  const rows = useDialogKeys(walkRows);

  const payment = account.data && commissionPayment(account.data, unticked);
  const canRegister = account.isSuccess && !account.isFetching && payment?.canRegister === true;
  const ticks = {
    has: (id: string) => !unticked.has(id),
    toggle: (id: string) => setTicked([id], unticked.has(id)),
    setAll: setTicked,
  };

  function setTicked(ids: readonly string[], isTicked: boolean) {
    const changed = new Set(ids);
    setUnticked((before) => new Set(isTicked ? [...before].filter((id) => !changed.has(id)) : [...before, ...ids]));
  }

  function register() {
    if (!payment || !canRegister) return;
    void saving.run({
      write: () => askBeforeLeaving(() => payCommission(colaborador.id, payment, note)),
      success: [
        'Pagamento registrado!',
        `Pagamento ${earnsOnRevenue ? 'líquido' : 'liquido'} de ${formatCentavos(payment.liquido)} para ${colaborador.nome}.`,
      ],
      failure: tellFailure,
      // The paid member has left the list by the time it can be clicked again.
      refresh: () => queryClient.invalidateQueries({ queryKey: comissoesKey }),
      onSaved: onClose,
    });
  }

  function tellFailure(error: unknown) {
    const isIncomplete = error instanceof IncompletePayment;
    const reason = isIncomplete ? error.message : refusalMessage(error, 'Não foi possível concluir. Tente novamente.');
    toast.error('Erro ao registrar pagamento', reason);
    if (isIncomplete) onClose();
    else void account.refetch();
  }

  return (
    <FormModal
      isOpen
      onClose={() => !saving.isSaving && onClose()}
      title="Pagar/Ver cálculo"
      headerIcon={<HandCoins />}
      hideSaveButton
      secondaryActions={
        <Button
          variant="primary"
          busy={account.isPending && 'Carregando...'}
          disabled={!canRegister}
          onClick={() => setConfirming(true)}
        >
          Registrar pagamento de {formatCentavos(payment?.liquido ?? 0)}
        </Button>
      }
    >
      <div ref={rows} className="space-y-3">
        <FailedRead account={account} />
        {account.isPending && <LoadingRows />}
        {account.data && payment && earnsOnRevenue && (
          <RevenuePayment colaborador={colaborador} account={account.data} payment={payment} ticks={ticks} />
        )}
        {account.data && payment && !earnsOnRevenue && (
          <ItemPayment
            colaborador={colaborador}
            account={account.data}
            payment={payment}
            pacotes={valoresDetalhados.pacotes}
            ticks={ticks}
          />
        )}
      </div>
      {isConfirming && account.data && payment && (
        <PaymentConfirmation
          nome={colaborador.nome}
          account={account.data}
          payment={payment}
          ticks={ticks}
          note={note}
          onNoteChange={setNote}
          failedRead={<FailedRead account={account} />}
          canRegister={canRegister}
          isRegistering={saving.isSaving}
          onConfirm={register}
          onClose={() => !saving.isSaving && setConfirming(false)}
        />
      )}
    </FormModal>
  );
}

/** Nothing is paid by lists that may have changed since. */
function FailedRead({
  account,
}: {
  account: { data?: object; isError: boolean; isFetching: boolean; refetch: () => unknown };
}) {
  if (account.data) return <FailedReadNotice query={account}>Não foi possível atualizar os valores.</FailedReadNotice>;
  return account.isError && <ErrorState onRetry={() => account.refetch()} retrying={account.isFetching} />;
}
