import { queryOptions, useQuery } from '@tanstack/react-query';
import { Check, ClipboardPlus } from 'lucide-react';
import { useEffect, useState } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { formatCentavos } from '../../../data/money.ts';
import { useModalKeyboard } from '../../../shell/form/modal-keyboard.ts';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { useDialogKeys } from '../../../shell/keys/dialog-keys.ts';
import { useDeliveryNotification } from '../../../shell/live/delivery-notifications.tsx';
import { isGoingBack } from '../../../shell/ui/back-gesture.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import { keepOpen } from '../../../shell/ui/dialogs/escape-to-close.ts';
import { FieldLock } from '../../../shell/ui/fields/field-lock.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { isTouchScreen } from '../../../shell/ui/touch-screen.ts';
import { deliveryPedidosKey } from '../../pedido-delivery-record.ts';
import { fetchPublicStore } from '../../storefront/api/public-delivery.ts';
import { CustomerStep } from './customer-step.tsx';
import { DeliveryStep } from './delivery-step.tsx';
import { ItemsStep } from './items-step.tsx';
import { emptyManualOrder, manualOrderPayload, manualOrderTotals, validateManualStep } from './manual-order-form.ts';
import { createManualDeliveryOrder } from './manual-orders.ts';
import { PaymentStep } from './payment-step.tsx';
import { useRegisteredCustomer } from './use-registered-customer.ts';
import { WizardSteps } from './wizard-steps.tsx';

interface ManualDeliveryOrderWizardProps {
  open: boolean;
  /** Of the company's own storefront, normalised. */
  slug: string;
  onClose: () => void;
  /** Gets the new order's id. The lists of orders are read again without it. */
  onCreated?: (id: string) => void;
}

/** Takes an order over the phone or at the counter. */
export function ManualDeliveryOrderWizard({ open, ...props }: ManualDeliveryOrderWizardProps) {
  return open && <OpenWizard {...props} />;
}

const manualCatalogueQuery = (slug: string) =>
  queryOptions({
    queryKey: ['delivery-manual-catalogo', slug],
    queryFn: () => fetchPublicStore(slug),
    enabled: Boolean(slug),
    refetchOnMount: 'always',
  });

const LAST_STEP = 3;

function OpenWizard({ slug, onClose, onCreated }: Omit<ManualDeliveryOrderWizardProps, 'open'>) {
  const catalogue = useQuery(manualCatalogueQuery(slug));
  const store = catalogue.data;
  const form = useForm({
    initial: emptyManualOrder,
    check: (values) => ({ body: manualOrderPayload(values, slug, store), errors: {} }),
  });
  const chooseCustomer = useRegisteredCustomer(form);
  const [step, setStep] = useState(0);
  const saving = useSave();
  const { dismissPedidoSom } = useDeliveryNotification();
  useModalKeyboard();
  // Only the buttons give up an order that is being taken down. A phone's way back asks first.
  const hasBegun = Object.keys(form.changes()).length > 0;
  const keys = useDialogKeys(({ key }) => key === 'Escape' && hasBegun && !isGoingBack());
  useEffect(() => focusStep(form.ref.current), [step, Boolean(store)]);

  function goOn() {
    // A date that is half typed holds the step too.
    if (!form.validate()) return;
    const message = validateManualStep(step, form.values);
    if (message) toast.error('Confira os dados', message);
    else if (step < LAST_STEP) setStep(step + 1);
    else submitManualOrder();
  }

  function submitManualOrder() {
    void saving.run({
      write: (once) => createManualDeliveryOrder(once(form.body)),
      success: ({ numero_pedido }) => [`Pedido ${numero_pedido} criado`, 'O pedido ja entrou no fluxo do delivery.'],
      failure: (error) => toast.error('Erro ao criar pedido', apiErrorMessage(error, 'Tente novamente.')),
      // The server refuses a price that has changed since the menu was read.
      refresh: [deliveryPedidosKey, manualCatalogueQuery(slug).queryKey],
      onSaved({ id }) {
        dismissPedidoSom(id);
        onCreated?.(id);
        onClose();
      },
    });
  }

  return (
    <Dialog ref={keys} open onOpenChange={onClose} onInteractOutside={keepOpen} size="xl" className="sm:h-[90dvh]">
      <DialogHeader icon={<ClipboardPlus />} title="Novo pedido de delivery" subtitle="Atendimento manual pelo admin" />
      <WizardSteps step={step} onBackTo={setStep} />
      <FieldLock isLocked={saving.isSaving}>
        <div ref={form.ref} className="flex min-h-0 flex-1 flex-col">
          {step === 0 && <ItemsStep form={form} catalogue={catalogue} />}
          {step === 1 && <CustomerStep form={form} onChoose={chooseCustomer} />}
          {step === 2 && <DeliveryStep form={form} canSchedule={store?.configuracoes.aceitar_agendamento} />}
          {step === 3 && <PaymentStep form={form} store={store} />}
        </div>
      </FieldLock>
      <DialogFooter>
        <Button className="sm:mr-auto" onClick={() => (step === 0 ? onClose() : setStep(step - 1))}>
          {step === 0 ? 'Cancelar' : 'Voltar'}
        </Button>
        {step < LAST_STEP ? (
          <Button data-modal-finalize variant="primary" title="F2" onClick={goOn}>
            Continuar
          </Button>
        ) : (
          <Button
            data-modal-finalize
            variant="confirm"
            icon={<Check />}
            title="F2"
            busy={saving.isSaving && 'Criando...'}
            onClick={goOn}
          >
            Confirmar {formatCentavos(manualOrderTotals(form.values, store).total_centavos)}
          </Button>
        )}
      </DialogFooter>
    </Dialog>
  );
}

/** On its search field, or on what is chosen already. */
function focusStep(step: HTMLElement | null): void {
  if (isTouchScreen()) return;
  const choice = step?.querySelector<HTMLElement>('[role="radio"][aria-checked="true"]');
  (step?.querySelector<HTMLElement>('input[type="search"]') ?? choice ?? step?.querySelector('button'))?.focus();
}
