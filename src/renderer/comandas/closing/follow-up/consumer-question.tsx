import { useState } from 'react';
import type { Cliente } from '../../../customers/cliente-record.ts';
import { readMainAddress } from '../../../customers/main-address.ts';
import { CustomerPickerDialog } from '../../../customers/picker/customer-picker-dialog.tsx';
import { ConfirmCustomerOnReceiptDialog } from '../../../sale/consumer/confirm-customer-on-receipt-dialog.tsx';
import { CustomerOnReceiptDialog } from '../../../sale/consumer/customer-on-receipt-dialog.tsx';
import { noReceiptCustomer, type ReceiptCustomer, receiptCustomerOf } from '../../../sale/receipt-customer-record.ts';

interface ConsumerQuestionProps {
  /** The name that the comanda was kept under. */
  knownName: string;
  onNo: () => void;
  onConfirm: (consumer: ReceiptCustomer) => void;
  onCancel: () => void;
}

/** Whom the receipt is to name. Unlike at the counter, a registered customer only fills the fields. */
export function ConsumerQuestion({ knownName, onNo, onConfirm, onCancel }: ConsumerQuestionProps) {
  const [step, setStep] = useState<'question' | 'typing' | 'picking'>('question');
  const [typed, setTyped] = useState({ ...noReceiptCustomer, name: knownName });

  async function fillFrom(cliente: Cliente) {
    const picked = receiptCustomerOf(cliente);
    setTyped(picked);
    const address = await readMainAddress(cliente.id);
    setTyped((now) => (now === picked ? { ...picked, address } : now));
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
          onCancel={onCancel}
          onConfirm={() => onConfirm(typed)}
        />
      );
    case 'picking':
      return <CustomerPickerDialog isOpen onConfirm={fillFrom} onOpenChange={() => setStep('typing')} />;
  }
}
