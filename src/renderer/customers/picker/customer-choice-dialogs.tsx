import type { Cliente } from '../cliente-record.ts';
import { CustomerFormDialog } from '../form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from './customer-picker-dialog.tsx';

export type CustomerChoiceStep = 'search' | 'new' | null;

interface CustomerChoiceDialogsProps {
  step: CustomerChoiceStep;
  onStepChange: (step: CustomerChoiceStep) => void;
  onChoose: (cliente: Cliente) => void;
}

/** Finds a customer, or registers one on the spot. */
export function CustomerChoiceDialogs({ step, onStepChange, onChoose }: CustomerChoiceDialogsProps) {
  const close = () => onStepChange(null);
  return (
    <>
      <CustomerPickerDialog
        isOpen={step === 'search'}
        onOpenChange={close}
        onClienteSelect={onChoose}
        onCreateCustomer={() => onStepChange('new')}
      />
      <CustomerFormDialog isOpen={step === 'new'} onCustomerSelect={onChoose} onClose={close} />
    </>
  );
}
