import { useState } from 'react';
import { apiErrorDetail } from '../../data/api-error.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { toastFailedChange } from '../after-sale/failure-toast.ts';
import { refusedOffline } from '../after-sale/online-only.ts';
import type { OwnerConsent } from '../after-sale/owner-consent.ts';
import type { SaleNotes } from '../after-sale/sale-notes.ts';
import { WaitingStrip } from '../after-sale/waiting-strip.tsx';
import { isLateNfe } from '../cancelling-deadline-rules.ts';
import type { NoteCancelled } from '../nota-fiscal-record.ts';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import type { VendaDetalhe } from '../venda-record.ts';
import { cancelarVenda } from '../vendas.ts';
import { cancelWithNotes } from './cancel-with-notes.ts';
import { SaleCancelDialog } from './sale-cancel-dialog.tsx';
import { type CancelProgress, SaleCancelProgressDialog } from './sale-cancel-progress-dialog.tsx';

interface SaleCancelFlowProps {
  sale: VendaDetalhe;
  notes: SaleNotes;
  /** The flow was left, or has failed. */
  onClose: () => void;
  onCancelled: () => void;
  onNoteCancelled?: NoteCancelled;
}

/** Cancels a whole sale: at once, or step by step when authorised notes have to go first. */
export function SaleCancelFlow({ sale, notes, onClose, onCancelled, onNoteCancelled }: SaleCancelFlowProps) {
  const saving = useSave();
  const [progress, setProgress] = useState<CancelProgress | null>(null);
  const kinds = notes.authorized.filter((kind) => kind !== 'nfe' || !isLateNfe(notes.nfe));

  function confirm(consent: OwnerConsent) {
    if (refusedOffline('cancelar vendas')) return onClose();
    void (kinds.length > 0 ? cancelStepByStep(consent) : cancelDirectly(consent));
  }

  function cancelDirectly({ motivo, senha }: OwnerConsent) {
    return saving.run({
      write: async () => tellCancelled(await cancelarVenda(sale.id, motivo, senha)),
      failure: (error) => {
        toastFailedChange(error, 'Erro ao cancelar venda', 'Não foi possível cancelar a venda.');
        onClose();
      },
      refresh: refreshAfterSale,
      onSaved: onCancelled,
    });
  }

  function cancelStepByStep(consent: OwnerConsent) {
    const advance = (news: Partial<CancelProgress>) =>
      setProgress((before) => ({ kinds, doneSteps: 0, ...before, ...news }));
    advance({});
    return saving.run({
      write: () =>
        cancelWithNotes({
          ...consent,
          vendaId: sale.id,
          kinds,
          onProgress: (doneSteps) => advance({ doneSteps }),
          onNoteCancelled,
        }),
      failure: (error) => advance({ result: 'erro', error: apiErrorDetail(error, 'Erro desconhecido') }),
      refresh: refreshAfterSale,
      onSaved: ({ aviso }) => advance({ result: 'sucesso', doneSteps: 4, aviso }),
    });
  }

  if (progress) {
    const close = progress.result === 'sucesso' ? onCancelled : onClose;
    return <SaleCancelProgressDialog numeroVenda={sale.numero_venda} progress={progress} onClose={close} />;
  }
  if (saving.isSaving) return <WaitingStrip>Cancelando...</WaitingStrip>;
  return <SaleCancelDialog sale={sale} notes={notes} cancelledNotes={kinds} onConfirm={confirm} onClose={onClose} />;
}

function tellCancelled({ aviso }: { aviso?: string }): void {
  if (aviso) toast.error('Venda cancelada com pendência', aviso);
  else toast.success('Venda cancelada', 'A venda foi cancelada com sucesso e o estoque foi revertido.');
}
