import { CircleExclamationPoint } from 'lucide-react';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { SuccessDialog } from '../../../shell/success-dialog.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { IfoodCancelDialog } from '../ifood/ifood-cancel-dialog.tsx';
import type { OrderActions } from '../orders/use-order-actions.ts';
import { RefusalDialog } from './refusal-dialog.tsx';

/** What the actions of an order ask and tell. */
export function OrderDialogs({ actions }: { actions: OrderActions }) {
  const { refused, cancelled, success, failure, running } = actions;
  return (
    <>
      {refused && (
        <RefusalDialog
          pedido={refused}
          isRefusing={running === 'refuse'}
          onRefuse={(motivo) => actions.refuse(refused, motivo)}
          onClose={actions.keepRefused}
        />
      )}
      <IfoodCancelDialog
        pedido={cancelled}
        isCancelling={running === 'refuse'}
        onCancelOrder={(motivo) => cancelled && actions.cancelAtIfood(cancelled, motivo)}
        onClose={actions.keepCancelled}
        onReasonsFailed={actions.tellReasonsFailure}
      />
      <SuccessDialog
        isOpen={success !== null}
        title={success?.title}
        description={success?.text}
        onClose={actions.closeSuccess}
        primaryAction={{ label: 'Fechar', onClick: actions.closeSuccess }}
      />
      <FormModal
        isOpen={failure !== null}
        size="sm"
        headerIcon={<CircleExclamationPoint />}
        title={failure?.title}
        subtitle={failure?.isUnanswered ? undefined : 'Não foi possível concluir a operação.'}
        customFooter={
          <Button variant="primary" onClick={actions.closeFailure}>
            Fechar
          </Button>
        }
        onClose={actions.closeFailure}
      >
        <p className="whitespace-pre-line">{failure?.text || 'Ocorreu um erro inesperado.'}</p>
      </FormModal>
      {actions.caixaGuardModal}
    </>
  );
}
