import { Wallet } from 'lucide-react';
import { use, useState } from 'react';
import { isPixOnline } from '../../data/payment-codes.ts';
import { TotalToPay } from '../../sale/payment/payment-pieces.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { ViewSwitch } from '../../shell/ui/view-switch.tsx';
import type { VendaDaComanda } from '../comanda-fechamento-record.ts';
import { useMesaWording } from '../use-mesa-wording.ts';
import { type BilledComanda, type FecharComanda, isBatch } from './bill.ts';
import { BillNotices } from './bill-notices.tsx';
import { PartialPaymentsPanel } from './partial/partial-payments-panel.tsx';
import { type ComandaPixRequest, StartComandaPix } from './pix/start-comanda-pix.ts';
import { ConfirmStep } from './single/confirm-step.tsx';
import { PaymentForm } from './single/payment-form.tsx';
import { type ClosingForm, useClosingForm } from './single/use-closing-form.ts';
import { useConfirmation } from './single/use-confirmation.ts';
import { useBillSources } from './use-bill-sources.ts';

interface CloseComandaModalProps {
  isOpen: boolean;
  onClose: () => void;
  comanda: BilledComanda;
  onFechar: FecharComanda;
  isLoading?: boolean;
  /** A confirmed close has succeeded. Without it the dialog just closes. */
  onSuccess?: () => void;
  /** The partial payments have closed the comanda. */
  onFechadaViaDivisao?: (venda: VendaDaComanda | null) => void;
}

export function CloseComandaModal({ isOpen, ...props }: CloseComandaModalProps) {
  return isOpen && <ClosingDialog key={props.comanda.id} {...props} />;
}

type ClosingDialogProps = Omit<CloseComandaModalProps, 'isOpen'>;

function ClosingDialog({ comanda, onClose, onFechadaViaDivisao, ...caller }: ClosingDialogProps) {
  const startPix = use(StartComandaPix);
  const { Mesa } = useMesaWording();
  const sources = useBillSources(comanda);
  const form = useClosingForm(sources);
  const confirmation = useConfirmation(form, { ...caller, onSuccess: caller.onSuccess ?? onClose });
  const [view, setView] = useState<'form' | 'split' | 'confirm'>('form');
  const place = comanda.mesa_numero ? `${Mesa} ${comanda.mesa_numero}` : 'Balcão';

  function goOn() {
    if (view !== 'form' || !form.isReady) return;
    form.agree();
    if (!isPixOnline(form.payment.metodo)) return setView('confirm');
    onClose();
    startPix(pixRequestOf(form));
  }

  /** From the last step to the entries, which a phone's back gesture would lose. */
  function leave() {
    if (confirmation.isBusy) return;
    if (view === 'confirm') setView('form');
    else onClose();
  }

  function endSplit(venda: VendaDaComanda | null) {
    onClose();
    onFechadaViaDivisao?.(venda);
  }

  return (
    <Dialog ref={useEnterInField(goOn)} open onOpenChange={leave} onInteractOutside={(event) => event.preventDefault()}>
      <DialogHeader
        icon={<Wallet />}
        title="Finalizar Comanda"
        subtitle={isBatch(comanda) ? place : `#${comanda.numero} · ${place}`}
        className="max-sm:pr-5 max-sm:[&>button]:hidden max-sm:[&>span]:hidden"
        actions={<TotalToPay centavos={sources.isBalanceUnknown ? null : form.dueCentavos} />}
      />
      {view === 'confirm' ? (
        <ConfirmStep form={form} place={place} confirmation={confirmation} onBack={() => setView('form')} />
      ) : (
        <>
          <DialogBody className={classes('space-y-4', view === 'split' && 'scroll-pb-20')}>
            <BillNotices sources={sources} />
            {!isBatch(comanda) && (
              <ViewSwitch
                label="Modo de pagamento"
                className="flex *:flex-1"
                choices={modes}
                value={view}
                onValueChange={setView}
              />
            )}
            {view === 'split' ? <PartialPaymentsPanel form={form} onFechada={endSplit} /> : <PaymentForm form={form} />}
          </DialogBody>
          <DialogFooter className={view === 'form' ? 'sm:justify-between' : undefined}>
            <Button size="lg" onClick={onClose}>
              {view === 'form' ? 'Cancelar' : 'Fechar'}
            </Button>
            {view === 'form' && (
              <Button size="lg" variant="primary" className="sm:min-w-48" disabled={!form.isReady} onClick={goOn}>
                Continuar
              </Button>
            )}
          </DialogFooter>
        </>
      )}
      {confirmation.caixaGuardModal}
    </Dialog>
  );
}

const modes = [
  { value: 'form', label: 'Pagamento único' },
  { value: 'split', label: 'Dividir conta' },
] as const;

function pixRequestOf({ sources, payment, bill, dueCentavos }: ClosingForm): ComandaPixRequest {
  const { comanda } = sources;
  const { cliente } = payment;
  return {
    comandaIds: comanda.comandaIds ?? [comanda.id],
    numero: comanda.numero,
    adicionais: bill.adicionais,
    extrasCentavos: bill.total_centavos - bill.subtotal_centavos,
    origemId: comanda.id,
    valorCentavos: dueCentavos,
    cliente: {
      id: cliente?.id ?? null,
      nome: cliente?.nome || comanda.cliente_nome || 'Cliente',
      cpf_cnpj: cliente?.cpf || '',
      telefone: cliente?.telefone || null,
      email: cliente?.email || null,
    },
  };
}
