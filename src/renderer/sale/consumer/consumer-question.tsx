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

interface ConsumerQuestionProps {
  /** What the fields start with. */
  known: NamedConsumer;
  /** Takes over the choice of a registered customer, who otherwise only fills the fields. */
  picker?: ReactNode;
  onNo: () => void;
  onConfirm: (consumer: NamedConsumer) => void;
  onCancel: () => void;
  /** Escape and the close button of the fields' dialog; they cancel without it. */
  onDismiss?: () => void;
}

/** Asks whether a receipt is to name somebody, and then whom. */
export function ConsumerQuestion({ known, picker, onNo, onConfirm, onCancel, onDismiss }: ConsumerQuestionProps) {
  const [step, setStep] = useState<'question' | 'typing' | 'picking'>('question');
  const [typed, setTyped] = useState(known);

  async function fillFrom(cliente: Cliente) {
    const picked = { ...receiptCustomerOf(cliente), clienteId: cliente.id };
    setTyped(picked);
    const address = await readMainAddress(cliente.id);
    // What was typed or picked meanwhile stays.
    setTyped((shown) => (shown === picked ? { ...picked, address } : shown));
  }

  switch (step) {
    case 'question':
      return <ConfirmCustomerOnReceiptDialog open onNao={onNo} onSim={() => setStep('typing')} />;
    case 'typing':
      return (
        <CustomerOnReceiptDialog
          open
          manualCustomerName={typed.name}
          manualCustomerCpf={typed.document}
          manualCustomerAddress={typed.address}
          setManualCustomerName={(name) => setTyped({ ...typed, name })}
          setManualCustomerCpf={(document) => setTyped({ ...typed, document })}
          setManualCustomerAddress={(address) => setTyped({ ...typed, address })}
          onSelectRegisteredCustomer={() => setStep('picking')}
          onConfirm={() => onConfirm(typed)}
          onCancel={onCancel}
          onDismiss={onDismiss}
        />
      );
    case 'picking':
      return picker ?? <CustomerPickerDialog isOpen onConfirm={fillFrom} onOpenChange={() => setStep('typing')} />;
  }
}
