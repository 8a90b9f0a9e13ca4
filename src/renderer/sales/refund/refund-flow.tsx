import { useRef, useState } from 'react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { CustomerFormDialog } from '../../customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { toastFailedChange } from '../after-sale/failure-toast.ts';
import { WaitingStrip } from '../after-sale/waiting-strip.tsx';
import type { NoteKind } from '../nota-fiscal-record.ts';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import type { VendaDetalhe } from '../venda-record.ts';
import { estornarVenda } from '../vendas.ts';
import { notesThatStay } from './notes-that-stay.ts';
import { RefundConfirmDialog } from './refund-confirm-dialog.tsx';

interface RefundFlowProps {
  sale: VendaDetalhe;
  authorizedNotes: readonly NoteKind[];
  /** The flow was left, or has failed. */
  onClose: () => void;
  onRefunded: () => void;
}

/** Turns a sale into store credit of a customer who is chosen now, whomever the sale names. */
export function RefundFlow({ sale, authorizedNotes, onClose, onRefunded }: RefundFlowProps) {
  const { step, goTo, leave } = useRefundSteps(onClose);
  const saving = useSave();
  const stays = notesThatStay(authorizedNotes);

  function refund({ id }: Cliente) {
    void saving.run({
      write: () => estornarVenda(sale.id, id),
      success: ({ mensagem }) => ['Estorno realizado', mensagem || 'Crédito adicionado e estoque revertido.'],
      failure: (error) => {
        toastFailedChange(error, 'Erro no estorno', 'Não foi possível estornar a venda.');
        onClose();
      },
      refresh: refreshAfterSale,
      onSaved: onRefunded,
    });
  }

  if (saving.isSaving) return <WaitingStrip>Estornando...</WaitingStrip>;
  switch (step) {
    case 'question':
      return (
        <ConfirmDialog
          title="Confirmar estorno"
          description={
            <>
              Tem certeza que deseja estornar esta venda?
              {stays && <span className="mt-3 block">{stays}</span>}
            </>
          }
          confirmText="Estornar"
          onConfirm={() => goTo('picker')}
          onClose={leave}
        />
      );
    case 'picker':
      return (
        <CustomerPickerDialog isOpen onConfirm={goTo} onCreateCustomer={() => goTo('form')} onOpenChange={leave} />
      );
    case 'form':
      return <CustomerFormDialog isOpen onCustomerSelect={goTo} onClose={leave} />;
    default:
      return <RefundConfirmDialog sale={sale} cliente={step} onConfirm={() => refund(step)} onClose={onClose} />;
  }
}

/** The last step is the customer who was chosen. */
type RefundStep = 'question' | 'picker' | 'form' | Cliente;

/** Each of the dialogs closes itself right after its answer; only a close without an answer ends the flow. */
function useRefundSteps(onLeave: () => void) {
  const [step, setStep] = useState<RefundStep>('question');
  const latest = useRef(step);
  return {
    step,
    goTo(next: RefundStep) {
      latest.current = next;
      setStep(next);
    },
    leave() {
      if (latest.current === step) onLeave();
    },
  };
}
