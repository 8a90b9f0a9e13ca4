import { type ReactNode, useState } from 'react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { readMainAddress } from '../../customers/main-address.ts';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { type ReceiptCustomer, receiptCustomerOf } from '../receipt-customer-record.ts';
import { ConfirmCustomerOnReceiptDialog } from './confirm-customer-on-receipt-dialog.tsx';
import { CustomerOnReceiptDialog } from './customer-on-receipt-dialog.tsx';

export interface NamedConsumer extends ReceiptCustomer {
  /** The registered customer who filled the fields. */
  clienteId?: string;
}

interface ConsumerFormProps {
  /** What the fields start with. */
  known: NamedConsumer;
  /** Takes over the choice of a registered customer, who otherwise only fills the fields. */
  picker?: ReactNode;
  /** What was confirmed is being written. */
  isSaving?: boolean;
  onConfirm: (consumer: NamedConsumer) => void;
  onCancel: () => void;
  /** Escape and the close button of the fields' dialog; they cancel without it. */
  onDismiss?: () => void;
}

/** Asks whether a receipt is to name somebody, and then whom. */
export function ConsumerQuestion({ onNo, ...form }: ConsumerFormProps & { onNo: () => void }) {
  const [isNaming, setNaming] = useState(false);
  return isNaming ? (
    <ConsumerForm {...form} />
  ) : (
    <ConfirmCustomerOnReceiptDialog open onNao={onNo} onSim={() => setNaming(true)} />
  );
}

export function ConsumerForm({ known, picker, ...answers }: ConsumerFormProps) {
  const [isPicking, setPicking] = useState(false);
  const [typed, setTyped] = useState(known);

  async function fillFrom(cliente: Cliente) {
    const picked = { ...receiptCustomerOf(cliente), clienteId: cliente.id };
    setTyped(picked);
    const address = await readMainAddress(cliente.id);
    // What was typed or picked meanwhile stays.
    setTyped((shown) => (shown === picked ? { ...picked, address } : shown));
  }

  if (isPicking) {
    return picker ?? <CustomerPickerDialog isOpen onConfirm={fillFrom} onOpenChange={() => setPicking(false)} />;
  }
  return (
    <CustomerOnReceiptDialog
      {...answers}
      typed={typed}
      onType={setTyped}
      onSelectRegisteredCustomer={() => setPicking(true)}
    />
  );
}
